/*
 * Checks the conversion between stored targets and the numbers in the form, and the units of each
 * goal type. The cases centre on rounding to two decimals: which targets survive a round trip, and
 * when the stored one has to be kept instead.
 */
import type {TrackingGoalDisplayUnitType} from '@/api/schemaTypes.generated';

import {
  convertGoalInputToSI,
  convertGoalTargetToDisplayUnit,
  getValidGoalUnits,
  keepStoredTarget,
  toFormTarget,
} from './goalUnits';

it.each<[target: number, displayUnit: TrackingGoalDisplayUnitType, stored: number]>([
  [10, 'km', 10_000],
  [8, 'mi', 12_874.75],
  [100, 'mi', 160_934.39],
  [1.5, 'h', 5400],
  [150, 'min', 9000],
  [12.345, 'steps', 12.345],
])('stores %d %s as %d, and converts them back', (target, displayUnit, stored) => {
  // 8 mi are 12,874.752 m, stored as 12,874.75, which still rounds back to 8. Steps are neither
  // converted nor rounded, so 12.345 keeps its third decimal.
  expect(convertGoalInputToSI({target, displayUnit})).toEqual({target: stored, displayUnit});
  expect(convertGoalTargetToDisplayUnit({target: stored, displayUnit})).toBe(target);
});

it("keepStoredTarget returns the stored target if it wasn't changed", () => {
  const stored = {target: 6000, displayUnit: 'h'} as const;
  const displayed = toFormTarget(stored, 'metric');
  expect(displayed).toEqual({target: 1.67, displayUnit: 'h'});
  expect(keepStoredTarget({target: 1.67, displayUnit: 'h'}, {stored, displayed}).target).toBe(6000);
  // A difference of 0.01 h already counts as a change: 1.68 × 3600 = 6048 s.
  expect(keepStoredTarget({target: 1.68, displayUnit: 'h'}, {stored, displayed}).target).toBe(6048);
  // The same number with a new unit is a new target.
  expect(keepStoredTarget({target: 1.67, displayUnit: 'min'}, {stored, displayed}).target).toBe(100.2);
});

it('a distance set in kilometres can be edited in miles', () => {
  const stored = {target: 12_000, displayUnit: 'km'} as const;
  const displayed = toFormTarget(stored, 'imperial');
  expect(displayed).toEqual({target: 7.46, displayUnit: 'mi'});
  // Unchanged values bring back the stored unit too, so the goal stays in km. With a new target,
  // as below, the miles of the form are kept.
  expect(keepStoredTarget(displayed, {stored, displayed})).toEqual(stored);
  expect(keepStoredTarget({...displayed, target: 8}, {stored, displayed})).toEqual({
    target: 12_874.75,
    displayUnit: 'mi',
  });
});

it('getValidGoalUnits returns the units of each type', () => {
  // Without a type there's nothing to choose from, which matches the disabled unit field in
  // CreateCustomGoalForm.
  expect(getValidGoalUnits('metric')).toEqual([]);
  expect(getValidGoalUnits('metric', 'steps')).toEqual(['steps']);
  expect(getValidGoalUnits('metric', 'running')).toEqual(['km', 'min', 'h']);
  expect(getValidGoalUnits('imperial', 'cycling')).toEqual(['mi', 'min', 'h']);
});
