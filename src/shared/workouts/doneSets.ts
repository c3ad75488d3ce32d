import {MeasurementSystem, WeightType} from '@/api/schemaTypes.generated';
import {isNotNullish} from '@/i18n';

import {isDistance} from './plannedReps';
import {convertWeightAndRepUnits, type PlannedExercise} from './plannedSession';
import type {DoneSet} from './planValues';

/** What a weight stands for. A percentage of the one-repetition maximum is the same in both systems. */
type WeightMeaning = WeightType | null;

interface Conversion {
  system: MeasurementSystem;
  weightType?: WeightMeaning;
  /** To what one can load and count, as planned values are. */
  round: boolean;
}

/** What was done, into `system` from the other one. */
export function convertDoneSet<Done extends DoneSet>(
  done: Done,
  {system, weightType = WeightType.Mass, round}: Conversion,
): Done {
  const {repType, repsDone} = done;
  const {weight, reps} = convertWeightAndRepUnits(
    system,
    {type: weightType, range: {lower: done.weight}},
    repsDone && isDistance(repType) ? {type: repType, range: {lower: repsDone}} : undefined,
    round,
  );
  return {...done, weight: weight?.range?.lower, repsDone: reps ? reps.range?.lower : repsDone};
}

/** A stored set as a client reads it who counts in pounds and miles. */
export const toImperialSet = <Done extends DoneSet>(stored: Done, weightType?: WeightMeaning) =>
  convertDoneSet(stored, {system: MeasurementSystem.Imperial, weightType, round: true});

/**
 * The way back, as exactly as it goes. A figure that reads like one that is `known` to be stored is that one: 57.5 kg read
 * 126.75 lb, and those are 57.49 kg.
 */
export function toMetricSet<Done extends DoneSet>(done: Done, known: readonly DoneSet[], weightType?: WeightMeaning) {
  const converted = convertDoneSet(done, {system: MeasurementSystem.Metric, weightType, round: false});
  const weight = known.find(stored => toImperialSet(stored, weightType).weight === done.weight)?.weight;
  const repsDone = known.find(
    stored => stored.repType === done.repType && toImperialSet(stored).repsDone === done.repsDone,
  )?.repsDone;
  return {...converted, weight: weight ?? converted.weight, repsDone: repsDone ?? converted.repsDone};
}

/**
 * What a client is shown of an exercise before they enter anything, as it's stored: the plan, and the last time. A percentage
 * needs no way back.
 */
export const getKnownSets = ({weight, reps, latestDataPerformance}: PlannedExercise): DoneSet[] => [
  {
    weight: weight?.type === WeightType.Rm ? null : weight?.range?.lower,
    repType: reps?.type,
    repsDone: reps?.range?.lower,
  },
  ...(latestDataPerformance ?? []).filter(isNotNullish),
];
