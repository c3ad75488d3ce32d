/*
 * Checks the slot functions of a workout player, mostly with tables of cases. `setOf` builds a
 * minimal set, `slotsOf` derives its slots from it and marks some as finished, and `nameOf`
 * shortens a slot's position to a two-digit string. The tables can therefore state input and
 * expected slots as plain strings such as '10'. The functions under test take the slots as
 * arguments and return results or new arrays, so no case depends on another.
 */
import type {ActivityType, DefaultDropsetBehaviour} from '@/api/schemaTypes.generated';
import {createEmptyRoundsState, type RoundState} from '@/shared/workouts';

import {getExercistSetCarouselTitle} from './carouselTitle';
import {
  changeSlot,
  createRoundPerformance,
  ensureDropsetStateIntegrity,
  findNextUnfinished,
  findPreviousPerformance,
  getFinished,
  getPreviousRoundWeight,
  getRestAfter,
  getSlotValues,
} from './slots';
import {withPreviousDrops, type WorkoutSessionSet} from './workoutSet';

interface Exercise {
  restTime?: number;
  weight?: {lower: number; upper?: number};
  previous?: object[];
}

/**
 * The cast goes through `unknown` because only the fields these tests need are filled in. Ids
 * follow the index ('slot 0', 'exercise 0'), and later expectations rely on that. An exercise
 * without `weight` gets a null range, one without `restTime` gets 0.
 */
const setOf = (type: ActivityType, rounds: number, exercises: Exercise[]) =>
  ({
    type,
    rounds,
    exercises: exercises.map(({restTime = 0, weight, previous = []}, index) => ({
      uniqueExerciseId: `slot ${index}`,
      exercise: {id: `exercise ${index}`},
      reps: {type: 'repetition', range: {lower: 8, upper: 12}},
      weight: {type: 'mass', range: weight ?? null},
      restTime,
      latestDataPerformance: previous,
    })),
  }) as unknown as WorkoutSessionSet;

/**
 * A name in `finishedSlots` that matches no slot is silently ignored, so the names must fit the
 * layout that the set type and the drop set behaviour produce.
 */
const slotsOf = (set: WorkoutSessionSet, behaviour: DefaultDropsetBehaviour, finishedSlots: string[] = []) =>
  createEmptyRoundsState({workoutSessionSet: set, defaultDropsetBehaviour: behaviour})!.map(slot => ({
    ...slot,
    finished: finishedSlots.includes(nameOf(slot)),
  }));
/**
 * Round first, then exercise or drop, both counted from zero: '10' is the first exercise of the
 * second round. Names stay unambiguous only while both indexes are below 10.
 */
const nameOf = ({setIndex, exerciseIndex}: RoundState) => `${setIndex}${exerciseIndex}`;

it.each([
  [0, '1/7'],
  [1, '2/7'],
  [2, '3-4/7'],
  [3, '5-7/7'],
])('shows the position of set %s as %s', (index, title) => {
  // The four sets hold 1 + 1 + 2 + 3 = 7 exercises. Two come before the set at index 2, so it
  // covers 3 to 4.
  const sets = [1, 1, 2, 3].map(length => ({exercises: Array.from({length})}));
  expect(getExercistSetCarouselTitle(index, sets)).toBe(title);
});

it.each([
  ['the next slot', ['00', '01'], '01', '10'],
  ['the next slot, even if an earlier one was skipped', ['00', '10'], '10', '11'],
  ['the skipped slot, after the last one', ['00', '10', '11'], '11', '01'],
  ['undefined, if all are completed', ['00', '01', '10', '11'], '11', undefined],
])('findNextUnfinished returns %s', (_name, finishedSlots, last, next) => {
  // Two rounds of two exercises give the slots 00, 01, 10 and 11. With 01 skipped and 10 just
  // completed, the search starts behind 10 and finds 11; after 11 nothing follows, so it falls
  // back to 01.
  const rounds = slotsOf(setOf('superset', 2, [{}, {}]), 'dropsetAfterLastSet', finishedSlots);
  const found = findNextUnfinished(
    rounds,
    rounds.find(slot => nameOf(slot) === last),
  );
  // The guard lets `undefined` through for the completed set, where `nameOf` would throw on
  // destructuring.
  expect(found && nameOf(found)).toBe(next);
});

