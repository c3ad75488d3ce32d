import {startOfDay} from 'date-fns';
import {atom, getDefaultStore, useAtomValue} from 'jotai';
import {useMemo} from 'react';
import {AppState} from 'react-native';

const MINUTE_MS = 60_000;

const nowAtom = atom(new Date());
nowAtom.onMount = setNow => {
  const renew = () => setNow(new Date());
  renew();
  const timer = setInterval(renew, MINUTE_MS);
  const foreground = AppState.addEventListener('change', state => {
    if (state === 'active') renew();
  });
  return () => {
    clearInterval(timer);
    foreground.remove();
  };
};
const todayAtom = atom(get => startOfDay(get(nowAtom)).getTime());

/** This moment, renewed each minute: for "5 minutes ago", and what becomes due. */
export const useNow = () => useAtomValue(nowAtom, {store: getDefaultStore()});

/** The start of today. The app stays open for days: whatever says "today" or counts from it reads it here. */
export function useToday() {
  const today = useAtomValue(todayAtom, {store: getDefaultStore()});
  return useMemo(() => new Date(today), [today]);
}
