/*
 * Checks the rules that decide which values a slot suggests, what a toggle fills in, when a value
 * may spread to later rounds and which rest follows a round. The slots are slides built from
 * fixture sets, so the merging of set and exercise is exercised too. The functions are pure: each
 * gets the slot, the round and, where needed, the mode or the later round's state.
 */
import {
  canCopyFromEarlierRound,
  canTogglePrefill,
  getInitialPrefillMode,
  getRestTimeAfterRound,
  getSuggestedValues,
  getToggledValues,
} from './setValues';
import {getTrainingExercisesListFromSets, type TrainingSetExercise} from './slides';
import {
  createTestExercise,
  createTestReps,
  createTestSet,
  createTestWeight,
  previousSet,
  withHistory,
} from './testFixtures';

const slideOf = (fields: Partial<TrainingSetExercise>) =>
  getTrainingExercisesListFromSets([createTestSet('straight', 3, createTestExercise('squat', fields))])[0]!;

// The first suggestion for a slot with 8 to 12 reps at 40 to 50 kg, and the values after a toggle.
it.each<[string, Partial<TrainingSetExercise>, object]>([
  [
    'the planned values if there are no previous ones',
    {},
    {mode: 'coach', reps: {lower: 8, upper: 12}, weight: {lower: 40, upper: 50}, canToggle: false},
  ],
  [
    'the previous values',
    withHistory(10, 50),
    {mode: 'client', reps: {lower: 10}, weight: {lower: 50}, canToggle: true, toggled: {repsDone: 8, weight: 40}},
  ],
  [
    'a previous weight of 0, but not 0 previous reps',
    withHistory(0, 0),
    {mode: 'client', reps: {lower: 8, upper: 12}, weight: {lower: 0}, canToggle: true},
  ],
  [
    'the planned time first, even if there is a previous one',
    {reps: createTestReps({lower: 30}, 'second'), weight: createTestWeight(null), ...withHistory(45, null)},
    {mode: 'coach', reps: {lower: 30}, weight: undefined, canToggle: true, toggled: {repsDone: 45, weight: undefined}},
  ],
  [
    'no weight if a percentage is planned',
    {weight: createTestWeight({lower: 70, upper: 80}, 'rm')},
    {mode: 'coach', reps: {lower: 8, upper: 12}, weight: undefined, canToggle: false},
  ],
  [
    'the previous weight if a percentage is planned',
    {weight: createTestWeight({lower: 70, upper: 80}, 'rm'), ...withHistory(10, 60)},
    {
      mode: 'client',
      reps: {lower: 10},
      weight: {lower: 60},
      canToggle: true,
      toggled: {repsDone: 8, weight: undefined},
    },
  ],
  [
    'only the previous values if nothing is planned',
    {reps: createTestReps(null, 'max'), weight: createTestWeight(null), ...withHistory(10, 60)},
    {mode: 'client', reps: {lower: 10}, weight: {lower: 60}, canToggle: false},
  ],
])('suggests %s', (_, fields, expected) => {
  const slide = slideOf(fields);
  // Previous values give client mode unless the reps are a time. A planned 30 seconds therefore
  // starts in coach mode despite the previous 45.
  const mode = getInitialPrefillMode(slide, 0);
  // Each field falls back by itself. With a history of 0 reps and weight 0, the reps are the
  // planned 8 to 12, while the weight is 0.
  const {repsRange, weightRange} = getSuggestedValues(slide, 0, mode);
  // Asks for the mode that isn't active, as a tap would. From client mode with 8 to 12 reps at 40
  // to 50 kg planned, the fields get the lower bounds, 8 and 40.
  const toggled = getToggledValues(slide, 0, mode === 'coach' ? 'client' : 'coach');
  const canToggle = canTogglePrefill(slide, 0, mode);
  // A case that leaves out `toggled` doesn't check it.
  expect({mode, reps: repsRange, weight: weightRange, canToggle, toggled}).toMatchObject(expected);
});

it('suggests the previous values of each drop', () => {
  const latestDataPerformance = [
    previousSet({uniqueExerciseId: 'press', dropIndex: 0, weight: 60}),
    previousSet({uniqueExerciseId: 'drop', dropIndex: 1, weight: 40}),
  ];
  const [slide] = getTrainingExercisesListFromSets([
    createTestSet('dropset', 1, createTestExercise('press', {latestDataPerformance})),
  ]);
  // The slide has no `dropIndex`, which counts as 0, the main exercise.
  expect(getSuggestedValues(slide!, 0, 'client').weightRange).toEqual({lower: 60});
  // The history stays the same array, so only the changed id and drop index can lead to the 40.
  const drop = {...slide!, uniqueExerciseId: 'drop', dropIndex: 1};
  expect(getSuggestedValues(drop, 0, 'client').weightRange).toEqual({lower: 40});
});

it('copies a value only to unchanged rounds without a planned or previous value', () => {
  const untouched = {isCompleted: false, wasChangedManually: false};
  // No planned ranges, so only history or the later round's state can prevent a copy.
  const open = {reps: createTestReps(null), weight: createTestWeight(null)};
  expect(canCopyFromEarlierRound(slideOf(open), 'repsDone', 0, untouched)).toBe(true);
  // Here 0 previous reps do count as a value, unlike in `getSuggestedValues`.
  expect(canCopyFromEarlierRound(slideOf({...open, ...withHistory(0, null)}), 'repsDone', 0, untouched)).toBe(false);
  // The same history has no weight, and each field is judged by its own.
  expect(canCopyFromEarlierRound(slideOf({...open, ...withHistory(0, null)}), 'weight', 0, untouched)).toBe(true);
  // The fixture's reps are planned by default, which blocks them even though the weight is open.
  expect(canCopyFromEarlierRound(slideOf({weight: createTestWeight(null)}), 'repsDone', 0, untouched)).toBe(false);
  expect(canCopyFromEarlierRound(slideOf(open), 'repsDone', 0, {...untouched, isCompleted: true})).toBe(false);
  expect(canCopyFromEarlierRound(slideOf(open), 'repsDone', 0, {...untouched, wasChangedManually: true})).toBe(false);
});

it('uses the rest after the set only after the last round of its last exercise', () => {
  const exercise = (id: string) => createTestExercise(id, {restTime: 30_000});
  const superset = {...createTestSet('superset', 2, exercise('A'), exercise('B')), restTime: 90_000};
  // The slides come as A and B of round 0, then A and B of round 1. Only the last has both the
  // final round and the final exercise, so it alone gets 90 seconds.
  const rests = getTrainingExercisesListFromSets([superset]).map(slide =>
    getRestTimeAfterRound(slide, slide.roundIndex!),
  );
  expect(rests).toEqual([30_000, 30_000, 30_000, 90_000]);
  // The set's rest of 0 becomes undefined after the last round; the exercise's 30 seconds don't
  // step in for it.
  const [withoutRest] = getTrainingExercisesListFromSets([
    {...superset, type: 'straight', exercises: [exercise('A')], restTime: 0},
  ]);
  expect(getRestTimeAfterRound(withoutRest!, 1)).toBeUndefined();
});
