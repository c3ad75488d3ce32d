/*
 * Checks the character count against fixed numbers and against `Intl.Segmenter`, then the length
 * limit built on it.
 */
import {countGraphemes, isWithinLimit} from './graphemes';

it.each([
  ['', 0],
  ['hello', 5],
  ['a\r\nb\n', 4],
  ['🇩🇪🇩🇰', 2],
  ['👍🏽', 1],
  ['👩‍👩‍👧‍👦❤️', 2],
  ['1️⃣', 1],
  ['e\u0301', 1],
  ['🏴󠁧󠁢󠁳󠁣󠁴󠁿', 1],
  ['नि', 1],
])('counts the characters that a reader sees in %j', (text, count) => {
  expect(countGraphemes(text)).toBe(count);
  expect([...new Intl.Segmenter().segment(text)]).toHaveLength(count);
});

// 7 characters exceed the limit of 5 but pass after 8, because the text got shorter.
it.each([
  ['abcde', 'abcd', true],
  ['abcdef', 'abcde', false],
  ['abcdefg', 'abcdefgh', true],
  ['abcdefgi', 'abcdefgh', false],
])('with a limit of 5, takes %j after %j: %s', (text, previous, isTaken) => {
  expect(isWithinLimit(text, previous, 5)).toBe(isTaken);
});
