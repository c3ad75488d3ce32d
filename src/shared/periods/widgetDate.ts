import {isToday} from 'date-fns';
import {atom, createStore, useAtomValue} from 'jotai';
import {useCallback, useRef} from 'react';

import {useToday} from '@/core/react/today';
import {useAppStateEffect} from '@/core/useAppStateEffect';

const pickedDay = atom<Date | null>(null);

/** The day that was picked for the day-based widgets. Null stands for today, whichever day that is: who picks today means it. */
export const widgetDateAtom = atom(
  get => get(pickedDay),
  (_get, set, date: Date | null) => set(pickedDay, date && isToday(date) ? null : date),
);

/**
 * Lets go of a picked day when the user comes back to the app on another day than they left it: they expect today. Who writes on
 * over midnight stays where they are.
 */
export function useForgetOvernight(forget: () => void) {
  const leftAt = useRef<Date>(undefined);
  useAppStateEffect({
    onBackground: useCallback(() => {
      leftAt.current = new Date();
    }, []),
    onForeground: useCallback(() => {
      if (leftAt.current && !isToday(leftAt.current)) forget();
      // An iPhone also says that the app is active after a look at its notifications, for which nobody leaves it.
      leftAt.current = undefined;
    }, [forget]),
  });
}

/** The day that the day-based widgets show: today until another one is picked. */
export function useWidgetDate() {
  const today = useToday();
  return useAtomValue(widgetDateAtom) ?? today;
}

/** The Today screen's own store: the day picked there moves its widgets, and nothing outside that screen. */
export const todayScreenStore = createStore();
