/*
 * Tables of cases that pin down which texts count as a number while typing, and what one step down
 * or up yields.
 */
import {isTypedNumber, stepDown, stepUp} from './typedNumber';

it.each(['102.5', '7,5', '7.', '9999,25', '', ','])('accepts %j', text => {
  expect(isTypedNumber(text)).toBe(true);
});

it.each(['10000', '1.255', '1.2.5', '-1', '8 kg'])('rejects %j', text => {
  expect(isTypedNumber(text)).toBe(false);
});

// Without a value, a step down starts from recommendedMin and a step up from recommendedMax, so a
// plan of 8 to 12 gives 7 and 13.
it.each([
  ['a value', {value: 10, recommendedMin: 8, recommendedMax: 12}, [9, 11]],
  ['a decimal', {value: 22.1}, [21.1, 23.1]],
  ['an empty field with a planned range', {value: undefined, recommendedMin: 8, recommendedMax: 12}, [7, 13]],
  ['an empty field without a plan', {value: undefined}, [0, 1]],
  ['an empty field with a planned 0', {value: undefined, recommendedMin: 0}, [0, 1]],
  ['a value below 1', {value: 0.5}, [0, 1.5]],
])('steps down and up from %s', (_, steps, expected) => {
  expect([stepDown(steps), stepUp(steps)]).toEqual(expected);
});
