/*
 * Checks the chart axes, the month names and the calorie lookup with fixed dates and values. The
 * hooks run without a provider, so the expected month names follow the app locale, except where a
 * case passes its own.
 */
import {renderHook} from '@testing-library/react-native';

import {getYAxisLabels, useXAxisLabels} from './chartAxes';
import {getCalorieIntake} from './getCalorieIntake';
import {useLocalisedMonthName} from './useLocalisedMonthName';

// A goal widens the range: 72 with 80 and 76 gives 72 to 80 and a middle of 76. A goal of 0 counts
// as none, so the lowest label stays 76.
it.each([
  [[70, 70, 70], undefined, [70, 71, 72]],
  [[70, 70, 70], 70, [70, 71, 72]],
  [[70, 70, 70], 65, [65, 67.5, 70]],
  [[80, 76], 72, [72, 76, 80]],
  [[80, 76], 0, [76, 78, 80]],
])('getYAxisLabels(%j, goal: %s) returns %j', (values, goal, labels) => {
  expect(getYAxisLabels(values, goal)).toEqual(labels);
});

// January 25 to April 10 covers 7 + 28 + 31 + 10 = 76 days. Day 25 is past the limit of 20, so
// January is dropped and February 1, at index 7, comes first.
it.each([
  [
    'leave out the first one if there is no space for it',
    new Date(2026, 0, 25, 18),
    new Date(2026, 3, 10),
    ['Feb', 'Mar', 'Apr'],
    (7 / 76) * 100,
  ],
  ['start with the first day', new Date(2026, 0, 5), new Date(2026, 3, 10), ['Jan', 'Feb', 'Mar', 'Apr'], 0],
  ['are empty for the end of a month', new Date(2026, 0, 25), new Date(2026, 0, 28), [], undefined],
])('x-axis labels %s', (_name, start, end, months, firstPosition) => {
  const {result} = renderHook(() => useXAxisLabels(start, end));
  expect(result.current?.map(({monthName}) => monthName)).toEqual(months);
  expect(result.current?.[0]?.posXPct).toBe(firstPosition);
});

it('x-axis labels are undefined until both dates are known', () => {
  expect(renderHook(() => useXAxisLabels(new Date(), null)).result.current).toBeUndefined();
});

it('useLocalisedMonthName uses the given locale', () => {
  const {result} = renderHook(() => useLocalisedMonthName('da-DK', 'long'));
  expect(result.current.getMonthName(new Date(2026, 0, 31))).toBe('januar');
});

it.each([
  ['2026-03-15', 2000],
  ['2026-04-10', 1800],
  ['2026-02-20', undefined],
])('getCalorieIntake for %s returns %s', (date, energy) => {
  // Listed newest first, so the lookup has to sort before it searches.
  const energyHistory = [
    {date: '2026-04-01T00:00:00.000Z', energy: 1800},
    {date: '2026-03-01T00:00:00.000Z', energy: 2000},
  ];
  expect(getCalorieIntake({energyHistory, date})).toBe(energy);
});
