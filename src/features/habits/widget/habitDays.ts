import {differenceInCalendarDays, isSameDay, startOfDay, subDays} from 'date-fns';

import type {TinyHabit} from '../habitQueries';

/** The first mark that the habit has on that day. */
export const findProgressOn = (day: Date, progress: TinyHabit['progress'] | undefined) =>
  progress?.find(({trackedAt}) => trackedAt && isSameDay(trackedAt, day));

/** The same time of day as now, on the day that is ticked. */
export const getTrackedAt = (day: Date, now: Date) => subDays(now, differenceInCalendarDays(now, day));

/** Those that had begun by the end of that day. */
export const getHabitsOn = (day: Date, habits: readonly TinyHabit[]) =>
  habits.filter(({start}) => !start || startOfDay(start) <= startOfDay(day));
