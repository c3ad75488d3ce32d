import type {TrackingGoalDisplayUnitType} from '@/api/schemaTypes.generated';

import {
  convertGoalInputToSI,
  convertGoalTargetToDisplayUnit,
  getValidGoalUnits,
  keepStoredTarget,
  readStoredTarget,
} from './goalUnits';

it.each<[target: number, displayUnit: TrackingGoalDisplayUnitType, stored: number]>([
  [10, 'km', 10_000],
  [8, 'mi', 12_874.75],
  [100, 'mi', 160_934.39],
  [1.5, 'h', 5400],
  [150, 'min', 9000],
  [12.345, 'steps', 12.345],
])('%d %s are stored as %d, and read the same again', (target, displayUnit, stored) => {
  expect(convertGoalInputToSI({target, displayUnit})).toEqual({target: stored, displayUnit});
  expect(convertGoalTargetToDisplayUnit({target: stored, displayUnit})).toBe(target);
});

it('a target that nobody has changed stays as it is', () => {
  const stored = {target: 6000, displayUnit: 'h'} as const;
  const shown = readStoredTarget(stored, 'metric');
  expect(shown).toEqual({target: 1.67, displayUnit: 'h'});
  expect(keepStoredTarget({target: 1.67, displayUnit: 'h'}, {stored, shown}).target).toBe(6000);
  expect(keepStoredTarget({target: 1.68, displayUnit: 'h'}, {stored, shown}).target).toBe(6048);
  // The number is kept, in its new unit.
  expect(keepStoredTarget({target: 1.67, displayUnit: 'min'}, {stored, shown}).target).toBe(100.2);
});

it('a distance that was set in kilometres is changed in miles', () => {
  const stored = {target: 12_000, displayUnit: 'km'} as const;
  const shown = readStoredTarget(stored, 'imperial');
  expect(shown).toEqual({target: 7.46, displayUnit: 'mi'});
  expect(keepStoredTarget(shown, {stored, shown})).toEqual(stored);
  expect(keepStoredTarget({...shown, target: 8}, {stored, shown})).toEqual({target: 12_874.75, displayUnit: 'mi'});
});

it('offers the units that fit a type', () => {
  expect(getValidGoalUnits('metric')).toEqual([]);
  expect(getValidGoalUnits('metric', 'steps')).toEqual(['steps']);
  expect(getValidGoalUnits('metric', 'running')).toEqual(['km', 'min', 'h']);
  expect(getValidGoalUnits('imperial', 'cycling')).toEqual(['mi', 'min', 'h']);
});
