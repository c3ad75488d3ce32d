import {isToday} from 'date-fns';
import {atom, createStore, useAtomValue} from 'jotai';
import {useCallback, useRef} from 'react';

import {useToday} from '@/core/react/today';
import {useAppStateEffect} from '@/core/useAppStateEffect';

const selectedDayAtom = atom<Date | null>(null);

/** The day selected for the day-based widgets. Null means today, so that the widgets move on at midnight. */
export const widgetDateAtom = atom(
  get => get(selectedDayAtom),
  (_get, set, date: Date | null) => set(selectedDayAtom, date && isToday(date) ? null : date),
);

/**
 * Resets the selected day if the user returns to the app on another day. Nothing changes while the app stays open past
 * midnight.
 */
export function useResetOvernight(reset: () => void) {
  const leftAt = useRef<Date>(undefined);
  useAppStateEffect({
    onBackground: useCallback(() => {
      leftAt.current = new Date();
    }, []),
    onForeground: useCallback(() => {
      if (leftAt.current && !isToday(leftAt.current)) reset();
      // iOS also reports "active" after the user looks at notifications, without the app having been in the background.
      leftAt.current = undefined;
    }, [reset]),
  });
}

export function useWidgetDate() {
  const today = useToday();
  return useAtomValue(widgetDateAtom) ?? today;
}

/** A separate store, so that a day picked on the Today screen doesn't affect other screens. */
export const todayScreenStore = createStore();
