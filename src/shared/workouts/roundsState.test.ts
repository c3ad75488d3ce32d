/*
 * Exercises the slots that track progress through a workout: creating them for a set, marking them
 * as finished from saved performances, and looking up the values to suggest for the next round.
 * Slots are compared as short texts, where "10" means round 1, exercise 0, both counted from 0.
 * The later cases use hand-written records of a previous workout, because the lookup depends on
 * the type of the set.
 */
import type {ActivityType, DefaultDropsetBehaviour} from '@/api/schemaTypes.generated';

import {
  createEmptyRoundsState,
  findExerciseOverridePerformance,
  findExercisePlannedValue,
  makeRoundState,
  type RoundPerformance,
  transformExerciseSetList,
} from './roundsState';

/**
 * Plain numbers can stand for exercises here, as creating slots reads only the length of the list.
 */
const setOf = (type: ActivityType, rounds: number, exercises: number) => ({
  type,
  rounds,
  exercises: Array.from({length: exercises}, (_, index) => index),
});

const slotsOf = (rounds: ReturnType<typeof createEmptyRoundsState>) =>
  rounds?.map(({setIndex, exerciseIndex}) => `${setIndex}${exerciseIndex}`).join(' ');

// With drops after the last set only, earlier rounds have just the main exercise: 3 rounds of 3
// exercises give 1 + 1 + 3 = 5 slots instead of 9. The same setting has no effect on a superset.
it.each<[ActivityType, number, number, DefaultDropsetBehaviour | undefined, string]>([
  ['dropset', 3, 3, 'dropsetAfterLastSet', '00 10 20 21 22'],
  ['dropset', 3, 3, 'dropsetAfterEachSet', '00 01 02 10 11 12 20 21 22'],
  ['superset', 2, 3, 'dropsetAfterLastSet', '00 01 02 10 11 12'],
  ['straight', 3, 1, undefined, '00 10 20'],
])('a %s with %s rounds and %s exercises (%s) has the slots %s', (type, rounds, exercises, behaviour, slots) => {
  const workoutSessionSet = setOf(type, rounds, exercises);
  const empty = createEmptyRoundsState({workoutSessionSet, defaultDropsetBehaviour: behaviour});
  expect(slotsOf(empty)).toBe(slots);
  expect(empty?.some(({finished}) => finished)).toBe(false);
});

it('has no slots without a set', () => {
  expect(createEmptyRoundsState({workoutSessionSet: undefined})).toBeUndefined();
});

// A record with neither a superset position nor a drop index fits every slot of its round, so one
// record finishes both 10 and 11. A record for round 2 fits nothing, as the set has only rounds 0
// and 1, and is ignored without an error.
it.each<[string, Partial<RoundPerformance>[], string]>([
  ['a whole round', [{roundIndex: 1}], '10 11'],
  ['an exercise of a superset', [{roundIndex: 1, supersetChildIndex: 0}], '10'],
  [
    'two drops',
    [
      {roundIndex: 0, dropIndex: 1},
      {roundIndex: 1, dropIndex: 1},
    ],
    '01 11',
  ],
  ['a round that the plan no longer has', [{roundIndex: 2}], ''],
])('finds the finished slots of %s', (_name, indexes, expectedSlots) => {
  const items = indexes.map(index => ({
    roundPerformance: {
      exerciseId: 'squat',
      exerciseIndex: 0,
      roundIndex: 0,
      supersetChildIndex: null,
      dropIndex: null,
      ...index,
    },
  }));
  const empty = createEmptyRoundsState({workoutSessionSet: setOf('superset', 2, 2)}) ?? [];
  const done = makeRoundState(empty, items).filter(({finished}) => finished);
  expect(slotsOf(done)).toBe(expectedSlots);
  for (const slot of done) expect(slot.roundPerformance?.roundIndex).toBe(slot.setIndex);
  // Marking works on copies. The empty state has to stay unfinished so that it can be reused with
  // other performances.
  expect(empty.some(({finished}) => finished)).toBe(false);
});

// Drop sets match on exercise, round and drop; supersets ignore the drop, so drop 2 still finds
// weight 2. Straight sets look at the round alone, which is why the unknown exercise "c" gets the
// first record of round 1.
it.each<[ActivityType, string, number, number, number | undefined]>([
  ['dropset', 'b', 1, 1, 3],
  ['dropset', 'b', 1, 2, undefined],
  ['superset', 'b', 1, 2, 2],
  ['straight', 'c', 1, 0, 1],
  ['straight', 'a', 2, 0, undefined],
])('finds the previous values in a %s for exercise %s, round %s, drop %s', (type, exercise, round, drop, weight) => {
  const performances = [
    null,
    {uniqueExerciseId: 'a', roundIndex: 1, dropIndex: 0, weight: 1},
    {uniqueExerciseId: 'b', roundIndex: 1, dropIndex: 0, weight: 2},
    {uniqueExerciseId: 'b', roundIndex: 1, dropIndex: 1, weight: 3},
  ];
  expect(findExerciseOverridePerformance(performances, exercise, round, type, drop)?.weight).toBe(weight);
  expect(findExerciseOverridePerformance(null, exercise, round, type, drop)).toBeUndefined();
});

// Zero counts as no previous value, separately for reps and weight. Round 0 therefore takes the 10
// reps but keeps 40-50 as the weight, and round 1 keeps 8-12 reps but takes the weight of 45. A
// previous value replaces the whole range, so the planned upper limit disappears.
it('suggests the previous values, or the planned ones if there are none', () => {
  const exercise = {
    uniqueExerciseId: 'squat',
    restTime: 60_000,
    reps: {type: 'repetition', range: {lower: 8, upper: 12}},
    weight: {type: 'mass', range: {lower: 40, upper: 50}},
    latestDataPerformance: [
      {roundIndex: 0, repsDone: 10, weight: 0},
      {roundIndex: 1, repsDone: 0, weight: 45},
    ],
  } as const;
  const set = {type: 'straight', exercises: [exercise]} as const;
  expect(transformExerciseSetList(set)).toEqual([{...exercise, reps: {type: 'repetition', range: {lower: 10}}}]);
  expect(transformExerciseSetList(set, 1)).toEqual([{...exercise, weight: {type: 'mass', range: {lower: 45}}}]);
  // The 10 from round 0 must not replace a planned time of 45 seconds.
  const plank = {...exercise, reps: {type: 'second', range: {lower: 45}}} as const;
  expect(transformExerciseSetList({type: 'straight', exercises: [plank]})).toEqual([plank]);
  expect(transformExerciseSetList(null)).toBeUndefined();
  expect(findExercisePlannedValue(set, 0)).toBe(exercise);
});
