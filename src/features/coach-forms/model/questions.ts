/*
 * Reads coach form questions: picks the active ones, finds one by type, sorts them by metric, and
 * looks up values in their `data` entries. Options and length limit both go through
 * `searchQuestionDataByType`, so a question without `data` has no options and no limit.
 */
import {FormQuestionType, type MetricType, type QuestionDataType} from '@/api/schemaTypes.generated';

import type {FormQuestion, QuestionOption} from './form.types';

export const getActiveQuestions = (questions: readonly FormQuestion[] | null | undefined) =>
  questions?.filter(({isActive}) => isActive) ?? [];

export type QuestionFinder = (type: FormQuestionType | MetricType) => FormQuestion | undefined;

/**
 * Decides at run time which field a type is compared with, as the union is gone by then.
 */
const questionTypes: readonly string[] = Object.values(FormQuestionType);

/** Question types and metric types have no values in common. */
export const searchBlockQuestionByType =
  (questions: readonly FormQuestion[]): QuestionFinder =>
  type =>
    questions.find(question => (questionTypes.includes(type) ? question.type : question.metricType) === type);

/** Questions that aren't in `order` come first. */
export function sortByMetric(questions: readonly FormQuestion[], order: readonly MetricType[]) {
  // Gives -1 without a metric type, and also for one that `order` lacks. With the order [A, B],
  // the questions B, none, A become none, A, B.
  const getPosition = ({metricType}: FormQuestion) => (metricType ? order.indexOf(metricType) : -1);
  return [...questions].sort((one, other) => getPosition(one) - getPosition(other));
}

interface QuestionDataValues extends Record<QuestionDataType, unknown> {
  options: QuestionOption[];
  ignoredOptions: Pick<QuestionOption, 'id'>[];
  maxLength: number | string;
}

/**
 * The cast is unchecked, so `QuestionDataValues` has to match what the entries hold. Null becomes
 * undefined.
 */
export const searchQuestionDataByType =
  ({data}: FormQuestion) =>
  <Type extends QuestionDataType>(type: Type) =>
    (data?.find(entry => entry.type === type)?.value ?? undefined) as QuestionDataValues[Type] | undefined;

/** Leaves out options that the coach has excluded. */
export function getEnabledOptions(question: FormQuestion): QuestionOption[] {
  const findData = searchQuestionDataByType(question);
  // Without exclusions the set is empty and every option stays.
  const ignored = new Set(findData('ignoredOptions')?.map(({id}) => id));
  return findData('options')?.filter(({id}) => !ignored.has(id)) ?? [];
}

/** Undefined if there is no limit. */
export const getMaxLength = (question: FormQuestion) =>
  Number(searchQuestionDataByType(question)('maxLength')) || undefined;
