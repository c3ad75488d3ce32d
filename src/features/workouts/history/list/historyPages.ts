import {isSameWeek} from 'date-fns';

import type {ClientWorkoutHistoryQuery} from '@/api/operations/workouts/WorkoutHistory.generated';

export type LoggedWorkout = NonNullable<ClientWorkoutHistoryQuery['clientWorkout']>[number];

/** Without what was there already: a workout that was logged meanwhile moves the pages. */
export function appendPage(
  shown: ClientWorkoutHistoryQuery,
  page: ClientWorkoutHistoryQuery | undefined,
): ClientWorkoutHistoryQuery {
  if (!page?.clientWorkout) return shown;
  const known = shown.clientWorkout ?? [];
  const ids = new Set(known.map(({id}) => id));
  return {...shown, clientWorkout: [...known, ...page.clientWorkout.filter(({id}) => !ids.has(id))]};
}

/** Whether a workout stands below a heading of its own. `previous` is the one above it in the list. */
export function startsWeek(
  {startAt}: Pick<LoggedWorkout, 'startAt'>,
  previous: Pick<LoggedWorkout, 'startAt'> | undefined,
  locale: string,
) {
  const weekStartsOn = locale === 'en-US' ? 0 : 1;
  return !previous || !isSameWeek(startAt, previous.startAt, {weekStartsOn});
}
