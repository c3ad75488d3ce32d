/*
 * Tests both sides of each limit: 29 and 30 words, 199 and 200 characters, 5 and 6 lines.
 */
import {isShortText} from './isShortText';

const wordsOf = (count: number) => Array(count).fill('a').join(' ');

it.each([
  [wordsOf(29), true],
  [wordsOf(30), false],
  ['x'.repeat(199), true],
  ['x'.repeat(200), false],
  ['a\n\n\n\nb', true],
  ['a\n\n\n\n\nb', false],
  [`Don’t ${wordsOf(28)}`, true],
])('isShortText(%j) is %s', (text, isShort) => {
  expect(isShortText(text)).toBe(isShort);
});
