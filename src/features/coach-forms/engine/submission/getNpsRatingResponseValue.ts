/*
 * Finds the option chosen for the first NPS question of the first NPS block and turns its label
 * into a number.
 */
import {FormBlockType, MetricType} from '@/api/schemaTypes.generated';

import {getQuestionFirstValue} from '../../model/answers';
import type {FormAnswers, FormBlock} from '../../model/form.types';
import {searchQuestionDataByType} from '../../model/questions';

/** The client's rating from 0 to 10, or undefined before they have answered. */
export function getNpsRatingResponseValue(answers: FormAnswers, blocks: readonly FormBlock[] | null | undefined) {
  const block = blocks?.find(({type}) => type === FormBlockType.Nps);
  const question = block?.questions?.find(({metricType}) => metricType === MetricType.Nps);
  const chosen = question && getQuestionFirstValue(answers[question.id]);
  const label = question && searchQuestionDataByType(question)('options')?.find(({id}) => id === chosen)?.label;
  // The stored answer is an option id, so the rating comes from the label. The label "0" is a
  // non-empty string and correctly gives 0.
  return label ? Number(label) : undefined;
}
