import {type DoneSet, type getStoredSets, toImperialSet} from '@/shared/workouts';

interface RecordedSet extends DoneSet {
  exerciseId?: string | null;
  exerciseIndex?: number | null;
  supersetChildIndex?: number | null;
  dropIndex?: number | null;
}

/** The planned values needed to convert a recorded set. */
export interface PlannedSet {
  exercises: readonly (Parameters<typeof getStoredSets>[0] & {exercise: {id: string}})[];
}

/** The planned exercise of a recorded set. Undefined if the plan now has another exercise there. */
export function findPlanned<Planned extends PlannedSet>(
  {exerciseId, exerciseIndex, supersetChildIndex, dropIndex}: RecordedSet,
  sets: readonly Planned[],
): Planned['exercises'][number] | undefined {
  const exercises = sets[exerciseIndex ?? -1]?.exercises ?? [];
  // A drop is recorded under the exercise that it belongs to.
  if (exercises[supersetChildIndex ?? 0]?.exercise.id !== exerciseId) return undefined;
  return exercises[supersetChildIndex ?? dropIndex ?? 0];
}

/** Converts recorded sets to imperial units. */
export const convertSetPerformances = <Recorded extends RecordedSet>(
  recorded: readonly Recorded[],
  sets: readonly PlannedSet[],
): Recorded[] => recorded.map(done => toImperialSet(done, findPlanned(done, sets)?.weight?.type));
