import type {CoachFormAnswersInput} from '@/api/schemaTypes.generated';
import {isNotNullish} from '@/i18n';

import type {FormAnswers} from './form.types';

/** The answer to a question that takes one value. */
export const getQuestionFirstValue = (answer: readonly string[] | null | undefined) => answer?.[0] || undefined;

/** The number that was answered: null for none, `NaN` for a text that is no number. */
export function transformNumberInput(answer: string | readonly string[] | null | undefined) {
  const text = String(answer ?? '').trim();
  return text === '' ? null : Number(text);
}

/**
 * The answers as they are sent, without those to questions that have none. `keepsEmptyTexts` is for changes of sent answers:
 * an empty text takes the place of the old one.
 */
export const mapFormDataToCoachFormPayloadInput = (
  formData: FormAnswers,
  keepsEmptyTexts = false,
): CoachFormAnswersInput[] =>
  Object.entries(formData)
    .map(([coachFormQuestionId, answer]) => ({
      coachFormQuestionId,
      values: (answer ?? []).filter(value => isNotNullish(value) && (keepsEmptyTexts || value !== '')),
    }))
    .filter(({values}) => values.length > 0);
