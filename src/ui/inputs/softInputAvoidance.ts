import {NavigationContext} from '@react-navigation/native';
import {atom, getDefaultStore} from 'jotai';
import {useContext, useEffect, useId, useState} from 'react';

const users = new Set<string>();

/** How far above the keyboard a focused field must stay; nothing while no screen asks for it. */
export const avoidOffsetAtom = atom<number | null>(null);
const setOffset = (offset: number | null) => getDefaultStore().set(avoidOffsetAtom, offset);

/**
 * Keeps the focused field clear of the keyboard while the screen is focused: its `KeyboardAwareScrollView` scrolls it there.
 * `extraOffset` is room for what rides on the keyboard. Of several uses, the last to come sets it.
 */
export function useSoftKeyboardAvoidInputs({extraOffset = 0}: {extraOffset?: number} = {}) {
  const id = useId();
  const [offset] = useState(extraOffset);
  const navigation = useContext(NavigationContext);
  useEffect(() => {
    const leave = () => {
      users.delete(id);
      if (users.size === 0) setOffset(null);
    };
    const enter = () => {
      users.add(id);
      setOffset(offset);
    };
    // What stands outside the navigation is always in focus.
    if (!navigation || navigation.isFocused()) enter();
    const subscriptions = [navigation?.addListener('focus', enter), navigation?.addListener('blur', leave)];
    return () => {
      subscriptions.forEach(unsubscribe => unsubscribe?.());
      leave();
    };
  }, [id, offset, navigation]);
}
