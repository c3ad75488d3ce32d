import {MeasurementSystem, WeightType} from '@/api/schemaTypes.generated';
import {isNotNullish} from '@/i18n';

import {isDistance} from './plannedReps';
import {convertWeightAndRepUnits, type PlannedExercise} from './plannedSession';
import type {DoneSet} from './planValues';

/** Percentages of the one-rep maximum are the same in both systems. */
type WeightMeaning = WeightType | null;

interface Conversion {
  system: MeasurementSystem;
  weightType?: WeightMeaning;
  /** Whether to round like planned values. */
  round: boolean;
}

/** Converts to `system` from the other one. */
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

/** Converts a stored (metric) set for display. */
export const toImperialSet = <Done extends DoneSet>(stored: Done, weightType?: WeightMeaning) =>
  convertDoneSet(stored, {system: MeasurementSystem.Imperial, weightType, round: true});

/**
 * Converts back to metric. If the value is what a stored one is displayed as, the stored one is returned. This avoids
 * rounding errors: 57.5 kg is displayed as 126.75 lb, which would convert back to 57.49 kg.
 */
export function toMetricSet<Done extends DoneSet>(
  done: Done,
  storedSets: readonly DoneSet[],
  weightType?: WeightMeaning,
) {
  const converted = convertDoneSet(done, {system: MeasurementSystem.Metric, weightType, round: false});
  const weight = storedSets.find(stored => toImperialSet(stored, weightType).weight === done.weight)?.weight;
  const repsDone = storedSets.find(
    stored => stored.repType === done.repType && toImperialSet(stored).repsDone === done.repsDone,
  )?.repsDone;
  return {...converted, weight: weight ?? converted.weight, repsDone: repsDone ?? converted.repsDone};
}

/** The planned and previous values of an exercise, as stored. Percentages are left out, as they are never converted. */
export const getStoredSets = ({weight, reps, latestDataPerformance}: PlannedExercise): DoneSet[] => [
  {
    weight: weight?.type === WeightType.Rm ? null : weight?.range?.lower,
    repType: reps?.type,
    repsDone: reps?.range?.lower,
  },
  ...(latestDataPerformance ?? []).filter(isNotNullish),
];
