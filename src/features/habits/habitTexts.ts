import {z} from 'zod';

import type {useMobileTranslation} from '@/i18n';

/** In characters as a reader counts them. The fields take no more. */
export const MAX_HABIT_TEXT_LENGTH = 255;

export const isFilledIn = (text: string) => text.trim() !== '';

/** What a habit must have, when it is made and ever after. */
export function getHabitTextsSchema(t: ReturnType<typeof useMobileTranslation>['t']) {
  const text = z.string().refine(isFilledIn, t('common.value_required'));
  return z.object({behaviour: text, trigger: text});
}

/** Many behaviours are stored with commas at their end, which nobody should see. */
export const withoutTrailingCommas = (behaviour: string | null) => (behaviour ?? '').replace(/,+$/, '');

/** A behaviour that was stored with a comma at its end keeps one when it changes. */
export const keepTrailingComma = (edited: string, stored: string | null) =>
  stored?.endsWith(',') && !edited.endsWith(',') ? `${edited},` : edited;
