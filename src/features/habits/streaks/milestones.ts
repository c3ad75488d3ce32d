import {z} from 'zod';

import {storedRecord} from '@/core/storage/storedRecord';

const MILESTONES = [3, 7, 14];

/** By a habit's id: the milestones of its present streak that the client was congratulated on. */
export type Congratulations = Readonly<Record<string, readonly number[]>>;

interface HabitStreak {
  id: string;
  streakDaysCount: number | null;
}

export const storedCongratulations = storedRecord<Congratulations>(
  'tinyHabitsCongratsModal',
  z.record(z.string(), z.array(z.number())),
  {},
);

/** On its first day a streak has no congratulations yet: what is left is of the last one. The same record if there is none. */
export function clearEndedStreaks(congratulations: Congratulations, habits: readonly HabitStreak[]): Congratulations {
  const restarted = habits.filter(({id, streakDaysCount}) => streakDaysCount === 1 && congratulations[id]?.length);
  return restarted.length > 0
    ? {...congratulations, ...Object.fromEntries(restarted.map(({id}) => [id, []]))}
    : congratulations;
}

export const findHabitDue = <Habit extends HabitStreak>(congratulations: Congratulations, habits: readonly Habit[]) =>
  habits.find(
    ({id, streakDaysCount: days}) => days && MILESTONES.includes(days) && !congratulations[id]?.includes(days),
  );

export const congratulate = (
  congratulations: Congratulations,
  {id, streakDaysCount}: HabitStreak,
): Congratulations => ({
  ...congratulations,
  [id]: [...(congratulations[id] ?? []), ...(streakDaysCount ? [streakDaysCount] : [])],
});
