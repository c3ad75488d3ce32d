import {FormQuestionType, type MetricType, type QuestionDataType} from '@/api/schemaTypes.generated';

import type {FormQuestion, QuestionOption} from './form.types';

export const getActiveQuestions = (questions: readonly FormQuestion[] | null | undefined) =>
  questions?.filter(({isActive}) => isActive) ?? [];

export type QuestionFinder = (type: FormQuestionType | MetricType) => FormQuestion | undefined;

const questionTypes: readonly string[] = Object.values(FormQuestionType);

/** Gives a finder of the first question of a question type or a metric type: the two have no word in common. */
export const searchBlockQuestionByType =
  (questions: readonly FormQuestion[]): QuestionFinder =>
  type =>
    questions.find(question => (questionTypes.includes(type) ? question.type : question.metricType) === type);

/** Questions in the order of what they measure; those that the order doesn't name come first. */
export function sortByMetric(questions: readonly FormQuestion[], order: readonly MetricType[]) {
  const placeOf = ({metricType}: FormQuestion) => (metricType ? order.indexOf(metricType) : -1);
  return [...questions].sort((one, other) => placeOf(one) - placeOf(other));
}

interface QuestionDataValues extends Record<QuestionDataType, unknown> {
  options: QuestionOption[];
  ignoredOptions: Pick<QuestionOption, 'id'>[];
  maxLength: number | string;
}

/** Gives a finder of a question's settings. */
export const searchQuestionDataByType =
  ({data}: FormQuestion) =>
  <Type extends QuestionDataType>(type: Type) =>
    (data?.find(entry => entry.type === type)?.value ?? undefined) as QuestionDataValues[Type] | undefined;

/** The options that the coach offers, in their order. */
export function getEnabledOptions(question: FormQuestion): QuestionOption[] {
  const findData = searchQuestionDataByType(question);
  const ignored = new Set(findData('ignoredOptions')?.map(({id}) => id));
  return findData('options')?.filter(({id}) => !ignored.has(id)) ?? [];
}

/** How long a text may be; nothing where it has no limit. */
export const getMaxLength = (question: FormQuestion) =>
  Number(searchQuestionDataByType(question)('maxLength')) || undefined;
