import {useState} from 'react';

import {MeasurementSystem} from '@/api/schemaTypes.generated';
import {formatDecimal} from '@/i18n';
import {parseNumberInput} from '@/shared/form/numberField';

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

  /** Stored numbers have a point, whatever the language. */
  const convertValueToUserMeasurementSystem = (stored: string) => {
    const text = stored.trim();
    if (!text || !isImperialSystem) return text === 'NaN' ? '' : text;
    const shown = String(convertValueFromMetric(parseFloat(text), {system, measurementType}));
    // So is stored what spelled no number.
    return shown === 'NaN' ? '' : shown;
  };
  const ensureMetricSystem = (typed: string) => {
    const number = parseNumberInput(typed, {ignoresRest: isImperialSystem});
    if (number === undefined) return '';
    return String(isImperialSystem ? convertValueToMetric(number, {system, measurementType}) : number);
  };

  const [value, setValue] = useState(() => formatDecimal(convertValueToUserMeasurementSystem(storedValue)));
  return {
    value,
    setValue,
    unit: getMeasurementUnit(system, measurementType),
    isImperialSystem,
    convertValueToUserMeasurementSystem,
    ensureMetricSystem,
  };
}
