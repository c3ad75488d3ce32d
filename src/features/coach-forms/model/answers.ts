import type {CoachFormAnswersInput} from '@/api/schemaTypes.generated';
import {isNotNullish} from '@/i18n';

import type {FormAnswers} from './form.types';

export const getQuestionFirstValue = (answer: readonly string[] | null | undefined) => answer?.[0] || undefined;

/** Null without an answer, `NaN` for an invalid number. */
export function transformNumberInput(answer: string | readonly string[] | null | undefined) {
  const text = String(answer ?? '').trim();
  return text === '' ? null : Number(text);
}

/**
 * Leaves out unanswered questions. When editing, set `keepEmptyTexts`, because an empty text clears the stored answer.
 */
export const mapFormDataToCoachFormPayloadInput = (
  formData: FormAnswers,
  keepEmptyTexts = false,
): CoachFormAnswersInput[] =>
  Object.entries(formData)
    .map(([coachFormQuestionId, answer]) => ({
      coachFormQuestionId,
      values: (answer ?? []).filter(value => isNotNullish(value) && (keepEmptyTexts || value !== '')),
    }))
    .filter(({values}) => values.length > 0);
