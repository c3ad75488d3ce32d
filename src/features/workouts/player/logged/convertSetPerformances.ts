import {type DoneSet, type getKnownSets, toImperialSet} from '@/shared/workouts';

interface RecordedSet extends DoneSet {
  exerciseId?: string | null;
  exerciseIndex?: number | null;
  supersetChildIndex?: number | null;
  dropIndex?: number | null;
}

/** What the plan must say of a set, to read what was recorded of it. */
export interface PlannedSet {
  exercises: readonly (Parameters<typeof getKnownSets>[0] & {exercise: {id: string}})[];
}

/** What is planned where a set was recorded. Undefined where the plan has another exercise there by now. */
export function findPlanned<Planned extends PlannedSet>(
  {exerciseId, exerciseIndex, supersetChildIndex, dropIndex}: RecordedSet,
  sets: readonly Planned[],
): Planned['exercises'][number] | undefined {
  const exercises = sets[exerciseIndex ?? -1]?.exercises ?? [];
  // A drop counts as the exercise from which it drops.
  if (exercises[supersetChildIndex ?? 0]?.exercise.id !== exerciseId) return undefined;
  return exercises[supersetChildIndex ?? dropIndex ?? 0];
}

/** What was done, as an imperial client reads it. */
export const convertSetPerformances = <Recorded extends RecordedSet>(
  recorded: readonly Recorded[],
  sets: readonly PlannedSet[],
): Recorded[] => recorded.map(done => toImperialSet(done, findPlanned(done, sets)?.weight?.type));
