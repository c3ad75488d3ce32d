import {formatLocaleNumber} from '@/i18n';

/** A value with its unit; a part of a formatted duration is one. */
interface UnitPart {
  value: number | string;
  unit: string;
}

export const formatValue = ({value}: UnitPart) =>
  typeof value === 'number' ? formatLocaleNumber(value, {maximumFractionDigits: 2}) : value;

/** What both `Unit` components lay out. */
export interface UnitContent {
  content: UnitPart | readonly UnitPart[] | null | undefined;
  /** On which side of each part the space stands that keeps it from the next. */
  align?: 'left' | 'right';
  addSpaceBetweenValueAndUnit?: boolean;
}

/** One thing, several or none as a list. */
export function ensureArray<T>(value: T | readonly T[] | null | undefined): readonly T[] {
  if (value === null || value === undefined) return [];
  return Array.isArray(value) ? value : [value as T];
}
