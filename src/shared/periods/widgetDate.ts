import {isToday, startOfDay} from 'date-fns';
import {atom, createStore, useAtomValue} from 'jotai';

import {useToday} from '@/core/react/today';

const pickedDay = atom<Date | null>(null);

/** The day that was picked for the day-based widgets. Null stands for today, whichever day that is: who picks today means it. */
export const widgetDateAtom = atom(
  get => get(pickedDay),
  (_get, set, date: Date | null) => set(pickedDay, date && isToday(date) ? null : date),
);

/**
 * Whether a day that was picked has come since the app last looked, maybe while the phone slept. From then on it is today, which
 * goes on with the calendar.
 */
export function hasCome(pickedDate: Date, {lastToday, today}: {lastToday: Date; today: Date}) {
  const day = startOfDay(pickedDate);
  return day >= lastToday && day <= today;
}

/** The day that the day-based widgets show: today until another one is picked. */
export function useWidgetDate() {
  const today = useToday();
  return useAtomValue(widgetDateAtom) ?? today;
}

/** The Today screen's own store: the day picked there moves its widgets, and nothing outside that screen. */
export const todayScreenStore = createStore();
