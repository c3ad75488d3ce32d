import {addMinutes, isSameDay, isSameWeek, type Locale} from 'date-fns';

import {Frequency, TrackingGoalStreakLogType, type TrackingGoalType} from '@/api/schemaTypes.generated';
import {getGoalProgress, TrackingGoalProgressStatus} from '@/shared/tracking/goalProgress';

import type {Streak, StreakGoal} from './useStreakGoals';

export interface Celebration {
  /** Id of the goal or streak. */
  id: string;
  type: 'goal-completed' | 'streak-celebration';
  goal: StreakGoal;
}

/** Prevents a second celebration of the same achievement. */
export interface CelebrationRecords {
  getLastCelebration: (type: TrackingGoalType) => Date | undefined;
  /** Length of the streak when it was last celebrated. */
  getCelebratedLength: (streakId: string) => number | undefined;
}

const DAYS_TO_FREEZE = 7;

/** A streak can freeze after seven consecutive completed days. Frozen days don't count. */
export function getCanFreeze(logs: NonNullable<Streak['logs']>) {
  const latest = logs.slice(-DAYS_TO_FREEZE);
  return latest.length === DAYS_TO_FREEZE && latest.every(({type}) => type === TrackingGoalStreakLogType.Completed);
}

function isReached(goal: StreakGoal, now: Date, dateLocale: Locale) {
  if (!goal.target) return false;
  const {status} = getGoalProgress(goal, now, addMinutes(now, 1), dateLocale);
  return status === TrackingGoalProgressStatus.Completed;
}

/** Celebrates daily goals once a day and weekly goals once a week. Goals of the same type share their celebration. */
export function getShouldCelebrateGoal(
  {type, frequency}: Pick<StreakGoal, 'type' | 'frequency'>,
  {getLastCelebration}: CelebrationRecords,
  now: Date,
  dateLocale: Locale,
) {
  const last = type && getLastCelebration(type);
  if (!last) return Boolean(type);
  return frequency === Frequency.Weekly ? !isSameWeek(last, now, {locale: dateLocale}) : !isSameDay(last, now);
}

const hasUnmarkedStreak = ({streak}: StreakGoal) =>
  streak !== null && (streak.length ?? 0) > 1 && streak.celebrated === false;

/** Already celebrated on this phone, but not yet reported to the server. */
export const getUnsentStreaks = (goals: readonly StreakGoal[], {getCelebratedLength}: CelebrationRecords) =>
  goals
    .filter(hasUnmarkedStreak)
    .flatMap(({streak}) => (streak && getCelebratedLength(streak.id) === streak.length ? streak.id : []));

/** In this order: reached goals with a streak, other reached goals, other streaks. */
export function getCelebrations(
  goals: readonly StreakGoal[],
  records: CelebrationRecords,
  now: Date,
  dateLocale: Locale,
): Celebration[] {
  const reached = goals.filter(
    goal => getShouldCelebrateGoal(goal, records, now, dateLocale) && isReached(goal, now, dateLocale),
  );
  const unsent = getUnsentStreaks(goals, records);
  const withStreak = goals.filter(goal => hasUnmarkedStreak(goal) && !unsent.includes(goal.streak?.id ?? ''));

  const toGoalCelebration = (goal: StreakGoal): Celebration => ({id: goal.id, type: 'goal-completed', goal});
  const toStreakCelebration = (goal: StreakGoal): Celebration => ({
    id: goal.streak?.id ?? '',
    type: 'streak-celebration',
    goal,
  });
  return [
    ...withStreak
      .filter(goal => reached.includes(goal))
      .flatMap(goal => [toGoalCelebration(goal), toStreakCelebration(goal)]),
    ...reached.filter(goal => !withStreak.includes(goal)).map(toGoalCelebration),
    ...withStreak.filter(goal => !reached.includes(goal)).map(toStreakCelebration),
  ];
}
