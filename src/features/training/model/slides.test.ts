/*
 * Checks how sets become slides, how slides expand into rounds and drops, and how many sets are
 * counted. Slides are written as short strings, so one comparison covers order, position and
 * number at once. The drop set test also ties the list to the count, which are computed separately
 * and have to agree.
 */
import type {ActivityType, DefaultDropsetBehaviour} from '@/api/schemaTypes.generated';

import {
  getCircuitExercisesFromSet,
  getDropSetRounds,
  getSetAmount,
  getTrainingExercisesListFromSets,
  type TrainingSlide,
} from './slides';
import {createTestExercise, createTestSet} from './testFixtures';

/**
 * `join` writes an undefined `roundIndex` as nothing, which leaves two spaces: "0 squat  0" is a
 * slide that contains all its rounds.
 */
const describeSlide = ({uniqueExerciseId, setIndex, roundIndex, exerciseIndex}: TrainingSlide) =>
  [setIndex, uniqueExerciseId, roundIndex, exerciseIndex].join(' ');

it('creates one slide per set, and for supersets one per exercise and round', () => {
  // Three sets give no slide: the one without exercises, the superset with 0 rounds and the
  // unknown type. Their indexes 1, 3 and 6 are skipped, not reused.
  const slides = getTrainingExercisesListFromSets([
    createTestSet('straight', 3, 'squat'),
    createTestSet('straight', 3),
    createTestSet('superset', 2, 'A', 'B'),
    createTestSet('superset', 0, 'C'),
    createTestSet('dropset', 2, 'press', 'lighter press'),
    createTestSet('circuit', 2, 'run', 'jump'),
    createTestSet('yoga' as ActivityType, 1, 'tree'),
    createTestSet('video', 1, 'dance'),
  ]);
  // Sets without exercises still count in `setIndex`, as on the server.
  expect(slides.map(describeSlide)).toEqual([
    '0 squat  0',
    '2 A 0 0',
    '2 B 0 1',
    '2 A 1 0',
    '2 B 1 1',
    '4 press  0',
    '5 run  0',
    '7 dance  0',
  ]);
});

it('merges the exercise with its set, and keeps the note and rest of the set', () => {
  const exercise = createTestExercise('squat', {restTime: 60_000, note: 'Deep'});
  const set = {...createTestSet('straight', 3, exercise), restTime: 90_000};
  const getSlide = (note: string | null) => getTrainingExercisesListFromSets([{...set, note}])[0];
  // Both rests survive the merge because the set's is stored under another name. Without a set
  // note, `note` falls back to the exercise's.
  expect(getSlide(null)).toMatchObject({restTime: 60_000, restTimeAfterFormat: 90_000, note: 'Deep', rounds: 3});
  expect(getSlide(null)?.setNote).toBeUndefined();
  // The set's note wins over "Deep", but `id` is the exercise's, which is spread after the set.
  expect(getSlide('Warm up first')).toMatchObject({note: 'Warm up first', setNote: 'Warm up first', id: 'squat'});
});

it('lists the exercises of a circuit round by round', () => {
  // The circuit is a single slide, which still holds both exercises for the expansion below.
  const [circuit] = getTrainingExercisesListFromSets([createTestSet('circuit', 2, 'run', 'jump')]);
  expect(getCircuitExercisesFromSet(circuit!).map(describeSlide)).toEqual([
    '0 run 0 0',
    '0 jump 0 1',
    '0 run 1 0',
    '0 jump 1 1',
  ]);
});

it.each<[DefaultDropsetBehaviour | null, string]>([
  ['dropsetAfterEachSet', '0.0 0.1 0.2+rest 1.0 1.1 1.2+rest 2.0 2.1 2.2+rest'],
  ['dropsetAfterLastSet', '0.0+rest 1.0+rest 2.0 2.1 2.2+rest'],
  [null, '0.0+rest 1.0+rest 2.0 2.1 2.2+rest'],
])('adds drops as the coach has chosen: %s', (behaviour, expected) => {
  // With three rounds and two drops, drops after each set give 3 * 3 = 9 slots. Drops after the
  // last set give 3 + 2 = 5, and so does a missing choice.
  const set = createTestSet('dropset', 3, 'main', 'first drop', 'second drop');
  const slots = getDropSetRounds({...set, restTime: 60_000}, behaviour);
  // Only a round's last slot is marked. In a round without drops, that is the main exercise.
  const written = slots.map(
    ({roundIndex, dropIndex, restTime}) => `${roundIndex}.${dropIndex}${restTime ? '+rest' : ''}`,
  );
  expect(written.join(' ')).toBe(expected);
  expect(slots.at(-1)).toMatchObject({uniqueExerciseId: 'second drop', drop: set.exercises[2]});
  // The count is arithmetic and never builds the slots, so a change to one has to be matched in
  // the other.
  expect(getSetAmount(set, behaviour)).toBe(slots.length);
});

it.each([
  ['between rounds', 60_000, [60_000, 60_000]],
  ['only after the set', 0, [null, 90_000]],
])('uses the planned rests of a drop set: %s', (_, restTime, expected) => {
  const set = {...createTestSet('dropset', 2, 'main', 'drop'), restTime, restTimeAfterFormat: 90_000};
  const slots = getDropSetRounds(set, 'dropsetAfterEachSet');
  // With one drop, index 1 is the end of each round. A rest of 60 seconds also takes precedence
  // after the last round; with 0, the first round gets null and the last the 90 seconds after the
  // set.
  expect(slots.filter(({dropIndex}) => dropIndex === 1).map(slot => slot.restTime)).toEqual(expected);
});

it.each<[string, ReturnType<typeof createTestSet>, number]>([
  ['a straight set', createTestSet('straight', 3, 'A'), 3],
  ['a superset', createTestSet('superset', 3, 'A', 'B'), 6],
  ['a circuit', createTestSet('circuit', 2, 'A', 'B', 'C'), 6],
  ['a video with several rounds', createTestSet('video', 3, 'A'), 1],
  ['a set without exercises', createTestSet('straight', 3), 0],
  ['an unknown type', createTestSet('yoga' as ActivityType, 3, 'A'), 0],
])('counts the sets of %s', (_, set, amount) => {
  // None of these is a drop set, so the behaviour has no effect on the amounts.
  expect(getSetAmount(set, 'dropsetAfterLastSet')).toBe(amount);
});
