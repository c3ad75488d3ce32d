import {ActivityType, type ClientWorkoutPerformanceInput, DefaultDropsetBehaviour} from '@/api/schemaTypes.generated';

import {isTimed} from './plannedReps';
import type {PlannedReps, PlannedWeight} from './planValues';

/** The values of a completed slot, in the client's units. Indexes that don't apply are null. */
export type RoundPerformance = ClientWorkoutPerformanceInput;

/** One exercise in one round of a set. Stored on phones, so the fields can't be renamed. */
export interface RoundState {
  /** The round, starting at 0. */
  setIndex: number;
  /** Position in a superset or drop set. 0 is the main exercise. */
  exerciseIndex: number;
  finished: boolean;
  roundPerformance?: RoundPerformance;
}

interface WorkoutSet<Exercise = unknown> {
  type: ActivityType;
  rounds?: number | null;
  exercises?: readonly Exercise[] | null;
}

interface EmptyRoundsOptions {
  workoutSessionSet: WorkoutSet | null | undefined;
  defaultDropsetBehaviour?: DefaultDropsetBehaviour | null;
}

export function createEmptyRoundsState({workoutSessionSet, defaultDropsetBehaviour}: EmptyRoundsOptions) {
  if (!workoutSessionSet) return undefined;
  const {type, exercises} = workoutSessionSet;
  const rounds = workoutSessionSet.rounds ?? 1;
  const dropsInLastRound =
    type === ActivityType.Dropset && defaultDropsetBehaviour === DefaultDropsetBehaviour.DropsetAfterLastSet;
  return Array.from({length: rounds}, (_round, setIndex) => {
    const length = dropsInLastRound && setIndex < rounds - 1 ? 1 : (exercises?.length ?? 0);
    return Array.from({length}, (_slot, exerciseIndex): RoundState => ({setIndex, exerciseIndex, finished: false}));
  }).flat();
}

/** A performance without a position applies to the whole round. */
function belongsToSlot(
  {roundIndex, supersetChildIndex, dropIndex}: RoundPerformance,
  {setIndex, exerciseIndex}: RoundState,
) {
  return roundIndex === setIndex && (supersetChildIndex ?? dropIndex ?? exerciseIndex) === exerciseIndex;
}

/** Marks the slots that have a performance as finished. */
export const makeRoundState = (
  emptyState: readonly RoundState[],
  items: readonly {roundPerformance: RoundPerformance}[],
): RoundState[] =>
  emptyState.map(slot => {
    const done = items.findLast(({roundPerformance}) => belongsToSlot(roundPerformance, slot));
    return done ? {...slot, finished: true, roundPerformance: done.roundPerformance} : slot;
  });

interface PreviousPerformance {
  uniqueExerciseId?: string | null;
  roundIndex?: number | null;
  dropIndex?: number | null;
  repsDone?: number | null;
  weight?: number | null;
}

/** The values of the same slot in the previous workout. */
export const findExerciseOverridePerformance = <Previous extends PreviousPerformance>(
  performances: readonly (Previous | null)[] | null | undefined,
  uniqueExerciseId: string | null | undefined,
  roundIndex: number,
  setType: ActivityType | null | undefined,
  dropIndex?: number | null,
) =>
  performances?.find((previous): previous is Previous => {
    if (previous?.roundIndex !== roundIndex) return false;
    if (setType !== ActivityType.Dropset && setType !== ActivityType.Superset) return true;
    if (previous.uniqueExerciseId !== uniqueExerciseId) return false;
    return setType === ActivityType.Superset || previous.dropIndex === dropIndex;
  });

export const findExercisePlannedValue = <Exercise>(
  workoutSessionSet: Pick<WorkoutSet<Exercise>, 'exercises'> | null | undefined,
  index: number,
) => workoutSessionSet?.exercises?.[index];

interface RepeatedExercise {
  uniqueExerciseId?: string | null;
  reps?: PlannedReps | null;
  weight?: PlannedWeight | null;
  latestDataPerformance?: readonly (PreviousPerformance | null)[] | null;
}

/**
 * The exercises of one round, with the client's previous values instead of the planned ones. Times stay as planned:
 * after a plank of only 10 seconds, the goal is still 45.
 */
export const transformExerciseSetList = <Exercise extends RepeatedExercise>(
  workoutSessionSet: WorkoutSet<Exercise> | null | undefined,
  roundIndex = 0,
) =>
  workoutSessionSet?.exercises?.map((exercise, index): Exercise => {
    const {latestDataPerformance, uniqueExerciseId, reps, weight} = exercise;
    const previous = findExerciseOverridePerformance(
      latestDataPerformance,
      uniqueExerciseId,
      roundIndex,
      workoutSessionSet.type,
      index,
    );
    return {
      ...exercise,
      reps: previous?.repsDone && !isTimed(reps?.type) ? {...reps, range: {lower: previous.repsDone}} : reps,
      weight: previous?.weight ? {...weight, range: {lower: previous.weight}} : weight,
    };
  });
