import {z} from 'zod';

import {storedRecord} from '@/core/storage/storedRecord';

const MILESTONES = [3, 7, 14];

/** The celebrated milestones of each habit's current streak, by habit id. */
export type CelebratedMilestones = Readonly<Record<string, readonly number[]>>;

interface HabitStreak {
  id: string;
  streakDaysCount: number | null;
}

export const celebratedMilestones = storedRecord<CelebratedMilestones>(
  'tinyHabitsCongratsModal',
  z.record(z.string(), z.array(z.number())),
  {},
);

/**
 * On the first day of a streak, removes the celebrations of the previous one. Returns the same object if nothing
 * changes.
 */
export function clearEndedStreaks(
  celebrated: CelebratedMilestones,
  habits: readonly HabitStreak[],
): CelebratedMilestones {
  const restarted = habits.filter(({id, streakDaysCount}) => streakDaysCount === 1 && celebrated[id]?.length);
  return restarted.length > 0 ? {...celebrated, ...Object.fromEntries(restarted.map(({id}) => [id, []]))} : celebrated;
}

export const findHabitToCelebrate = <Habit extends HabitStreak>(
  celebrated: CelebratedMilestones,
  habits: readonly Habit[],
) => habits.find(({id, streakDaysCount: days}) => days && MILESTONES.includes(days) && !celebrated[id]?.includes(days));

export const addCelebrated = (
  celebrated: CelebratedMilestones,
  {id, streakDaysCount}: HabitStreak,
): CelebratedMilestones => ({
  ...celebrated,
  [id]: [...(celebrated[id] ?? []), ...(streakDaysCount ? [streakDaysCount] : [])],
});
