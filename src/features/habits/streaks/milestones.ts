import {z} from 'zod';

import {keyValueStore} from '@/platform/keyValueStore';

const MILESTONES = [3, 7, 14];
const STORAGE_KEY = 'tinyHabitsCongratsModal';

/** By a habit's id: the milestones of its present streak that the client was congratulated on. */
export type Congratulations = Readonly<Record<string, readonly number[]>>;

interface HabitStreak {
  id: string;
  streakDaysCount: number | null;
}

const congratulationsSchema = z.record(z.string(), z.array(z.number()));

export function readCongratulations(): Congratulations {
  try {
    return congratulationsSchema.parse(JSON.parse(keyValueStore.get(STORAGE_KEY) ?? '{}'));
  } catch {
    return {};
  }
}

export const storeCongratulations = (congratulations: Congratulations) =>
  keyValueStore.set(STORAGE_KEY, JSON.stringify(congratulations));

/** On its first day a streak has no congratulations yet: what is left is of the last one. The same record if there is none. */
export function forgetEndedStreaks(congratulations: Congratulations, habits: readonly HabitStreak[]): Congratulations {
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
