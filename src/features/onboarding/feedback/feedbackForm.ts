/*
 * Reads and changes the answers of a feedback form without keeping state. The screen gets its
 * pages from the first section's blocks, and the other functions work on a page's question and the
 * list of answers. Changes return a new array, as React state needs.
 */
import {QuestionDataType, type SubmitFeedbackAnswerInput} from '@/api/schemaTypes.generated';

import type {BootcampFeedback} from '../screens';

export type FeedbackBlock = NonNullable<
  NonNullable<NonNullable<BootcampFeedback['formVersion']>['sections']>[number]['blocks']
>[number];
type Question = NonNullable<FeedbackBlock['questions']>[number];

/** Sorted by last change. */
export type FeedbackAnswers = readonly SubmitFeedbackAnswerInput[];

/**
 * Also used if the limit is no number or truncates to 0: a missing entry gives NaN, which is
 * falsy, and 0.5 gives 0.
 */
const MAX_TEXT_LENGTH = 1000;

/** Each block is a page with one question. */
export const getFeedbackBlocks = ({formVersion}: BootcampFeedback): readonly FeedbackBlock[] =>
  formVersion?.sections?.[0]?.blocks ?? [];

export const findAnswer = (answers: FeedbackAnswers, questionId: string | undefined) =>
  answers.find(({coachFormQuestionId}) => coachFormQuestionId === questionId)?.value ?? '';

/** Clearing a text keeps an empty answer. */
export const changeAnswer = (answers: FeedbackAnswers, questionId: string, value: string): FeedbackAnswers => [
  ...answers.filter(({coachFormQuestionId}) => coachFormQuestionId !== questionId),
  {coachFormQuestionId: questionId, value},
];

/**
 * A block without a question is never missing an answer, so it can't block the way to the next
 * page.
 */
export function isResponseMissing({required, questions}: FeedbackBlock, answers: FeedbackAnswers) {
  const question = questions?.[0];
  return Boolean(required && question && !findAnswer(answers, question.id));
}

/** In visible characters. */
export const getTextLimit = ({data}: Question) =>
  Math.trunc(Number(data?.find(({type}) => type === QuestionDataType.MaxLength)?.value)) || MAX_TEXT_LENGTH;
