/*
 * Converts, rounds and formats planned weights, which are either masses or percentages of the
 * one-rep maximum. Conversion and rounding return new ranges and leave their input untouched;
 * rendering expects a weight that is already in the client's units and only adds the text.
 * Percentages skip the conversion but are still rounded when displayed.
 */
import {type MeasurementSystem, WeightType} from '@/api/schemaTypes.generated';
import {getPercentSign} from '@/i18n';
import {formatWithUnit} from '@/shared/formatting';
import {convertUnits, type MeasureUnit} from '@/shared/measurement';

import {getMeasurementSystemUnit, MeasurementType, otherSystem} from './planUnits';
import {formatRange, type PlannedWeight} from './planValues';

/** Rounds to quarters, the smallest step of plates and machines. */
export const roundWeight = (weight: number | null | undefined) => Math.round((weight ?? 0) * 4) / 4;

export function convertAndRoundWeights(
  value: number | null | undefined,
  maxValue: number | null | undefined,
  from: MeasureUnit,
  to: MeasureUnit,
  round = true,
) {
  const convert = (weight: number | null | undefined) => {
    // Zero and missing values are returned as they are. Without this, rounding would turn a
    // missing upper limit into 0.
    if (!weight) return weight;
    const converted = convertUnits(weight, {from, to});
    // For example, 20 kg is 44.09 lb, and the nearest quarter is 44.
    return round ? roundWeight(converted) : converted;
  };
  return {convertedValue: convert(value), convertedMaxValue: convert(maxValue)};
}

/** Converts to `system` from the other one. Percentages of the one-rep maximum stay unchanged. */
export function convertWeightRange<Weight extends PlannedWeight>(
  weight: Weight,
  system: MeasurementSystem,
  round = true,
): Weight {
  // Percentages leave here without rounding too, even if `round` is true.
  if (!weight.range || weight.type === WeightType.Rm) return weight;
  const {convertedValue, convertedMaxValue} = convertAndRoundWeights(
    weight.range.lower,
    weight.range.upper,
    getMeasurementSystemUnit(otherSystem[system], MeasurementType.Weight),
    getMeasurementSystemUnit(system, MeasurementType.Weight),
    round,
  );
  return {...weight, range: {lower: convertedValue, upper: convertedMaxValue}};
}

export function roundWeightRange<Weight extends PlannedWeight>(weight: Weight): Weight {
  if (!weight.range) return weight;
  const {lower, upper} = weight.range;
  // A missing lower limit becomes 0, while an upper limit of 0 or null is dropped. Percentages are
  // rounded to quarters like masses.
  return {...weight, range: {lower: roundWeight(lower), upper: upper ? roundWeight(upper) : undefined}};
}

export function weightRangeUnit(system: MeasurementSystem, weight: PlannedWeight | null | undefined) {
  if (!weight) return '';
  // The percent sign isn't part of this unit, so that a text without its unit still reads
  // "70-80%".
  if (weight.type === WeightType.Rm && weight.range) return '1RM';
  return getMeasurementSystemUnit(system, MeasurementType.Weight);
}

/** "20-25 kg", "70-80% 1RM", or "—" if the plan has no weight. Doesn't convert units. */
export function renderWeightRangeAsString(
  system: MeasurementSystem,
  weight: PlannedWeight | null | undefined,
  withUnit = true,
) {
  if (!weight) return '';
  if (!weight.range) return '—';
  const {lower, upper} = weight.range;
  const percent = weight.type === WeightType.Rm && typeof lower === 'number' ? getPercentSign() : '';
  // The check of `upper` keeps a missing limit missing, since `roundWeight` would return 0 for it.
  const numbers = formatRange(roundWeight(lower), upper && roundWeight(upper)) + percent;
  return withUnit ? formatWithUnit({value: numbers, unit: weightRangeUnit(system, weight)}) : numbers;
}
