import {DefaultDropsetBehaviour, RepType} from '@/api/schemaTypes.generated';
import {
  createEmptyRoundsState,
  findExerciseOverridePerformance,
  type PlannedReps,
  type PlannedWeight,
  type RoundPerformance,
  type RoundState,
  transformExerciseSetList,
} from '@/shared/workouts';

import {isSupersetOrCircuit, type WorkoutSessionSet} from './workoutSet';

/** `setIndex` is the round; `exerciseIndex` the exercise or drop within it. */
export type SlotPosition = Pick<RoundState, 'setIndex' | 'exerciseIndex'>;

const isAt =
  ({setIndex, exerciseIndex}: SlotPosition) =>
  (slot: RoundState) =>
    slot.setIndex === setIndex && slot.exerciseIndex === exerciseIndex;

const findSlot = (rounds: readonly RoundState[], position: SlotPosition) => rounds.find(isAt(position));

/** The next unfinished slot after `completed`, or else the first unfinished one. */
export const findNextUnfinished = (rounds: readonly RoundState[], completed?: SlotPosition | null) => {
  const isUnfinished = ({finished}: RoundState) => !finished;
  const after = completed ? rounds.findIndex(isAt(completed)) + 1 : 0;
  return rounds.slice(after).find(isUnfinished) ?? rounds.find(isUnfinished);
};

/** Unfinished slots may hold values too; skip them. */
export const getFinished = (rounds: readonly RoundState[]) =>
  rounds.flatMap(({finished, roundPerformance}) => (finished && roundPerformance ? [roundPerformance] : []));

/** The coach may have changed the drop set setting since the slots were stored. Adapts them to the current one. */
export function ensureDropsetStateIntegrity(
  stored: readonly RoundState[],
  workoutSessionSet: WorkoutSessionSet,
  defaultDropsetBehaviour: DefaultDropsetBehaviour | null | undefined,
): readonly RoundState[] {
  const expected = createEmptyRoundsState({workoutSessionSet, defaultDropsetBehaviour}) ?? [];
  if (stored.length === expected.length) return stored;
  return expected.map(slot => findSlot(stored, slot) ?? slot);
}

interface Values {
  repsDone: number;
  weight: number;
  repType: RepType;
}

/** A drop is recorded under the exercise that it belongs to. */
export function createRoundPerformance(
  set: WorkoutSessionSet,
  activityIndex: number,
  {setIndex, exerciseIndex}: SlotPosition,
  values: Values,
): RoundPerformance {
  const hasMultipleExercises = isSupersetOrCircuit(set);
  const exercise = set.exercises[hasMultipleExercises ? exerciseIndex : 0];
  return {
    ...values,
    exerciseId: exercise?.exercise.id ?? '',
    uniqueExerciseId: exercise?.uniqueExerciseId,
    exerciseIndex: activityIndex,
    roundIndex: setIndex,
    supersetChildIndex: hasMultipleExercises ? exerciseIndex : null,
    dropIndex: set.type === 'dropset' ? exerciseIndex : null,
  };
}

/** Without `finished`, the slot keeps its state. */
export const changeSlot = (
  rounds: readonly RoundState[],
  position: SlotPosition,
  {finished, ...change}: {finished?: boolean; roundPerformance: RoundPerformance},
) => rounds.map(slot => (isAt(position)(slot) ? {...slot, ...change, finished: finished ?? slot.finished} : slot));

/**
 * The rest in milliseconds after completing a slot, or null. Supersets and circuits have a rest after each exercise,
 * other sets after each round.
 */
export function getRestAfter(
  set: WorkoutSessionSet,
  rounds: readonly RoundState[],
  {setIndex, exerciseIndex}: SlotPosition,
) {
  if (rounds.every(({finished}) => finished)) return null;
  if (isSupersetOrCircuit(set)) return set.exercises[exerciseIndex]?.restTime || null;
  const isRoundOpen = rounds.some(slot => slot.setIndex === setIndex && !slot.finished);
  return (!isRoundOpen && set.exercises[0]?.restTime) || null;
}

interface SlotValues {
  reps: PlannedReps & {type: RepType};
  weight: PlannedWeight;
}

/**
 * In order of preference: the entered values, those of the last workout, the planned ones. If no weight is known, uses
 * `previousRoundWeight`.
 */
export function getSlotValues(
  set: WorkoutSessionSet,
  {setIndex, exerciseIndex, roundPerformance: done}: Omit<RoundState, 'finished'>,
  previousRoundWeight?: number | null,
): SlotValues {
  const {reps, weight} = transformExerciseSetList(set, setIndex)?.[exerciseIndex] ?? {};
  const range = weight?.range?.lower || !previousRoundWeight ? weight?.range : {lower: previousRoundWeight};
  const isEntered = typeof done?.weight === 'number' && Boolean(done.weight || range);
  return {
    reps: {
      type: done?.repType ?? reps?.type ?? RepType.Repetition,
      range: typeof done?.repsDone === 'number' ? {lower: done.repsDone} : reps?.range,
    },
    weight: {type: weight?.type, range: isEntered ? {lower: done?.weight} : range},
  };
}

/** The weight of the same exercise in the previous finished round. */
export const getPreviousRoundWeight = (rounds: readonly RoundState[], {setIndex, exerciseIndex}: SlotPosition) =>
  rounds.findLast(slot => slot.finished && slot.exerciseIndex === exerciseIndex && slot.setIndex < setIndex)
    ?.roundPerformance?.weight;

export const findPreviousPerformance = (set: WorkoutSessionSet, {setIndex, exerciseIndex}: SlotPosition) => {
  const exercise = set.exercises[exerciseIndex];
  const {latestDataPerformance, uniqueExerciseId} = exercise ?? {};
  return findExerciseOverridePerformance(latestDataPerformance, uniqueExerciseId, setIndex, set.type, exerciseIndex);
};
