/*
 * Rounds, converts and formats the planned amount of an exercise, whether repetitions, time,
 * distance or calories. `convertReps` changes numbers between the measurement systems, while the
 * formatting functions only choose the unit's name, so values must be converted before they are
 * formatted. Minutes and seconds convert into each other by way of seconds.
 */
import {MeasurementSystem, RepType} from '@/api/schemaTypes.generated';
import {roundDecimals, type Translate} from '@/i18n';
import {formatWithUnit} from '@/shared/formatting';
import {convertUnits} from '@/shared/measurement';

import {getMeasurementSystemUnit, MeasurementType, otherSystem} from './planUnits';
import {formatRange, type PlannedReps} from './planValues';

/**
 * Being listed here is what makes a type a distance: the other types are never converted between
 * the systems.
 */
const distances: Partial<Record<RepType, MeasurementType>> = {
  [RepType.Meter]: MeasurementType.DistanceSmall,
  [RepType.Kilometer]: MeasurementType.DistanceLarge,
};

export const isDistance = (repType: RepType | null | undefined) => Boolean(repType && distances[repType]);
export const isTimed = (repType: RepType | null | undefined) =>
  repType === RepType.Minute || repType === RepType.Second;
/**
 * A missing type counts as repetitions.
 */
const isCount = (repType: RepType | null | undefined) =>
  !repType || repType === RepType.Repetition || repType === RepType.Max;

/** All other types are rounded to whole numbers. */
const DECIMALS: Partial<Record<RepType, number>> = {[RepType.Kilometer]: 2, [RepType.Minute]: 2};

export function roundReps<Reps extends PlannedReps>(reps: Reps): Reps {
  if (!reps.range) return reps;
  // A distance of 3.107 in the large unit becomes 3.11, while 7.6 repetitions become 8.
  const round = (value: number) => roundDecimals(value, DECIMALS[reps.type ?? RepType.Repetition] ?? 0);
  const {lower, upper} = reps.range;
  // A missing lower number becomes 0. An upper number of 0 or null becomes undefined, so that the
  // range is displayed as a single number.
  return {...reps, range: {lower: round(lower ?? 0), upper: upper ? round(upper) : undefined}};
}

/** Converts distances to `system` from the other one. */
export function convertReps<Reps extends PlannedReps>(system: MeasurementSystem, reps: Reps, round = true): Reps {
  const measurementType = reps.type && distances[reps.type];
  // Without a distance or a range there is nothing to convert, but rounding still applies if
  // requested.
  if (!measurementType || !reps.range) return round ? roundReps(reps) : reps;
  // The values carry no unit of their own, so the source is taken to be the opposite system.
  // Converting twice to the same system would therefore distort them: 5 km become 3.11 mi, and
  // then 1.93.
  const from = getMeasurementSystemUnit(otherSystem[system], measurementType);
  const to = getMeasurementSystemUnit(system, measurementType);
  const {lower, upper} = reps.range;
  const converted = {
    ...reps,
    range: {lower: convertUnits(lower ?? 0, {from, to}), upper: upper ? convertUnits(upper, {from, to}) : undefined},
  };
  return round ? roundReps(converted) : converted;
}

/** `t` has the key prefix "workouts". */
export function repUnitAsString({type, range}: PlannedReps, t: Translate, system: MeasurementSystem) {
  const isMetric = system === MeasurementSystem.Metric;
  switch (type) {
    case RepType.Kcal:
      return t('activity.data_unit.kcal');
    case RepType.Minute:
      return t('activity.data_unit.min');
    case RepType.Second:
      return t('activity.data_unit.sec');
    case RepType.Breath:
      return t('activity.data_unit.breath');
    case RepType.Meter:
      return isMetric ? t('activity.data_unit.meters') : 'ft';
    case RepType.Kilometer:
      return isMetric ? t('activity.data_unit.kilometers') : 'mi';
    case RepType.Max:
      return t('activity.max');
    default:
      // The upper number decides the count: 8 to 12 repetitions pass 12, and a missing range
      // passes 0.
      return t('activity.data_unit.reps', {count: range?.upper || range?.lower || 0});
  }
}

/**
 * "8-12 reps", "3.1 mi", "max", or "— reps" if the plan has no number. Doesn't convert units. `t` has the key prefix
 * "workouts".
 */
export function renderRepsAsString(
  t: Translate,
  system: MeasurementSystem,
  reps: PlannedReps | null | undefined,
  withUnit = true,
) {
  if (!reps) return '';
  const {type, range} = reps;
  const unit = repUnitAsString(reps, t, system);
  // Without a lower number, "max" stands alone, even if the caller asked for no unit.
  if (type === RepType.Max && !range?.lower) return unit;
  // The dash stands for a missing range. A range without a lower number starts at 0 instead.
  const numbers = range ? formatRange(range.lower ?? 0, range.upper) : '—';
  return withUnit ? formatWithUnit({value: numbers, unit}) : numbers;
}

/** Converts minutes to whole seconds. Other values stay unchanged. */
export const repValueToSeconds = (value: number, repType: RepType | null | undefined) =>
  repType === RepType.Minute ? Math.round(value * 60) : value;

/** The inverse of `repValueToSeconds`. */
export const secondsToRepValue = (seconds: number, repType: RepType | null | undefined) =>
  repType === RepType.Minute ? roundDecimals(seconds / 60, 2) : seconds;

/**
 * Converts a value if the plan's unit has changed since: 45 seconds become 0.75 minutes. Undefined if that is
 * impossible, as from seconds to repetitions.
 */
export function convertRepType(value: number, from: RepType | null | undefined, to: RepType | null | undefined) {
  // Repetitions, "max" and a missing type are all plain counts, so the value carries over
  // unchanged.
  if (from === to || (isCount(from) && isCount(to))) return value;
  // From minutes to seconds, 1.5 becomes 90. Two different distance types give undefined, as they
  // are neither timed nor counts.
  return isTimed(from) && isTimed(to) ? secondsToRepValue(repValueToSeconds(value, from), to) : undefined;
}
