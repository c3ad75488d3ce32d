import type {ActivityType, DefaultDropsetBehaviour} from '@/api/schemaTypes.generated';
import {createEmptyRoundsState, type RoundState} from '@/shared/workouts';

import {getExercistSetCarouselTitle} from './carouselTitle';
import {
  changeSlot,
  createRoundPerformance,
  ensureDropsetStateIntegrity,
  findNextOpen,
  findPrevious,
  getFinished,
  getRestAfter,
  getSlotValues,
  getWeightBefore,
} from './slots';
import {withPreviousDrops, type WorkoutSessionSet} from './workoutSet';

interface Exercise {
  restTime?: number;
  weight?: {lower: number; upper?: number};
  previous?: object[];
}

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

const slotsOf = (set: WorkoutSessionSet, behaviour: DefaultDropsetBehaviour, ticked: string[] = []) =>
  createEmptyRoundsState({workoutSessionSet: set, defaultDropsetBehaviour: behaviour})!.map(slot => ({
    ...slot,
    finished: ticked.includes(nameOf(slot)),
  }));
const nameOf = ({setIndex, exerciseIndex}: RoundState) => `${setIndex}${exerciseIndex}`;

it.each([
  [0, '1/7'],
  [1, '2/7'],
  [2, '3-4/7'],
  [3, '5-7/7'],
])('the title of set %s counts its exercises', (index, title) => {
  const sets = [1, 1, 2, 3].map(length => ({exercises: Array.from({length})}));
  expect(getExercistSetCarouselTitle(index, sets)).toBe(title);
});

it.each([
  ['the one after it', ['00', '01'], '01', '10'],
  ['the next one also where another was left out', ['00', '10'], '10', '11'],
  ['what was left out, at the end', ['00', '10', '11'], '11', '01'],
  ['nothing, when all is done', ['00', '01', '10', '11'], '11', undefined],
])('after a tick comes %s', (_name, ticked, last, next) => {
  const rounds = slotsOf(setOf('superset', 2, [{}, {}]), 'dropsetAfterLastSet', ticked);
  const found = findNextOpen(
    rounds,
    rounds.find(slot => nameOf(slot) === last),
  );
  expect(found && nameOf(found)).toBe(next);
});

const minute = {restTime: 60_000};
it.each<[string, ActivityType, Exercise[], DefaultDropsetBehaviour, string[], string, number | null]>([
  ['a round of a straight set', 'straight', [minute], 'dropsetAfterLastSet', ['00'], '00', 60_000],
  ['the last tick', 'straight', [minute], 'dropsetAfterLastSet', ['00', '10'], '10', null],
  ['a set without a rest', 'straight', [{}], 'dropsetAfterLastSet', ['00'], '00', null],
  ['a drop that leaves the round open', 'dropset', [minute, {}], 'dropsetAfterEachSet', ['00'], '00', null],
  ['the last drop of a round', 'dropset', [minute, {}], 'dropsetAfterEachSet', ['00', '01'], '01', 60_000],
  ['a round that has no drops', 'dropset', [minute, {}], 'dropsetAfterLastSet', ['00'], '00', 60_000],
  ['A, where only A rests', 'superset', [minute, {}], 'dropsetAfterLastSet', ['00'], '00', 60_000],
  ['B, where only A rests', 'superset', [minute, {}], 'dropsetAfterLastSet', ['00', '01'], '01', null],
  ['A of a circuit, where only B rests', 'circuit', [{}, minute], 'dropsetAfterLastSet', ['00'], '00', null],
  ['B of a circuit, where only B rests', 'circuit', [{}, minute], 'dropsetAfterLastSet', ['00', '01'], '01', 60_000],
])('after %s', (_name, type, exercises, behaviour, ticked, last, rest) => {
  const set = setOf(type, 2, exercises);
  const rounds = slotsOf(set, behaviour, ticked);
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
])('records the second slot of a %s', (type, expected) => {
  const values = {repsDone: 8, weight: 20, repType: 'repetition'} as const;
  const record = createRoundPerformance(setOf(type, 2, [{}, {}]), 4, {setIndex: 1, exerciseIndex: 1}, values);
  expect(record).toEqual({...values, ...expected, exerciseIndex: 4, roundIndex: 1});
});

