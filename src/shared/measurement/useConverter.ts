/*
 * Shows stored metric weights and lengths in the user's units. The hook reads the system from the
 * context and hands it with each value to the exported `convertWeight` and `convertLength`, which
 * also work outside React. Both go through `convertFromMetric` for the number and a label function
 * for the unit.
 */
import {useMemo} from 'react';

import {MeasurementSystem} from '@/api/schemaTypes.generated';
import {roundDecimals} from '@/i18n';

import {useMeasurementSystem} from './measurementSystem';
import {measureConverter, type MeasureUnit} from './unitConversion';

interface StoredMeasure {
  valueInMetric: number;
  measurementSystem: MeasurementSystem;
  roundPrecision?: number;
}

export const getWeightUnit = (system: MeasurementSystem) => (system === MeasurementSystem.Metric ? 'kg' : 'lbs');
export const getLengthUnit = (system: MeasurementSystem) => (system === MeasurementSystem.Metric ? 'cm' : 'in');

/**
 * Starts from the table's metric entry, the unit the values are stored in: 180 cm becomes 70.866
 * in and, at one decimal, 70.9. Metric values keep their unit but are rounded too.
 */
function convertFromMetric(
  {valueInMetric, measurementSystem, roundPrecision = 1}: StoredMeasure,
  measure: string,
  units: Record<MeasurementSystem, MeasureUnit>,
) {
  const unit = units[measurementSystem];
  if (!unit) {
    // The hook can't get here, as it passes one of the two enum members; a direct call with a
    // foreign value can.
    throw new Error(
      `Unhandled measurement system was encountered while converting ${measure}: ${String(measurementSystem)}`,
    );
  }
  return roundDecimals(measureConverter(valueInMetric, units.metric, unit), roundPrecision);
}

export const convertWeight = (weight: StoredMeasure) => ({
  value: convertFromMetric(weight, 'weight', {metric: 'kg', imperial: 'lb'}),
  unit: getWeightUnit(weight.measurementSystem),
});

export const convertLength = (length: StoredMeasure) => ({
  value: convertFromMetric(length, 'dimension', {metric: 'cm', imperial: 'in'}),
  unit: getLengthUnit(length.measurementSystem),
});

export function useConverter() {
  const {isMetric} = useMeasurementSystem();
  // Keeps the same functions until the system changes, so they can serve as hook dependencies.
  return useMemo(() => {
    const measurementSystem = isMetric ? MeasurementSystem.Metric : MeasurementSystem.Imperial;
    return {
      convertWeight: (valueInMetric: number, roundPrecision?: number) =>
        convertWeight({valueInMetric, measurementSystem, roundPrecision}),
      convertLength: (valueInMetric: number, roundPrecision?: number) =>
        convertLength({valueInMetric, measurementSystem, roundPrecision}),
      weightUnit: getWeightUnit(measurementSystem),
      lengthUnit: getLengthUnit(measurementSystem),
    };
  }, [isMetric]);
}