const minute = {restTime: 60_000};
// Null has several causes here: every slot is finished, the rest is 0, or the round still has an
// open drop. With 'dropsetAfterLastSet' the first of two rounds has the single slot 00, so
// finishing it closes the round and the rest applies.
it.each<[string, ActivityType, Exercise[], DefaultDropsetBehaviour, string[], string, number | null]>([
  ['a round of a straight set', 'straight', [minute], 'dropsetAfterLastSet', ['00'], '00', 60_000],
  ['the last set', 'straight', [minute], 'dropsetAfterLastSet', ['00', '10'], '10', null],
  ['a set without a rest', 'straight', [{}], 'dropsetAfterLastSet', ['00'], '00', null],
  ['a drop that isn’t the last of its round', 'dropset', [minute, {}], 'dropsetAfterEachSet', ['00'], '00', null],
  ['the last drop of a round', 'dropset', [minute, {}], 'dropsetAfterEachSet', ['00', '01'], '01', 60_000],
  ['a round that has no drops', 'dropset', [minute, {}], 'dropsetAfterLastSet', ['00'], '00', 60_000],
  [
    'exercise A of a superset, if only A has a rest',
    'superset',
    [minute, {}],
    'dropsetAfterLastSet',
    ['00'],
    '00',
    60_000,
  ],
  [
    'exercise B of a superset, if only A has a rest',
    'superset',
    [minute, {}],
    'dropsetAfterLastSet',
    ['00', '01'],
    '01',
    null,
  ],
  ['exercise A of a circuit, if only B has a rest', 'circuit', [{}, minute], 'dropsetAfterLastSet', ['00'], '00', null],
  [
    'exercise B of a circuit, if only B has a rest',
    'circuit',
    [{}, minute],
    'dropsetAfterLastSet',
    ['00', '01'],
    '01',
    60_000,
  ],
])('returns the rest after %s', (_name, type, exercises, behaviour, finishedSlots, last, rest) => {
  // Two rounds keep later slots open when the first round is done; with a single round, completing
  // it would always return null.
  const set = setOf(type, 2, exercises);
  const rounds = slotsOf(set, behaviour, finishedSlots);
  expect(
    getRestAfter(
      set,
      rounds,
      rounds.find(slot => nameOf(slot) === last)!,
    ),
  ).toBe(rest);
});

it.each<[ActivityType, object]>([
  ['straight', {exerciseId: 'exercise 0', uniqueExerciseId: 'slot 0', supersetChildIndex: null, dropIndex: null}],
  ['dropset', {exerciseId: 'exercise 0', uniqueExerciseId: 'slot 0', supersetChildIndex: null, dropIndex: 1}],
  ['superset', {exerciseId: 'exercise 1', uniqueExerciseId: 'slot 1', supersetChildIndex: 1, dropIndex: null}],
  ['circuit', {exerciseId: 'exercise 1', uniqueExerciseId: 'slot 1', supersetChildIndex: 1, dropIndex: null}],
])('records the second exercise or drop of a %s set', (type, expected) => {
  const values = {repsDone: 8, weight: 20, repType: 'repetition'} as const;
  // The activity index 4 differs from the slot's `exerciseIndex` 1, so mixing them up would fail.
  // The record's `exerciseIndex` takes the 4, while the 1 ends up in `supersetChildIndex` or
  // `dropIndex`, or in neither for a straight set.
  const record = createRoundPerformance(setOf(type, 2, [{}, {}]), 4, {setIndex: 1, exerciseIndex: 1}, values);
  expect(record).toEqual({...values, ...expected, exerciseIndex: 4, roundIndex: 1});
});

it('keeps the values of an unchecked slot, but doesn’t count it as finished', () => {
  const set = setOf('straight', 2, [{}]);
  const position = {setIndex: 1, exerciseIndex: 0};
  const roundPerformance = createRoundPerformance(set, 0, position, {repsDone: 5, weight: 0, repType: 'repetition'});
  const finishedSlots = changeSlot(slotsOf(set, 'dropsetAfterLastSet'), position, {finished: true, roundPerformance});
  expect(getFinished(finishedSlots)).toEqual([roundPerformance]);
  // Leaving out `finished` must keep the slot checked while its values change.
  const edited = changeSlot(finishedSlots, position, {roundPerformance: {...roundPerformance, repsDone: 6}});
  expect(edited[1]).toMatchObject({finished: true, roundPerformance: {repsDone: 6}});
  // An explicit false has to win over the stored state, which works because `??` falls back only
  // on null and undefined.
  const uncheckedSlots = changeSlot(edited, position, {finished: false, roundPerformance});
  expect([getFinished(uncheckedSlots), uncheckedSlots[1]?.roundPerformance]).toEqual([[], roundPerformance]);
});

