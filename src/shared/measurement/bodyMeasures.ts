import {MeasurementSystem} from '@/api/schemaTypes.generated';

import {measureConverter, type MeasureUnit} from './unitConversion';

export enum MeasurementType {
  Weight = 'weight',
  BodyWeight = 'bodyWeight',
  BodyHeight = 'bodyHeight',
  BodyMeasurementLength = 'bodyMeasurementLength',
  BodyWeightGoalIntensity = 'bodyWeightGoalIntensity',
}

/** The metric unit is the one in which the server stores the measure. Screens show these texts. */
export const MeasurementTypeUnits = {
  [MeasurementType.BodyWeight]: {[MeasurementSystem.Metric]: 'kg', [MeasurementSystem.Imperial]: 'lb'},
  [MeasurementType.Weight]: {[MeasurementSystem.Metric]: 'kg', [MeasurementSystem.Imperial]: 'lb'},
  [MeasurementType.BodyWeightGoalIntensity]: {[MeasurementSystem.Metric]: 'g', [MeasurementSystem.Imperial]: 'lb'},
  [MeasurementType.BodyHeight]: {[MeasurementSystem.Metric]: 'cm', [MeasurementSystem.Imperial]: 'ft'},
  [MeasurementType.BodyMeasurementLength]: {[MeasurementSystem.Metric]: 'cm', [MeasurementSystem.Imperial]: 'in'},
} as const satisfies Record<MeasurementType, Record<MeasurementSystem, MeasureUnit>>;

export const getMeasurementUnit = (system: MeasurementSystem, measurementType: MeasurementType) =>
  MeasurementTypeUnits[measurementType][system];

interface UnitChange {
  from: MeasureUnit;
  to: MeasureUnit;
  /** Decimals of the result: 2 unless told otherwise. */
  precision?: number;
}

/** Converts and rounds. `measureConverter` keeps the full precision. */
export const convertUnits = (value: number, {from, to, precision = 2}: UnitChange) =>
  Number(measureConverter(value, from, to).toFixed(precision));

interface MeasureOptions {
  system: MeasurementSystem;
  measurementType: MeasurementType;
  precision?: number;
}

/** A stored measure in the unit in which `system` shows it. */
export function convertValueFromMetric(value: number, {system, measurementType, precision}: MeasureOptions) {
  if (!value) return value;
  const {metric, [system]: shown} = MeasurementTypeUnits[measurementType];
  return convertUnits(value, {from: metric, to: shown, precision});
}

/** A measure that was entered in the unit of `system`, as the server stores it. */
export function convertValueToMetric(value: number, {system, measurementType, precision}: MeasureOptions) {
  const {metric, [system]: entered} = MeasurementTypeUnits[measurementType];
  return convertUnits(value, {from: entered, to: metric, precision});
}

/** The inches are not rounded: what shows them must. */
export const convertFeetToFeetAndInches = (feet: number) => ({
  feet: Math.floor(feet),
  inches: (feet - Math.floor(feet)) * 12,
});

export const convertFeetAndInchesToFeet = (feet: number, inches: number) => feet + inches / 12;
