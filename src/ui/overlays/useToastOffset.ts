import {useFocusEffect} from '@react-navigation/native';
import {atom, getDefaultStore, useAtomValue} from 'jotai';
import {useCallback} from 'react';

const store = getDefaultStore();
const headerAtom = atom(0);

/** How far below the safe area toasts begin. */
export const useToastsTop = () => useAtomValue(headerAtom, {store});

/** For a screen with a row of buttons at its top: while it is in front, toasts stand below them. */
export function useToastOffset(headerHeight: number) {
  const lower = useCallback(() => {
    store.set(headerAtom, headerHeight);
    return () => store.set(headerAtom, 0);
  }, [headerHeight]);
  useFocusEffect(lower);
}
