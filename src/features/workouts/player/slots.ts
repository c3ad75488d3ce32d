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

/** Where a slot is: its round, and in that its exercise or drop. */
export type SlotPosition = Pick<RoundState, 'setIndex' | 'exerciseIndex'>;

const isAt =
  ({setIndex, exerciseIndex}: SlotPosition) =>
  (slot: RoundState) =>
    slot.setIndex === setIndex && slot.exerciseIndex === exerciseIndex;

const findSlot = (rounds: readonly RoundState[], place: SlotPosition) => rounds.find(isAt(place));

/** What comes after a tick: the next open slot, else the first one that was left out. Without a tick it's the first open one. */
export const findNextOpen = (rounds: readonly RoundState[], ticked?: SlotPosition | null) => {
  const isOpen = ({finished}: RoundState) => !finished;
  const after = ticked ? rounds.findIndex(isAt(ticked)) + 1 : 0;
  return rounds.slice(after).find(isOpen) ?? rounds.find(isOpen);
};

/** What was ticked. An unticked slot keeps its values for the next tick. */
export const getFinished = (rounds: readonly RoundState[]) =>
  rounds.flatMap(({finished, roundPerformance}) => (finished && roundPerformance ? [roundPerformance] : []));

/** Fits the slots that the phone has kept of a drop set to what the coach wants of drop sets by now. */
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

/** What is recorded of a slot. A drop counts as the exercise from which it drops. */
export function createRoundPerformance(
  set: WorkoutSessionSet,
  activityIndex: number,
  {setIndex, exerciseIndex}: SlotPosition,
  values: Values,
): RoundPerformance {
  const isOneOfSeveral = isSupersetOrCircuit(set);
  const exercise = set.exercises[isOneOfSeveral ? exerciseIndex : 0];
  return {
    ...values,
    exerciseId: exercise?.exercise.id ?? '',
    uniqueExerciseId: exercise?.uniqueExerciseId,
    exerciseIndex: activityIndex,
    roundIndex: setIndex,
    supersetChildIndex: isOneOfSeveral ? exerciseIndex : null,
    dropIndex: set.type === 'dropset' ? exerciseIndex : null,
  };
}

/** Without `finished` the slot stays ticked or unticked. */
export const changeSlot = (
  rounds: readonly RoundState[],
  place: SlotPosition,
  {finished, ...change}: {finished?: boolean; roundPerformance: RoundPerformance},
) => rounds.map(slot => (isAt(place)(slot) ? {...slot, ...change, finished: finished ?? slot.finished} : slot));

/**
 * The rest, in milliseconds, that a tick starts: after each exercise of those that take turns, and elsewhere after a whole
 * round. Null when there is none; nothing is left to rest for after the last tick.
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
 * What a slot shows: what the client has entered, else what they did the last time, else what is planned. Where nobody knows a
 * weight it's that of the round before, if the caller gives it.
 */
export function getSlotValues(
  set: WorkoutSessionSet,
  {setIndex, exerciseIndex, roundPerformance: done}: Omit<RoundState, 'finished'>,
  weightBefore?: number | null,
): SlotValues {
  const {reps, weight} = transformExerciseSetList(set, setIndex)?.[exerciseIndex] ?? {};
  const range = weight?.range?.lower || !weightBefore ? weight?.range : {lower: weightBefore};
  const isEntered = typeof done?.weight === 'number' && Boolean(done.weight || range);
  return {
    reps: {
      type: done?.repType ?? reps?.type ?? RepType.Repetition,
      range: typeof done?.repsDone === 'number' ? {lower: done.repsDone} : reps?.range,
    },
    weight: {type: weight?.type, range: isEntered ? {lower: done?.weight} : range},
  };
}

/** What the client has lifted in the same place of the rounds before. */
export const getWeightBefore = (rounds: readonly RoundState[], {setIndex, exerciseIndex}: SlotPosition) =>
  rounds.findLast(slot => slot.finished && slot.exerciseIndex === exerciseIndex && slot.setIndex < setIndex)
    ?.roundPerformance?.weight;

export const findPrevious = (set: WorkoutSessionSet, {setIndex, exerciseIndex}: SlotPosition) => {
  const exercise = set.exercises[exerciseIndex];
  const {latestDataPerformance, uniqueExerciseId} = exercise ?? {};
  return findExerciseOverridePerformance(latestDataPerformance, uniqueExerciseId, setIndex, set.type, exerciseIndex);
};
