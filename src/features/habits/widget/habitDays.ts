import {differenceInCalendarDays, isSameDay, startOfDay, subDays} from 'date-fns';

import type {TinyHabit} from '../habitQueries';

export const findProgressOn = (day: Date, progress: TinyHabit['progress'] | undefined) =>
  progress?.find(({trackedAt}) => trackedAt && isSameDay(trackedAt, day));

/** The current time of day, on the given day. */
export const getTrackedAt = (day: Date, now: Date) => subDays(now, differenceInCalendarDays(now, day));

/** Habits that started on that day or earlier. */
export const getHabitsOn = (day: Date, habits: readonly TinyHabit[]) =>
  habits.filter(({start}) => !start || startOfDay(start) <= startOfDay(day));
