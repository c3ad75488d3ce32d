/*
 * Pins down the rounding and the unit choice of the body measure conversions, in both directions.
 * The body limits serve as inputs, so changing a limit also means changing the expected imperial
 * value here.
 */
import {MeasurementSystem} from '@/api/schemaTypes.generated';

import {MAX_BODY_HEIGHT_IN_CM, MAX_BODY_WEIGHT_IN_KG, MIN_BODY_HEIGHT_IN_CM, MIN_BODY_WEIGHT_IN_KG} from './bodyLimits';
import {
  convertFeetAndInchesToFeet,
  convertFeetToFeetAndInches,
  convertUnits,
  convertValueFromMetric,
  convertValueToMetric,
  MeasurementType,
} from './bodyMeasures';
import {stripFloatNoise} from './rounding';
import type {MeasureUnit} from './unitConversion';

// An undefined precision falls back to two decimals: 1000 s are 0.2777… h, so 0.28. An explicit 0
// is kept, which turns 220.46 lb into 220.
it.each<[number, MeasureUnit, MeasureUnit, number | undefined, number]>([
  [5400, 's', 'h', undefined, 1.5],
  [1000, 's', 'h', undefined, 0.28],
  [100, 'kg', 'lb', 0, 220],
  [1.005, 'km', 'km', 2, 1], // stored as 1.00499…
  [72.5, 'kg', 'kg', undefined, 72.5],
])('converts %s %s to %s with %s decimals: %s', (value, from, to, precision, result) => {
  expect(convertUnits(value, {from, to, precision})).toBe(result);
});

const {BodyWeight, BodyHeight, BodyMeasurementLength} = MeasurementType;

it.each([
  [BodyWeight, MAX_BODY_WEIGHT_IN_KG, 1322.77],
  [BodyWeight, MIN_BODY_WEIGHT_IN_KG, 66.14],
  [BodyHeight, MAX_BODY_HEIGHT_IN_CM, 9.84],
  [BodyHeight, MIN_BODY_HEIGHT_IN_CM, 1.64],
  [BodyMeasurementLength, 100, 39.37],
  [BodyWeight, 0, 0],
])('converts a stored %s of %s to %s in the imperial system', (measurementType, stored, displayed) => {
  expect(convertValueFromMetric(stored, {system: MeasurementSystem.Imperial, measurementType})).toBe(displayed);
});

// Metric to metric doesn't change the unit, but the value still passes through the rounding to two
// decimals.
it('also rounds metric values', () => {
  const metric = {system: MeasurementSystem.Metric, measurementType: BodyWeight};
  expect(convertValueFromMetric(72.456, metric)).toBe(72.46);
  expect(convertValueToMetric(72.456, metric)).toBe(72.46);
});

// The inches carry float noise that `stripFloatNoise` removes. In the other direction, 5 ft 11 in
// stays unrounded at 5.9166… ft until it is converted: times 30.48 that is 180.34 cm, while a
// rounded 5.92 would give 180.44.
it('splits feet into feet and inches, and combines them again', () => {
  const height = convertFeetToFeetAndInches(5.91);
  expect(height).toEqual({feet: 5, inches: 10.920000000000002});
  expect(stripFloatNoise(height.inches)).toBe(10.92);
  const typed = convertFeetAndInchesToFeet(5, 11);
  expect(convertValueToMetric(typed, {system: MeasurementSystem.Imperial, measurementType: BodyHeight})).toBe(180.34);
});
