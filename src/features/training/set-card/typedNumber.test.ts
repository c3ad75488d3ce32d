import {isTypedNumber, stepDown, stepUp} from './typedNumber';

it.each(['102.5', '7,5', '7.', '9999,25', '', ','])('takes %j', text => {
  expect(isTypedNumber(text)).toBe(true);
});

it.each(['10000', '1.255', '1.2.5', '-1', '8 kg'])('refuses %j', text => {
  expect(isTypedNumber(text)).toBe(false);
});

it.each([
  ['a value', {value: 10, recommendedMin: 8, recommendedMax: 12}, [9, 11]],
  ['a decimal', {value: 22.1}, [21.1, 23.1]],
  ['an open field with a plan', {value: undefined, recommendedMin: 8, recommendedMax: 12}, [7, 13]],
  ['an open field without', {value: undefined}, [0, 1]],
  ['an open field with 0 planned', {value: undefined, recommendedMin: 0}, [0, 1]],
  ['less than one', {value: 0.5}, [0, 1.5]],
])('counts from %s', (_, steps, expected) => {
  expect([stepDown(steps), stepUp(steps)]).toEqual(expected);
});
