/*
 * Checks the geometry of the arcs and the rounded percentages, including meals without energy. In
 * the first case three gaps of 15 leave 315 degrees, and the second arc starts at 93.14 + 15, cut
 * to 108.
 */
import {Macro} from '@/shared/nutrition';

import {getArcs, getPercent} from './macroShares';

/**
 * Leaves out empty arcs, which `getArcs` returns with a sweep of 0, and rounds the sweeps to make
 * them comparable.
 */
const drawn = (arcs: ReturnType<typeof getArcs>) =>
  arcs.filter(({sweep}) => sweep > 0).map(({start, sweep}) => [start, Number(sweep.toFixed(2))]);

it.each([
  [
    'fills the ring with all three macronutrients',
    {protein: 30, carbohydrate: 50, fat: 10},
    416,
    [
      [0, 93.14],
      [108, 155.23],
      [278, 66.63],
    ],
  ],
  [
    'leaves no gap for a missing macronutrient',
    {protein: 30, carbohydrate: 50},
    328,
    [
      [0, 123.75],
      [138, 206.25],
    ],
  ],
  ['draws nothing without energy', {protein: 0, carbohydrate: 0, fat: 0}, 0, []],
])('%s', (_, macros, calories, arcs) => {
  expect(drawn(getArcs(macros, calories))).toEqual(arcs);
});

// The last case has no calories and must give 0 instead of dividing by zero.
it.each([
  [Macro.Protein, 25, 520, 20],
  [Macro.Fat, 10, 416, 21],
  [Macro.Fat, 10, 0, 0],
])('calculates the share of %s from its energy', (macro, grams, calories, percent) => {
  expect(getPercent(macro, grams, calories)).toBe(percent);
});
