/*
 * Checks the pure helpers for planned sets: counting, ordering drops, choosing the unit of a "max"
 * set and matching older circuit records to exercises. The two factories fill in only the fields
 * that the helpers need and cast the rest.
 */
import {ActivityType, RepType, WeightType} from '@/api/schemaTypes.generated';

import {assignLegacySets, countSets, getDrops, getMaxType, type SessionSet} from './sessionSets';

const exercise = (sortWeight: number, type: RepType = RepType.Repetition) =>
  ({
    id: String(sortWeight),
    sortWeight,
    reps: {type},
    weight: {type: WeightType.Mass},
  }) as SessionSet['exercises'][number];
/**
 * Sort weights start at 0 here, so the first exercise has weight 0.
 */
const createSet = (type: ActivityType, rounds: number, exercises: number) =>
  ({type, rounds, exercises: Array.from({length: exercises}, (_, index) => exercise(index))}) as SessionSet;

it('counts each drop once, and other exercises once per round', () => {
  const sets = [
    createSet(ActivityType.Straight, 3, 1),
    createSet(ActivityType.Superset, 4, 2),
    createSet(ActivityType.Dropset, 3, 3),
  ];
  // 3 × 1 for the straight set, 4 × 2 for the superset and 3 for the drop set, whose rounds are
  // ignored.
  expect(countSets(sets)).toBe(14);
  // A straight set without exercises counts as if it had one, so 1 × 2, while an empty drop set
  // adds 0.
  expect(countSets([createSet(ActivityType.Straight, 2, 0), createSet(ActivityType.Dropset, 2, 0)])).toBe(2);
});

it('returns the main exercise of a drop set only once, even if sort weights start at 1', () => {
  expect(getDrops([exercise(1), exercise(2), exercise(3)]).map(({sortWeight}) => sortWeight)).toEqual([1, 2, 3]);
});

it.each([
  [RepType.Max, RepType.Repetition],
  [RepType.Second, RepType.Second],
])('displays a planned "%s" as "%s"', (planned, displayed) => {
  expect(getMaxType(exercise(0, planned))).toBe(displayed);
});

it('assigns older circuit records to their exercises in order', () => {
  const sets = [createSet(ActivityType.Straight, 1, 1), createSet(ActivityType.Circuit, 2, 2)];
  const recorded = [
    {exerciseIndex: 0, roundIndex: 0},
    {exerciseIndex: 1, roundIndex: 0},
    {exerciseIndex: 1, roundIndex: 0},
    {exerciseIndex: 1, roundIndex: 1},
  ];
  const places = assignLegacySets(recorded, sets).map(({supersetChildIndex}) => supersetChildIndex);
  // The second record of round 0 gets the next exercise, and round 1 starts again at 0. The
  // straight set has no place to assign.
  expect(places).toEqual([undefined, 0, 1, 0]);
});
