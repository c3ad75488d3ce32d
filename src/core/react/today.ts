import {minutesToMilliseconds, startOfToday} from 'date-fns';
import {useSyncExternalStore} from 'react';
import {AppState} from 'react-native';

const MINUTE_MS = minutesToMilliseconds(1);

/** Returns the same object for the same time, to avoid re-renders. */
function memoizeDate(read: () => Date) {
  let last = read();
  return () => {
    const next = read();
    if (next.getTime() !== last.getTime()) last = next;
    return last;
  };
}

const getToday = memoizeDate(startOfToday);
// Not `startOfMinute`: when the clocks go back, it returns a time that is an hour too early.
const getNow = memoizeDate(() => new Date(Math.floor(Date.now() / MINUTE_MS) * MINUTE_MS));

const listeners = new Set<() => void>();
let timer: ReturnType<typeof setTimeout> | undefined;
let appState: ReturnType<typeof AppState.addEventListener> | undefined;

/** Notifies all subscribers now and at every full minute, which includes midnight. */
function tick() {
  clearTimeout(timer);
  if (listeners.size === 0) return;
  timer = setTimeout(tick, MINUTE_MS - (Date.now() % MINUTE_MS));
  listeners.forEach(listener => listener());
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  if (listeners.size === 1) {
    tick();
    appState = AppState.addEventListener('change', state => {
      if (state === 'active') tick();
    });
  }
  return () => {
    listeners.delete(listener);
    if (listeners.size > 0) return;
    clearTimeout(timer);
    appState?.remove();
  };
}

/**
 * The start of today. Re-renders at midnight, because the app can stay open for days. If the user can select a day, store only
 * the selection and display `selected ?? today`. In event handlers, use `new Date()` instead.
 */
export const useToday = () => useSyncExternalStore(subscribe, getToday);

/**
 * The start of the current minute, for relative times, due dates and the limits of date pickers. When filtering entries up to
 * now, add a minute, or the latest entry is missing.
 */
export const useNow = () => useSyncExternalStore(subscribe, getNow);
