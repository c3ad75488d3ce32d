/*
 * Checks how the slots of a set become rows: their labels, their dividers and which of them ends
 * the set. Sets go through the real slide and slot functions first, so the expectations also cover
 * the order and the rests that those produce. Rows are compared as short strings, which makes a
 * whole table readable at once.
 */
import {ActivityType, DefaultDropsetBehaviour} from '@/api/schemaTypes.generated';

import {getDropSetRounds, getSlots, getTrainingExercisesListFromSets, type TrainingSet} from '../model/slides';
import {createTestExercise, createTestReps, createTestSet, createTestWeight} from '../model/testFixtures';
import {getDropRows, getRoundTables, getStraightRows, type SlotRow, sortExercises} from './slotRows';

const {Straight, Dropset, Superset, Circuit} = ActivityType;
const {DropsetAfterEachSet, DropsetAfterLastSet} = DefaultDropsetBehaviour;

/**
 * Flattens all slides of the set into one list of slots. The behaviour matters just for drop sets,
 * where it decides which rounds have drops.
 */
const slotsOf = (set: TrainingSet, behaviour: DefaultDropsetBehaviour = DropsetAfterLastSet) =>
  getTrainingExercisesListFromSets([set]).flatMap(slide => getSlots(slide, one => getDropSetRounds(one, behaviour)));

/** "1 | 2 !" means that there is a divider after the first row, and that the second one ends the set. */
const formatRows = (rows: SlotRow[]) =>
  rows
    .map(({char, showDivider, isLastExercise}) => char + (showDivider ? ' |' : '') + (isLastExercise ? ' !' : ''))
    .join(' ');

it('creates one row per round of a straight set', () => {
  // Three rounds give three rows. The last one has no divider and ends the set.
  expect(formatRows(getStraightRows(slotsOf(createTestSet(Straight, 3, 'A'))))).toBe('1 | 2 | 3 !');
});

describe('a drop set', () => {
  const press = createTestExercise('A', {restTime: 60_000});
  const drop = createTestExercise('B', {
    reps: createTestReps({lower: 12}),
    weight: createTestWeight({lower: 90}),
    restTime: 5000,
  });
  // The third exercise makes two drops per round. The set's rest of 90,000 ms differs from the
  // exercises' rests, so a mix-up would be noticed.
  const getRows = (rounds: number, behaviour: DefaultDropsetBehaviour) =>
    getDropRows(slotsOf({...createTestSet(Dropset, rounds, press, drop, 'C'), restTime: 90_000}, behaviour));

  // With several rounds, dividers separate the rounds; with a single one, they separate the rows.
  // No row has "!", because the main exercise has a rest, which then also applies after the last
  // drop.
  it.each([
    [3, DropsetAfterEachSet, 'S 1 2 | S 1 2 | S 1 2'],
    [3, DropsetAfterLastSet, 'S | S | S 1 2'],
    [1, DropsetAfterLastSet, 'S | 1 | 2'],
  ])('with %d rounds and %s has the rows %s', (rounds, behaviour, expected) => {
    expect(formatRows(getRows(rounds, behaviour))).toBe(expected);
  });

  it('has a plan for each drop, and the main exercise’s rest only after the last one', () => {
    const slots = getRows(1, DropsetAfterLastSet).map(({slot}) => slot);
    expect(slots[1]).toMatchObject({uniqueExerciseId: 'B', reps: drop.reps, weight: drop.weight});
    // The drop's own rest of 5000 ms must not appear anywhere.
    expect(slots.map(({restTime}) => restTime)).toEqual([null, null, 60_000]);
  });
});

it.each([Superset, Circuit])('creates one table per round of a %s, with the exercises in order', type => {
  // The exercises are passed in the wrong order, so the test fails if sortWeight is ignored.
  const set = sortExercises(
    createTestSet(type, 2, createTestExercise('second', {sortWeight: 1}), createTestExercise('first', {sortWeight: 0})),
  );
  const tables = getRoundTables(slotsOf(set));
  // Both rounds start again at A, but just the last row of the second one ends the set.
  expect(tables.map(formatRows)).toEqual(['A | B', 'A | B !']);
  expect(tables[1]!.map(({slot: {uniqueExerciseId, roundIndex}}) => [uniqueExerciseId, roundIndex])).toEqual([
    ['first', 1],
    ['second', 1],
  ]);
});
