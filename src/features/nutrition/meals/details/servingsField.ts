import type {Translate} from '@/i18n';
import {parseNumberInput} from '@/shared/form';

const MIN_SERVINGS = 0.1;
const MAX_SERVINGS = 99;

/** An empty field counts as 0. */
export const parseServings = (text: string) => parseNumberInput(text) ?? 0;

/** Used for the displayed values while the user types. */
export const getDisplayedServings = (text: string) => parseServings(text) || 1;

export function getServingsError(text: string, t: Translate) {
  const servings = parseServings(text);
  if (Number.isNaN(servings)) return t('error.must_be_a_number');
  if (servings < MIN_SERVINGS) return t('error.must_be_larger_than_0');
  if (servings > MAX_SERVINGS) return t('error.must_be_less_than', {value: MAX_SERVINGS + 1});
  return undefined;
}
