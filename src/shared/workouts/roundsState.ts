import {ActivityType, type ClientWorkoutPerformanceInput, DefaultDropsetBehaviour} from '@/api/schemaTypes.generated';

import {isTimed} from './plannedReps';
import type {PlannedReps, PlannedWeight} from './planValues';

/** What was done in a slot, in the client's units. An index that doesn't apply is null. */
export type RoundPerformance = ClientWorkoutPerformanceInput;

/** One exercise of one round of a set. The phone stores these records under their present names. */
export interface RoundState {
  /** The round, from 0. */
  setIndex: number;
  /** The exercise of a superset, or the drop: 0 is the main exercise. */
  exerciseIndex: number;
  finished: boolean;
  roundPerformance?: RoundPerformance;
}

interface WorkoutSet<Exercise = unknown> {
  type: ActivityType;
  rounds?: number | null;
  exercises?: readonly Exercise[] | null;
}

interface NewRounds {
  workoutSessionSet: WorkoutSet | null | undefined;
  defaultDropsetBehaviour?: DefaultDropsetBehaviour | null;
}

/** The slots of a set, round after round, none of them ticked. */
export function createEmptyRoundsState({workoutSessionSet, defaultDropsetBehaviour}: NewRounds) {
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

/** A performance without a place in its round stands for the whole round. */
function isOfSlot(
  {roundIndex, supersetChildIndex, dropIndex}: RoundPerformance,
  {setIndex, exerciseIndex}: RoundState,
) {
  return roundIndex === setIndex && (supersetChildIndex ?? dropIndex ?? exerciseIndex) === exerciseIndex;
}

/** Ticks the slots that the given performances belong to. */
export const makeRoundState = (
  emptyState: readonly RoundState[],
  items: readonly {roundPerformance: RoundPerformance}[],
): RoundState[] =>
  emptyState.map(slot => {
    const done = items.findLast(({roundPerformance}) => isOfSlot(roundPerformance, slot));
    return done ? {...slot, finished: true, roundPerformance: done.roundPerformance} : slot;
  });

interface PreviousPerformance {
  uniqueExerciseId?: string | null;
  roundIndex?: number | null;
  dropIndex?: number | null;
  repsDone?: number | null;
  weight?: number | null;
}

/** What the client did in the same slot the last time. */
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
 * The exercises of one round, with the client's previous values in place of the planned ones. A time is the coach's to set: a
 * plank that was broken off after 10 seconds is planned for 45 again.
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
