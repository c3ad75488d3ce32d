/*
 * Turns a number and its unit into display text, writing the sign separately from the
 * locale-formatted absolute value.
 */
import {formatLocaleNumber} from '@/i18n';

interface Value {
  value: number;
  unit: string;
  /** Formats a change: "+1.5 kg", "±0 kg". */
  withSign?: boolean;
}

export function formatValue({value, unit, withSign = false}: Value) {
  const sign = value === 0 ? '±' : value > 0 ? '+' : '-';
  return `${withSign ? sign : ''}${formatLocaleNumber(Math.abs(value))} ${unit}`;
}
