/*
 * Checks that a text over the limit is accepted only if it is shorter than the previous one.
 */
import {isWithinLimit} from './isWithinLimit';

it.each([
  ['abcde', 'abcd', true],
  ['abcdef', 'abcde', false],
  ['abcdefg', 'abcdefgh', true],
  ['abcdefgi', 'abcdefgh', false],
])('with a limit of 5, accepts %j after %j: %s', (text, previous, isTaken) => {
  expect(isWithinLimit(text, previous, 5)).toBe(isTaken);
});
