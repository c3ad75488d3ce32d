/*
 * Checks how phone numbers are shown and how they are turned into link text.
 */
import {prettyPhone, toDialable} from './phone';

// "+1" is matched before the pairs and a hyphen ends a pair, so "+1-415-555" splits into +1, 41,
// 5, 55 and 5.
it.each([
  ['+45-12-34-56', '+45 12 34 56'],
  ['+4512345678', '+45 12 34 56 78'],
  ['+1-415-555', '+1 41 5 55 5'],
  ['(12)345', '12 34 5'],
  ['123', '12 3'],
  [' +44 20 79 ', '+44 20 79'],
  ['ask me', 'ask me'],
  ['n/a', 'n/a'],
  ['', undefined],
  [null, undefined],
])('formats the phone number %j as %j', (phone, shown) => expect(prettyPhone(phone)).toBe(shown));

// A plus counts only before the first digit.
it.each([
  ['+45 12-34', '+451234'],
  ['(+45) 1234', '+451234'],
  ['12 34,,5#', '12345'],
  ['1234?body=Hi&x=+1', '12341'],
  ['none', ''],
  [null, ''],
])('converts %j to %j for phone links', (phone, result) => expect(toDialable(phone)).toBe(result));
