/*
 * Describes values with their units, and holds the helpers that turn such content into a list of
 * parts and printable values.
 */
import {formatLocaleNumber} from '@/i18n';

interface UnitPart {
  value: number | string;
  unit: string;
}

/**
 * Strings pass unchanged; numbers get at most two decimals.
 */
export const formatValue = ({value}: UnitPart) =>
  typeof value === 'number' ? formatLocaleNumber(value, {maximumFractionDigits: 2}) : value;

export interface UnitContent {
  content: UnitPart | readonly UnitPart[] | null | undefined;
  /** Which side of each part gets the separating space. */
  align?: 'left' | 'right';
  addSpaceBetweenValueAndUnit?: boolean;
}

export function ensureArray<T>(value: T | readonly T[] | null | undefined): readonly T[] {
  if (value === null || value === undefined) return [];
  // The cast is needed because `Array.isArray` doesn't narrow a readonly array out of the union.
  return Array.isArray(value) ? value : [value as T];
}
