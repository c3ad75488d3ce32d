import {z} from 'zod';

import type {Translate} from '@/i18n';

/** In visible characters. */
export const MAX_HABIT_TEXT_LENGTH = 255;

export const isFilledIn = (text: string) => text.trim() !== '';

export function getHabitTextsSchema(t: Translate) {
  const text = z.string().refine(isFilledIn, t('common.value_required'));
  return z.object({behaviour: text, trigger: text});
}

/** Many stored behaviours end with a comma, which shouldn't be displayed. */
export const withoutTrailingCommas = (behaviour: string | null) => (behaviour ?? '').replace(/,+$/, '');

/** Restores a trailing comma that was hidden in the form. */
export const keepTrailingComma = (edited: string, stored: string | null) =>
  stored?.endsWith(',') && !edited.endsWith(',') ? `${edited},` : edited;
