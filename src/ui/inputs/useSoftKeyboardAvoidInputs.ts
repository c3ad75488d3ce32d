import {NavigationContext} from '@react-navigation/native';
import {atom, getDefaultStore} from 'jotai';
import {useContext, useEffect, useId, useState} from 'react';

const activeIds = new Set<string>();

/** Minimum distance between the focused field and the keyboard, or null if no screen needs one. */
export const avoidOffsetAtom = atom<number | null>(null);
const setOffset = (offset: number | null) => getDefaultStore().set(avoidOffsetAtom, offset);

/**
 * Makes the screen's `KeyboardAwareScrollView` keep the focused field above the keyboard. `extraOffset` reserves space
 * for elements above the keyboard. If several components use it, the last one to mount wins.
 */
export function useSoftKeyboardAvoidInputs({extraOffset = 0}: {extraOffset?: number} = {}) {
  const id = useId();
  const [offset] = useState(extraOffset);
  const navigation = useContext(NavigationContext);
  useEffect(() => {
    const leave = () => {
      activeIds.delete(id);
      if (activeIds.size === 0) setOffset(null);
    };
    const enter = () => {
      activeIds.add(id);
      setOffset(offset);
    };
    // Components outside the navigator count as focused.
    if (!navigation || navigation.isFocused()) enter();
    const subscriptions = [navigation?.addListener('focus', enter), navigation?.addListener('blur', leave)];
    return () => {
      subscriptions.forEach(unsubscribe => unsubscribe?.());
      leave();
    };
  }, [id, offset, navigation]);
}
