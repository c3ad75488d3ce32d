import {NavigationContext} from '@react-navigation/native';
import {atom, getDefaultStore, useAtomValue} from 'jotai';
import {useContext, useEffect} from 'react';

const store = getDefaultStore();
const headerAtom = atom(0);

/** How far below the safe area toasts begin. */
export const useToastsTop = () => useAtomValue(headerAtom, {store});

/** For a screen with a row of buttons at its top: while it is in front, toasts stand below them. */
export function useToastsBelow(headerHeight: number) {
  const navigation = useContext(NavigationContext);
  useEffect(() => {
    const lower = () => store.set(headerAtom, headerHeight);
    const reset = () => store.set(headerAtom, 0);
    if (!navigation || navigation.isFocused()) lower();
    const subscriptions = [navigation?.addListener('focus', lower), navigation?.addListener('blur', reset)];
    return () => {
      subscriptions.forEach(unsubscribe => unsubscribe?.());
      if (!navigation || navigation.isFocused()) reset();
    };
  }, [navigation, headerHeight]);
}
