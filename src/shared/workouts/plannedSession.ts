import {type MeasurementSystem, RepType, WeightType} from '@/api/schemaTypes.generated';

import {convertReps, convertRepType, roundReps} from './plannedReps';
import {convertWeightRange, roundWeightRange} from './plannedWeights';
import type {DoneSet, PlannedReps, PlannedWeight} from './planValues';

type Maybe<Value> = Value | null | undefined;

export interface PlannedExercise {
  weight?: PlannedWeight | null;
  reps?: PlannedReps | null;
  /** The sets of the previous workout. */
  latestDataPerformance?: readonly Maybe<DoneSet>[] | null;
}

/** The parts of a session that have units. */
export interface PlannedSession {
  workoutSessionSets?: readonly {exercises: readonly PlannedExercise[]}[] | null;
}

/**
 * What the previous weight means if the plan has a percentage of the one-rep maximum: the classic player stores the
 * percentage ("asPlanned"), the new one the weight lifted ("mass").
 */
export type PreviousWeights = 'asPlanned' | 'mass';

type ConvertValues = (
  weight: Maybe<PlannedWeight>,
  reps: Maybe<PlannedReps>,
) => {weight: Maybe<PlannedWeight>; reps: Maybe<PlannedReps>};

/** Converts to `system` from the other one: to imperial for display, to metric for saving. */
export const convertWeightAndRepUnits = (
  system: MeasurementSystem,
  weight: Maybe<PlannedWeight>,
  reps: Maybe<PlannedReps>,
  round = true,
) => ({
  weight: weight && convertWeightRange(weight, system, round),
  reps: reps && convertReps(system, reps, round),
});

/** Converts previous values like planned ones, so that both are rounded the same way. */
function mapPreviousSet<Previous extends DoneSet>(
  previous: Previous,
  {weightType, repType}: {weightType: Maybe<WeightType>; repType: Maybe<RepType>},
  convert: ConvertValues,
) {
  const repsDone = convertRepType(previous.repsDone ?? 0, previous.repType, repType);
  const {weight, reps} = convert(previous.weight ? {type: weightType, range: {lower: previous.weight}} : undefined, {
    type: (repsDone ? repType : previous.repType) ?? RepType.Repetition,
    range: {lower: repsDone},
  });
  return {...previous, weight: weight?.range?.lower, repType: reps?.type, repsDone: reps?.range?.lower};
}

function mapSession<Session extends PlannedSession>(
  session: Session,
  convert: ConvertValues,
  previousWeights: PreviousWeights = 'asPlanned',
): Session {
  const mapExercise = (exercise: PlannedExercise) => {
    const planned = convert(exercise.weight, exercise.reps);
    const weightType = previousWeights === 'mass' ? WeightType.Mass : planned.weight?.type;
    return {
      ...exercise,
      ...planned,
      latestDataPerformance: exercise.latestDataPerformance?.map(
        previous => previous && mapPreviousSet(previous, {weightType, repType: exercise.reps?.type}, convert),
      ),
    };
  };
  return {
    ...session,
    workoutSessionSets: session.workoutSessionSets?.map(set => ({...set, exercises: set.exercises.map(mapExercise)})),
  };
}

export const convertSingleSession = <Session extends PlannedSession>(
  session: Session,
  system: MeasurementSystem,
  previousWeights?: PreviousWeights,
) => mapSession(session, (weight, reps) => convertWeightAndRepUnits(system, weight, reps), previousWeights);

/** For clients who use the plan's units. */
export const roundSingleSession = <Session extends PlannedSession>(session: Session) =>
  mapSession(session, (weight, reps) => ({weight: weight && roundWeightRange(weight), reps: reps && roundReps(reps)}));
