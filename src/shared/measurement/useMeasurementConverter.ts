import {useState} from 'react';

import {MeasurementSystem} from '@/api/schemaTypes.generated';
import {readTypedNumber} from '@/shared/form/typedNumber';

import {convertValueFromMetric, convertValueToMetric, getMeasurementUnit, type MeasurementType} from './bodyMeasures';

/**
 * The text of a field that shows a measure in the user's system while its form holds it metric, as text. The field keeps
 * what was typed: converting the stored value back would turn 160 lb into 159.99 under the user's hands.
 */
export function useMeasurementConverter(
  storedValue: string,
  measurementSystem: MeasurementSystem | null | undefined,
  measurementType: MeasurementType,
) {
  const system = measurementSystem ?? MeasurementSystem.Imperial;
  const isImperialSystem = system === MeasurementSystem.Imperial;

  const convertText = (text: string, convert: typeof convertValueToMetric) => {
    const number = readTypedNumber(text, {ignoresRest: true});
    if (number !== undefined && isImperialSystem) return String(convert(number, {system, measurementType}));
    return text.trim().replaceAll(',', '.');
  };
  const convertValueToUserMeasurementSystem = (text: string) => {
    const shown = convertText(text, convertValueFromMetric);
    // So is stored what spelled no number.
    return shown === 'NaN' ? '' : shown;
  };
  const ensureMetricSystem = (text: string) => convertText(text, convertValueToMetric);

  const [value, setValue] = useState(() => convertValueToUserMeasurementSystem(storedValue));
  return {
    value,
    setValue,
    unit: getMeasurementUnit(system, measurementType),
    isImperialSystem,
    convertValueToUserMeasurementSystem,
    ensureMetricSystem,
  };
}
