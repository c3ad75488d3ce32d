/*
 * Turns the loaded habits and goals into one sorted list of streaks, and a streak's length into
 * the days that its flames show. Both functions are pure and independent of each other: the length
 * of an entry is what later goes into `getFlames`.
 */
import type {YouScreenStreaks_StreaksQuery} from '@/api/operations/account/YouScreen.generated';
import {Frequency} from '@/api/schemaTypes.generated';
import {withoutTrailingCommas} from '@/features/habits';

type Profile = NonNullable<NonNullable<YouScreenStreaks_StreaksQuery['me']>['profile']>;
type Goal = NonNullable<Profile['trackingGoalsWithLogs']>[number];
type Habit = NonNullable<Profile['tinyHabits']>[number];

export interface StreakEntry {
  id: string;
  title: string;
  streakDaysCount: number;
  /** Either `goal` or `habit` is set. */
  goal?: Goal;
  habit?: Habit;
}

/** Includes all habits and the daily goals without an end date. Sorted by length, longest first. */
export function getStreakEntries(
  {trackingGoalsWithLogs: goals, tinyHabits: habits}: Pick<Profile, 'trackingGoalsWithLogs' | 'tinyHabits'>,
  getGoalName: (type: NonNullable<Goal['type']>) => string,
): StreakEntry[] {
  // A list that is null counts as empty, and a goal or habit without a streak as 0 days, so it's
  // still listed.
  const entries = [
    ...(goals ?? [])
      .filter(({frequency, end}) => frequency === Frequency.Daily && !end)
      .map(goal => ({
        id: goal.id,
        title: goal.type ? getGoalName(goal.type) : '',
        streakDaysCount: goal.streak?.length ?? 0,
        goal,
      })),
    ...(habits ?? []).map(habit => ({
      id: habit.id,
      title: withoutTrailingCommas(habit.behaviour),
      streakDaysCount: habit.streakDaysCount ?? 0,
      habit,
    })),
  ];
  // Equal lengths give 0, which is falsy, so the name decides. Sorting in place is fine because
  // `entries` is a new array, not the query's own.
  return entries.sort(
    (one, other) =>
      other.streakDaysCount - one.streakDaysCount || one.title.toLowerCase().localeCompare(other.title.toLowerCase()),
  );
}

const FLAMES = 7;
const FLAMES_BEFORE = 3;

export type FlameState = 'done' | 'current' | 'ahead';

/** Seven consecutive days around the current one. */
export function getFlames(length: number): {day: number; state: FlameState}[] {
  // Never starts before day 1. A length of 10 gives the days 7 to 13, with three on either side of
  // the current one. A length of 3 gives 1 to 7. With 0, no day equals the length, so all seven
  // are ahead.
  const first = Math.max(1, length - FLAMES_BEFORE);
  return Array.from({length: FLAMES}, (_, index) => {
    const day = first + index;
    return {day, state: day === length ? 'current' : day < length ? 'done' : 'ahead'};
  });
}
