import {NavigationContext} from '@react-navigation/native';
import {atom, getDefaultStore} from 'jotai';
import {useContext, useEffect, useId, useState} from 'react';

/** So far above a screen's main button its content begins to fade. */
export const FADE_HEIGHT = 16;

const users: string[] = [];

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
      const index = users.indexOf(id);
      if (index >= 0) users.splice(index, 1);
      if (users.length === 0) setOffset(null);
    };
    const enter = () => {
      if (!users.includes(id)) users.push(id);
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
