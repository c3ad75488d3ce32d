import {type MeasurementSystem, RepType, WeightType} from '@/api/schemaTypes.generated';

import {convertReps, recountReps, roundReps} from './plannedReps';
import {convertWeightRange, roundWeightRange} from './plannedWeights';
import type {DoneSet, PlannedReps, PlannedWeight} from './planValues';

type Maybe<Value> = Value | null | undefined;

export interface PlannedExercise {
  weight?: PlannedWeight | null;
  reps?: PlannedReps | null;
  /** What the client did the last time. */
  latestDataPerformance?: readonly Maybe<DoneSet>[] | null;
}

/** As much of a plan's session as holds weights and distances. */
export interface PlannedSession {
  workoutSessionSets?: readonly {exercises: readonly PlannedExercise[]}[] | null;
}

/**
 * What a player records against a weight that is planned in percent of the one-repetition maximum: the classic player
 * the percentage, "asPlanned", and the newer one the "mass" that was lifted.
 */
export type PreviousWeights = 'asPlanned' | 'mass';

type Step = (
  weight: Maybe<PlannedWeight>,
  reps: Maybe<PlannedReps>,
) => {weight: Maybe<PlannedWeight>; reps: Maybe<PlannedReps>};

/** Into `system` from the other one: from metric to show, to metric to save. */
export const convertWeightAndRepUnits = (
  system: MeasurementSystem,
  weight: Maybe<PlannedWeight>,
  reps: Maybe<PlannedReps>,
  round = true,
) => ({
  weight: weight && convertWeightRange(weight, system, round),
  reps: reps && convertReps(system, reps, round),
});

/** Previous values go the way of planned ones, so that both read alike. */
function mapPreviousSet<Previous extends DoneSet>(
  previous: Previous,
  {weightType, repType}: {weightType: Maybe<WeightType>; repType: Maybe<RepType>},
  step: Step,
) {
  const repsDone = recountReps(previous.repsDone ?? 0, previous.repType, repType);
  const {weight, reps} = step(previous.weight ? {type: weightType, range: {lower: previous.weight}} : undefined, {
    type: (repsDone ? repType : previous.repType) ?? RepType.Repetition,
    range: {lower: repsDone},
  });
  return {...previous, weight: weight?.range?.lower, repType: reps?.type, repsDone: reps?.range?.lower};
}

function mapSession<Session extends PlannedSession>(
  session: Session,
  step: Step,
  previousWeights: PreviousWeights = 'asPlanned',
): Session {
  const mapExercise = (exercise: PlannedExercise) => {
    const planned = step(exercise.weight, exercise.reps);
    const weightType = previousWeights === 'mass' ? WeightType.Mass : planned.weight?.type;
    return {
      ...exercise,
      ...planned,
      latestDataPerformance: exercise.latestDataPerformance?.map(
        previous => previous && mapPreviousSet(previous, {weightType, repType: exercise.reps?.type}, step),
      ),
    };
  };
  return {
    ...session,
    workoutSessionSets: session.workoutSessionSets?.map(set => ({...set, exercises: set.exercises.map(mapExercise)})),
  };
}

/** A session in the other system, rounded to what one can load and count. */
export const convertSingleSession = <Session extends PlannedSession>(
  session: Session,
  system: MeasurementSystem,
  previousWeights?: PreviousWeights,
) => mapSession(session, (weight, reps) => convertWeightAndRepUnits(system, weight, reps), previousWeights);

/** The same rounding for those who train in the plan's own units. */
export const roundSingleSession = <Session extends PlannedSession>(session: Session) =>
  mapSession(session, (weight, reps) => ({weight: weight && roundWeightRange(weight), reps: reps && roundReps(reps)}));
