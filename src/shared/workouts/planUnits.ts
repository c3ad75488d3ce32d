/*
 * Maps a measurement system and a kind of measurement to a unit, and each system to its opposite,
 * so that a conversion can find both its source and its target unit.
 */
import {MeasurementSystem} from '@/api/schemaTypes.generated';
import type {MeasureUnit} from '@/shared/measurement';

/**
 * The values are the keys of the unit table below, so both must change together.
 */
export enum MeasurementType {
  Weight = 'weight',
  DistanceSmall = 'distanceSmall',
  DistanceLarge = 'distanceLarge',
}

export const MeasurementTypeUnits = {
  [MeasurementSystem.Metric]: {weight: 'kg', distanceSmall: 'm', distanceLarge: 'km'},
  [MeasurementSystem.Imperial]: {weight: 'lb', distanceSmall: 'ft', distanceLarge: 'mi'},
} as const satisfies Record<MeasurementSystem, Record<MeasurementType, MeasureUnit>>;

export const getMeasurementSystemUnit = (system: MeasurementSystem, measurementType: MeasurementType) =>
  MeasurementTypeUnits[system][measurementType];

export const otherSystem = {
  [MeasurementSystem.Metric]: MeasurementSystem.Imperial,
  [MeasurementSystem.Imperial]: MeasurementSystem.Metric,
} as const;
