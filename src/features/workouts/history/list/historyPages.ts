import {isSameWeek} from 'date-fns';

import type {ClientWorkoutHistoryQuery} from '@/api/operations/workouts/WorkoutHistory.generated';

export type LoggedWorkout = NonNullable<ClientWorkoutHistoryQuery['clientWorkout']>[number];

/** Whether a workout stands below a heading of its own. `previous` is the one above it in the list. */
export function startsWeek(
  {startAt}: Pick<LoggedWorkout, 'startAt'>,
  previous: Pick<LoggedWorkout, 'startAt'> | undefined,
  locale: string,
) {
  const weekStartsOn = locale === 'en-US' ? 0 : 1;
  return !previous || !isSameWeek(startAt, previous.startAt, {weekStartsOn});
}