it.each<[DefaultDropsetBehaviour, DefaultDropsetBehaviour, string]>([
  ['dropsetAfterEachSet', 'dropsetAfterLastSet', '00 10 20 21 22'],
  ['dropsetAfterLastSet', 'dropsetAfterEachSet', '00 01 02 10 11 12 20 21 22'],
])('adapts slots stored with %s to %s', (before, now, slots) => {
  const set = setOf('dropset', 3, [{}, {}, {}]);
  // Slots 10 and 21 exist in both layouts, so their state must survive. The layouts have 5 and 9
  // slots, and this difference in length triggers the adaptation.
  const fitted = ensureDropsetStateIntegrity(slotsOf(set, before, ['10', '21']), set, now);
  expect(fitted.map(nameOf).join(' ')).toBe(slots);
  expect(fitted.filter(({finished}) => finished).map(nameOf)).toEqual(['10', '21']);
});

describe('getSlotValues', () => {
  const position = {setIndex: 1, exerciseIndex: 0};
  const done = (repsDone: number, weight: number) => ({
    ...position,
    roundPerformance: {exerciseId: '', exerciseIndex: 0, roundIndex: 1, repsDone, weight},
  });
  const planned = setOf('straight', 2, [{weight: {lower: 20, upper: 30}}]);
  // The earlier record has `roundIndex` 1 to match the round in `position`.
  const repeated = setOf('straight', 2, [{weight: {lower: 20}, previous: [{roundIndex: 1, repsDone: 9, weight: 25}]}]);
  const open = setOf('straight', 2, [{}]);

  // An entered weight of 0 counts only if some weight range is known: it replaces the 25 in
  // `repeated`, but leaves the range null in `open`.
  it.each<[string, Parameters<typeof getSlotValues>, object, object | null]>([
    ['returns the planned values', [planned, position], {lower: 8, upper: 12}, {lower: 20, upper: 30}],
    ['prefers the values of the last workout', [repeated, position], {lower: 9}, {lower: 25}],
    ['prefers entered values, even 0', [repeated, done(10, 0)], {lower: 10}, {lower: 0}],
    ['returns no weight for bodyweight exercises', [open, done(10, 0)], {lower: 10}, null],
    ['uses the previous round’s weight if no other is known', [open, position, 40], {lower: 8, upper: 12}, {lower: 40}],
    [
      'prefers the planned weight to the previous round’s',
      [planned, position, 40],
      {lower: 8, upper: 12},
      {lower: 20, upper: 30},
    ],
  ])('%s', (_name, input, reps, weight) => {
    const values = getSlotValues(...input);
    expect([values.reps.range, values.weight.range]).toEqual([reps, weight]);
  });

  it('getPreviousRoundWeight returns the last finished weight of the same exercise', () => {
    // The 50 belongs to the other exercise and comes later in the list, so a search from the end
    // that ignored `exerciseIndex` would return it instead of 30.
    const rounds = [
      {...done(8, 30), setIndex: 0, finished: true},
      {...done(8, 50), setIndex: 0, exerciseIndex: 1, finished: true},
      {...position, finished: false},
    ];
    expect(getPreviousRoundWeight(rounds, position)).toBe(30);
  });
});

it.each([
  ['this player', {1: []}, 30],
  ['the new player', {0: []}, 25],
])('finds the previous values of a drop recorded by %s', (_name, cleared: Record<number, object[]>, weight) => {
  const previous = [
    [
      {uniqueExerciseId: 'slot 0', roundIndex: 0, dropIndex: 0, weight: 60},
      {uniqueExerciseId: 'slot 0', roundIndex: 0, dropIndex: 1, weight: 30},
    ],
    [{uniqueExerciseId: 'slot 1', roundIndex: 0, dropIndex: 1, weight: 25}],
  ];
  // An empty list in `cleared` isn't nullish, so it replaces the records of that exercise, leaving
  // only one source for the drop's values.
  const set = setOf(
    'dropset',
    1,
    previous.map((records, index) => ({previous: cleared[index] ?? records})),
  );
  // `findPreviousPerformance` reads only the records of the exercise at index 1. In the first case
  // those are empty, so `withPreviousDrops` has to run first to make the 30 from the first
  // exercise available there.
  expect(findPreviousPerformance(withPreviousDrops(set), {setIndex: 0, exerciseIndex: 1})?.weight).toBe(weight);
});
