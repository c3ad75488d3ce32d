/*
 * Turns stored kilograms and centimetres into rounded values with a unit label for one measurement
 * system. `convertWeight` and `convertLength` pass their unit table to the shared `convertStored`
 * and add the label. `useConverter` binds both to the system from the context, so its callers give
 * only the value and an optional precision.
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

/**
 * The label differs from the conversion unit: `lbs` is shown, `lb` is what `measureConverter`
 * knows.
 */
export const getWeightUnit = (system: MeasurementSystem) => (system === MeasurementSystem.Metric ? 'kg' : 'lbs');
export const getLengthUnit = (system: MeasurementSystem) => (system === MeasurementSystem.Metric ? 'cm' : 'in');

function convertStored(
  {valueInMetric, measurementSystem, roundPrecision = 1}: StoredMeasure,
  measure: string,
  units: Record<MeasurementSystem, MeasureUnit>,
) {
  const unit = units[measurementSystem];
  // The type rules this out, but a value from outside the enum finds no entry at runtime and would
  // otherwise fail inside `measureConverter`.
  if (!unit) {
    throw new Error(
      `Unhandled measurement system was encountered while converting ${measure}: ${String(measurementSystem)}`,
    );
  }
  return roundDecimals(measureConverter(valueInMetric, units.metric, unit), roundPrecision);
}

export const convertWeight = (weight: StoredMeasure) => ({
  value: convertStored(weight, 'weight', {metric: 'kg', imperial: 'lb'}),
  unit: getWeightUnit(weight.measurementSystem),
});

export const convertLength = (length: StoredMeasure) => ({
  value: convertStored(length, 'dimension', {metric: 'cm', imperial: 'in'}),
  unit: getLengthUnit(length.measurementSystem),
});

/** Stored weights and lengths as the user reads them. */
export function useConverter() {
  const {isMetric} = useMeasurementSystem();
  return useMemo(() => {
    const measurementSystem = isMetric ? MeasurementSystem.Metric : MeasurementSystem.Imperial;
    return {
      // An omitted precision arrives as undefined, so the default of 1 applies: 80 kg is 176.37 lb
      // and becomes 176.4.
      convertWeight: (valueInMetric: number, roundPrecision?: number) =>
        convertWeight({valueInMetric, measurementSystem, roundPrecision}),
      convertLength: (valueInMetric: number, roundPrecision?: number) =>
        convertLength({valueInMetric, measurementSystem, roundPrecision}),
      weightUnit: getWeightUnit(measurementSystem),
      lengthUnit: getLengthUnit(measurementSystem),
    };
  }, [isMetric]);
}
