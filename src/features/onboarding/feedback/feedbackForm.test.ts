/*
 * Tests the form's pure functions without rendering: the order of the answers, the check for
 * required ones and the text limit.
 */
import {changeAnswer, type FeedbackAnswers, type FeedbackBlock, getTextLimit, isResponseMissing} from './feedbackForm';

const answer = (coachFormQuestionId: string, value: string) => ({coachFormQuestionId, value});

it('sorts the answers by their last change', () => {
  // Changing 'stars' from '2' to '5' replaces its entry and moves it behind 'text', so the array
  // never holds two answers to one question.
  let answers: FeedbackAnswers = changeAnswer([], 'stars', '2');
  answers = changeAnswer(answers, 'text', 'Good');
  answers = changeAnswer(answers, 'stars', '5');
  expect(answers).toEqual([answer('text', 'Good'), answer('stars', '5')]);
  expect(changeAnswer(answers, 'text', '')).toEqual([answer('stars', '5'), answer('text', '')]);
});

/**
 * The casts allow fixtures with only the fields that the tested functions read. If a function
 * reads another field, add it here, as the compiler won't ask for it.
 */
const question = {id: 'text', data: []} as unknown as NonNullable<FeedbackBlock['questions']>[number];
const block = (required: boolean, questions = [question]) => ({required, questions}) as unknown as FeedbackBlock;

it.each<[string, FeedbackBlock, FeedbackAnswers, boolean]>([
  ['required and not answered', block(true), [answer('other', '1')], true],
  ['required, with a cleared text', block(true), [answer('text', '')], true],
  ['required and answered', block(true), [answer('text', 'Good')], false],
  ['required, but without a question', block(true, []), [], false],
  ['not required', block(false), [], false],
])('isResponseMissing for a question that is %s', (_, feedbackBlock, answers, isMissing) => {
  expect(isResponseMissing(feedbackBlock, answers)).toBe(isMissing);
});

it.each([
  [500, 500],
  ['500', 500],
  ['', 1000],
  [undefined, 1000],
])('with maxLength %p, limits the text to %p characters', (value, limit) => {
  // Undefined stands for a question that has no limit entry at all.
  const data = value === undefined ? [] : [{type: 'maxLength', value}];
  expect(getTextLimit({...question, data} as typeof question)).toBe(limit);
});
