/*
 * Checks the number handling behind the set editor with tables of cases: reading typed text,
 * finding where a wheel starts and listing its numbers.
 */
import {getFirstNumber, getWheelNumbers, readTyped} from './columnValues';

const reps = {type: 'reps'} as const;
const distance = {...reps, isDecimalReps: true};
const weight = {type: 'weight'} as const;
const percentage = {...weight, is1RMUnit: true};

// Weights go up to the next quarter, so 22.3 gives 22.5 and not the nearer 22.25. Signs are
// dropped, percentages end at 100, and reps lose their fraction unless `isDecimalReps` is set.
it.each([
  [weight, '22,3', 22.5],
  [weight, '22.6', 22.75],
  [weight, '22.5', 22.5],
  [weight, '-2.3', 2.25],
  [weight, 'abc', 0],
  [weight, '', 0],
  [weight, '.5', 0.5],
  [weight, '1e999', 1],
  [percentage, '150', 100],
  [percentage, '-150', 100],
  [reps, '12.7', 12],
  [reps, '1,5', 1],
  [distance, '1,5', 1.5],
  [distance, '1.33', 1.33],
])('%o: parses "%s" as %d', (column, text, value) => {
  expect(readTyped(text, column)).toBe(value);
});

// The start is a whole number and never negative: 250.25 gives 250 - 100 = 150, while 80 - 100
// gives 0.
it.each([
  [8, 1000, 0],
  [1500, 1000, 500],
  [250.25, 100, 150],
  [80, 100, 0],
])('a wheel for %d with at most %d steps below starts at %d', (value, steps, first) => {
  expect(getFirstNumber(value, steps)).toBe(first);
});

// The second wheel has the 28 whole numbers from 21 to 48 plus 22.5, which makes 29.
it.each([
  ['whole numbers', {first: 0, maxValue: 18, selected: 8}, 19, [0, 1, 2], [17, 18]],
  ['a selected fraction in order', {first: 21, maxValue: 47.5, selected: 22.5}, 29, [21, 22, 22.5, 23], [47, 48]],
  ['a value above maxValue', {first: 98, maxValue: 100, selected: 102.5}, 7, [98], [102, 102.5, 103]],
])('the wheel contains %s', (_, wheel, count, start, end) => {
  const numbers = getWheelNumbers(wheel);
  expect(numbers).toHaveLength(count);
  expect(numbers.slice(0, start.length)).toEqual(start);
  expect(numbers.slice(-end.length)).toEqual(end);
});