it('keeps the values of a slot that is unticked, and doesn’t report it', () => {
  const set = setOf('straight', 2, [{}]);
  const place = {setIndex: 1, exerciseIndex: 0};
  const roundPerformance = createRoundPerformance(set, 0, place, {repsDone: 5, weight: 0, repType: 'repetition'});
  const ticked = changeSlot(slotsOf(set, 'dropsetAfterLastSet'), place, {finished: true, roundPerformance});
  expect(getFinished(ticked)).toEqual([roundPerformance]);
  const edited = changeSlot(ticked, place, {roundPerformance: {...roundPerformance, repsDone: 6}});
  expect(edited[1]).toMatchObject({finished: true, roundPerformance: {repsDone: 6}});
  const unticked = changeSlot(edited, place, {finished: false, roundPerformance});
  expect([getFinished(unticked), unticked[1]?.roundPerformance]).toEqual([[], roundPerformance]);
});

it.each<[DefaultDropsetBehaviour, DefaultDropsetBehaviour, string]>([
  ['dropsetAfterEachSet', 'dropsetAfterLastSet', '00 10 20 21 22'],
  ['dropsetAfterLastSet', 'dropsetAfterEachSet', '00 01 02 10 11 12 20 21 22'],
])('slots kept under %s fit %s', (before, now, slots) => {
  const set = setOf('dropset', 3, [{}, {}, {}]);
  const fitted = ensureDropsetStateIntegrity(slotsOf(set, before, ['10', '21']), set, now);
  expect(fitted.map(nameOf).join(' ')).toBe(slots);
  expect(fitted.filter(({finished}) => finished).map(nameOf)).toEqual(['10', '21']);
});

describe('a slot shows', () => {
  const place = {setIndex: 1, exerciseIndex: 0};
  const done = (repsDone: number, weight: number) => ({
    ...place,
    roundPerformance: {exerciseId: '', exerciseIndex: 0, roundIndex: 1, repsDone, weight},
  });
  const planned = setOf('straight', 2, [{weight: {lower: 20, upper: 30}}]);
  const repeated = setOf('straight', 2, [{weight: {lower: 20}, previous: [{roundIndex: 1, repsDone: 9, weight: 25}]}]);
  const open = setOf('straight', 2, [{}]);

  it.each<[string, Parameters<typeof getSlotValues>, object, object | null]>([
    ['the plan', [planned, place], {lower: 8, upper: 12}, {lower: 20, upper: 30}],
    ['the last time’s values before the plan', [repeated, place], {lower: 9}, {lower: 25}],
    ['what was entered before all, also a 0', [repeated, done(10, 0)], {lower: 10}, {lower: 0}],
    ['no weight where none is asked for', [open, done(10, 0)], {lower: 10}, null],
    ['the weight of the round before where nobody knows one', [open, place, 40], {lower: 8, upper: 12}, {lower: 40}],
    ['the planned weight all the same', [planned, place, 40], {lower: 8, upper: 12}, {lower: 20, upper: 30}],
  ])('%s', (_name, input, reps, weight) => {
    const shown = getSlotValues(...input);
    expect([shown.reps.range, shown.weight.range]).toEqual([reps, weight]);
  });

  it('the weight that was ticked last in the same place', () => {
    const rounds = [
      {...done(8, 30), setIndex: 0, finished: true},
      {...done(8, 50), setIndex: 0, exerciseIndex: 1, finished: true},
      {...place, finished: false},
    ];
    expect(getWeightBefore(rounds, place)).toBe(30);
  });
});

it.each([
  ['this player', {1: []}, 30],
  ['the newer one', {0: []}, 25],
])('finds the last time’s drop as %s has written it', (_name, cleared: Record<number, object[]>, weight) => {
  const previous = [
    [
      {uniqueExerciseId: 'slot 0', roundIndex: 0, dropIndex: 0, weight: 60},
      {uniqueExerciseId: 'slot 0', roundIndex: 0, dropIndex: 1, weight: 30},
    ],
    [{uniqueExerciseId: 'slot 1', roundIndex: 0, dropIndex: 1, weight: 25}],
  ];
  const set = setOf(
    'dropset',
    1,
    previous.map((records, index) => ({previous: cleared[index] ?? records})),
  );
  expect(findPrevious(withPreviousDrops(set), {setIndex: 0, exerciseIndex: 1})?.weight).toBe(weight);
});
