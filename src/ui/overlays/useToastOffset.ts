import {useFocusEffect} from '@react-navigation/native';
import {atom, getDefaultStore, useAtomValue} from 'jotai';
import {useCallback} from 'react';

const store = getDefaultStore();
const headerAtom = atom(0);

/** Distance between the safe area and the first toast. */
export const useToastsTop = () => useAtomValue(headerAtom, {store});

/** Moves toasts below the screen's header buttons while it has the focus. */
export function useToastOffset(headerHeight: number) {
  const applyOffset = useCallback(() => {
    store.set(headerAtom, headerHeight);
    return () => store.set(headerAtom, 0);
  }, [headerHeight]);
  useFocusEffect(applyOffset);
}
