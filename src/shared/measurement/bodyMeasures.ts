/*
 * Converts body measurements between the stored metric unit and the unit of the chosen system. The
 * type of measurement and the system select a unit from one table, and both directions then go
 * through the same rounding conversion. Feet and inches are handled separately, as decimal feet
 * that are split or combined.
 */
import {MeasurementSystem} from '@/api/schemaTypes.generated';

import {measureConverter, type MeasureUnit} from './unitConversion';

export enum MeasurementType {
  Weight = 'weight',
  BodyWeight = 'bodyWeight',
  BodyHeight = 'bodyHeight',
  BodyMeasurementLength = 'bodyMeasurementLength',
  BodyWeightGoalIntensity = 'bodyWeightGoalIntensity',
}

/** The server stores values in the metric unit. The units are displayed as written here. */
export const MeasurementTypeUnits = {
  [MeasurementType.BodyWeight]: {[MeasurementSystem.Metric]: 'kg', [MeasurementSystem.Imperial]: 'lb'},
  [MeasurementType.Weight]: {[MeasurementSystem.Metric]: 'kg', [MeasurementSystem.Imperial]: 'lb'},
  [MeasurementType.BodyWeightGoalIntensity]: {[MeasurementSystem.Metric]: 'g', [MeasurementSystem.Imperial]: 'lb'},
  [MeasurementType.BodyHeight]: {[MeasurementSystem.Metric]: 'cm', [MeasurementSystem.Imperial]: 'ft'},
  [MeasurementType.BodyMeasurementLength]: {[MeasurementSystem.Metric]: 'cm', [MeasurementSystem.Imperial]: 'in'},
} as const satisfies Record<MeasurementType, Record<MeasurementSystem, MeasureUnit>>;

export const getMeasurementUnit = (system: MeasurementSystem, measurementType: MeasurementType) =>
  MeasurementTypeUnits[measurementType][system];

interface ConvertUnitsOptions {
  from: MeasureUnit;
  to: MeasureUnit;
  /** Decimal places. Default: 2. */
  precision?: number;
}

/** Rounds the result. `measureConverter` doesn't. */
export const convertUnits = (value: number, {from, to, precision = 2}: ConvertUnitsOptions) =>
  Number(measureConverter(value, from, to).toFixed(precision));

interface MeasureOptions {
  system: MeasurementSystem;
  measurementType: MeasurementType;
  /**
   * Left undefined, it reaches `convertUnits` as such and becomes 2 there.
   */
  precision?: number;
}

/**
 * Rounding makes a round trip inexact: 180 cm are displayed as 5.91 ft, which converts back to
 * 180.14 cm. Keep the stored value if the user hasn't changed it.
 */
export function convertValueFromMetric(value: number, {system, measurementType, precision}: MeasureOptions) {
  // Returns 0 and NaN as they are.
  if (!value) return value;
  // Picks two units from the same row. In the metric system both are the same, so only the
  // rounding has an effect.
  const {metric, [system]: displayUnit} = MeasurementTypeUnits[measurementType];
  return convertUnits(value, {from: metric, to: displayUnit, precision});
}

/**
 * The value must be in the unit that `getMeasurementUnit` gives for the same system and type, so
 * an imperial height is in decimal feet, not in feet and inches.
 */
export function convertValueToMetric(value: number, {system, measurementType, precision}: MeasureOptions) {
  const {metric, [system]: inputUnit} = MeasurementTypeUnits[measurementType];
  return convertUnits(value, {from: inputUnit, to: metric, precision});
}

/** The inches aren't rounded. Round them for display. */
export const convertFeetToFeetAndInches = (feet: number) => ({
  feet: Math.floor(feet),
  inches: (feet - Math.floor(feet)) * 12,
});

/**
 * Inches of 12 or more carry over: 5 ft 12 in gives 6.
 */
export const convertFeetAndInchesToFeet = (feet: number, inches: number) => feet + inches / 12;
