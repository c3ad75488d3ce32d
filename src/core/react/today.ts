import {minutesToMilliseconds, startOfToday} from 'date-fns';
import {useSyncExternalStore} from 'react';
import {AppState} from 'react-native';

const MINUTE_MS = minutesToMilliseconds(1);

/** The same object as long as it is the same moment, so that nothing is drawn again for it. */
function keepSame(read: () => Date) {
  let last = read();
  return () => {
    const next = read();
    if (next.getTime() !== last.getTime()) last = next;
    return last;
  };
}

const getToday = keepSame(startOfToday);
// Not by `startOfMinute`: in the hour that comes twice when clocks go back, it gives a minute of the first one.
const getNow = keepSame(() => new Date(Math.floor(Date.now() / MINUTE_MS) * MINUTE_MS));

const readers = new Set<() => void>();
let timer: ReturnType<typeof setTimeout> | undefined;
let appState: ReturnType<typeof AppState.addEventListener> | undefined;

/** Has everybody look at the clock, also at each full minute from now on, so at midnight too. */
function lookAgain() {
  clearTimeout(timer);
  if (readers.size === 0) return;
  timer = setTimeout(lookAgain, MINUTE_MS - (Date.now() % MINUTE_MS));
  readers.forEach(read => read());
}

function subscribe(read: () => void) {
  readers.add(read);
  if (readers.size === 1) {
    lookAgain();
    appState = AppState.addEventListener('change', state => {
      if (state === 'active') lookAgain();
    });
  }
  return () => {
    readers.delete(read);
    if (readers.size > 0) return;
    clearTimeout(timer);
    appState?.remove();
  };
}

/**
 * The start of today. The app stays open for days: whatever is drawn as "today", or counted from it, reads it here. For what
 * is noted at the moment of a press, take `new Date()`. Whoever has picked no day goes on with the calendar: keep only the pick,
 * and show `picked ?? today`.
 */
export const useToday = () => useSyncExternalStore(subscribe, getToday);

/**
 * The start of this minute: for "5 minutes ago", for what becomes due, and for the bounds of a picker. What is counted up to now
 * is counted to the next minute, or what was just logged is missing.
 */
export const useNow = () => useSyncExternalStore(subscribe, getNow);
