import {useState} from 'react';

import {MeasurementSystem} from '@/api/schemaTypes.generated';
import {formatDecimal} from '@/i18n';
import {parseNumberInput} from '@/shared/form/numberField';

import {convertValueFromMetric, convertValueToMetric, getMeasurementUnit, type MeasurementType} from './bodyMeasures';

/**
 * State of a text field that shows a metric form value in the user's unit. It keeps the typed text: converting the
 * stored value back would turn 160 lb into 159.99 while the user types.
 */
export function useMeasurementConverter(
  storedValue: string,
  measurementSystem: MeasurementSystem | null | undefined,
  measurementType: MeasurementType,
) {
  const system = measurementSystem ?? MeasurementSystem.Imperial;
  const isImperialSystem = system === MeasurementSystem.Imperial;

  /** Stored numbers use a decimal point in every language. */
  const convertValueToUserMeasurementSystem = (stored: string) => {
    const text = stored.trim();
    if (!text || !isImperialSystem) return text === 'NaN' ? '' : text;
    const converted = String(convertValueFromMetric(parseFloat(text), {system, measurementType}));
    // Invalid input is stored as "NaN".
    return converted === 'NaN' ? '' : converted;
  };
  const ensureMetricSystem = (typed: string) => {
    const number = parseNumberInput(typed, {allowTrailingText: isImperialSystem});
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
