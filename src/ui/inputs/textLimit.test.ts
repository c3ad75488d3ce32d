/*
 * Checks both ways to pass a limit of 5: having 5 characters, or shortening 8 to 7.
 */
import {isWithinLimit} from './textLimit';

it.each([
  ['abcde', 'abcd', true],
  ['abcdef', 'abcde', false],
  ['abcdefg', 'abcdefgh', true],
  ['abcdefgi', 'abcdefgh', false],
])('with a limit of 5, takes %j after %j: %s', (text, previous, isTaken) => {
  expect(isWithinLimit(text, previous, 5)).toBe(isTaken);
});
