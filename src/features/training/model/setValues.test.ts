import {doneBefore, plannedReps, plannedWeight, planExercise, planSet, previousSet} from './planForTests';
import {
  canTogglePrefill,
  getInitialPrefillMode,
  getProposal,
  getRestTimeAfterRound,
  getToggledValues,
  takesCarriedValue,
} from './setValues';
import {getTrainingExercisesListFromSets, type TrainingSetExercise} from './slides';

const slideOf = (fields: Partial<TrainingSetExercise>) =>
  getTrainingExercisesListFromSets([planSet('straight', 3, planExercise('squat', fields))])[0]!;

// What a slot of 8 to 12 reps at 40 to 50 kg proposes first, and what the toggle puts into its fields.
it.each<[string, Partial<TrainingSetExercise>, object]>([
  [
    'the plan without a history',
    {},
    {mode: 'coach', reps: {lower: 8, upper: 12}, weight: {lower: 40, upper: 50}, canToggle: false},
  ],
  [
    'the last time',
    doneBefore(10, 50),
    {mode: 'client', reps: {lower: 10}, weight: {lower: 50}, canToggle: true, toggled: {repsDone: 8, weight: 40}},
  ],
  [
    'a previous weight of nothing, but not previous reps of nothing',
    doneBefore(0, 0),
    {mode: 'client', reps: {lower: 8, upper: 12}, weight: {lower: 0}, canToggle: true},
  ],
  [
    'the planned time, with the last one on offer',
    {reps: plannedReps({lower: 30}, 'second'), weight: plannedWeight(null), ...doneBefore(45, null)},
    {mode: 'coach', reps: {lower: 30}, weight: undefined, canToggle: true, toggled: {repsDone: 45, weight: undefined}},
  ],
  [
    'no weight for a percentage',
    {weight: plannedWeight({lower: 70, upper: 80}, 'rm')},
    {mode: 'coach', reps: {lower: 8, upper: 12}, weight: undefined, canToggle: false},
  ],
  [
    'the weight of the last time for a percentage',
    {weight: plannedWeight({lower: 70, upper: 80}, 'rm'), ...doneBefore(10, 60)},
    {
      mode: 'client',
      reps: {lower: 10},
      weight: {lower: 60},
      canToggle: true,
      toggled: {repsDone: 8, weight: undefined},
    },
  ],
  [
    'the last time alone where nothing is planned',
    {reps: plannedReps(null, 'max'), weight: plannedWeight(null), ...doneBefore(10, 60)},
    {mode: 'client', reps: {lower: 10}, weight: {lower: 60}, canToggle: false},
  ],
])('proposes %s', (_, fields, expected) => {
  const slide = slideOf(fields);
  const mode = getInitialPrefillMode(slide, 0);
  const {repsRange, weightRange} = getProposal(slide, 0, mode);
  const toggled = getToggledValues(slide, 0, mode === 'coach' ? 'client' : 'coach');
  const canToggle = canTogglePrefill(slide, 0, mode);
  expect({mode, reps: repsRange, weight: weightRange, canToggle, toggled}).toMatchObject(expected);
});

it('knows each drop by its own history', () => {
  const latestDataPerformance = [
    previousSet({uniqueExerciseId: 'press', dropIndex: 0, weight: 60}),
    previousSet({uniqueExerciseId: 'drop', dropIndex: 1, weight: 40}),
  ];
  const [slide] = getTrainingExercisesListFromSets([
    planSet('dropset', 1, planExercise('press', {latestDataPerformance})),
  ]);
  expect(getProposal(slide!, 0, 'client').weightRange).toEqual({lower: 60});
  const drop = {...slide!, uniqueExerciseId: 'drop', dropIndex: 1};
  expect(getProposal(drop, 0, 'client').weightRange).toEqual({lower: 40});
});

it('carries a value only where nobody has a better one', () => {
  const untouched = {isCompleted: false, wasChangedManually: false};
  const open = {reps: plannedReps(null), weight: plannedWeight(null)};
  expect(takesCarriedValue(slideOf(open), 'repsDone', 0, untouched)).toBe(true);
  expect(takesCarriedValue(slideOf({...open, ...doneBefore(0, null)}), 'repsDone', 0, untouched)).toBe(false);
  expect(takesCarriedValue(slideOf({...open, ...doneBefore(0, null)}), 'weight', 0, untouched)).toBe(true);
  expect(takesCarriedValue(slideOf({weight: plannedWeight(null)}), 'repsDone', 0, untouched)).toBe(false);
  expect(takesCarriedValue(slideOf(open), 'repsDone', 0, {...untouched, isCompleted: true})).toBe(false);
  expect(takesCarriedValue(slideOf(open), 'repsDone', 0, {...untouched, wasChangedManually: true})).toBe(false);
});

it('rests for the set after the last round of its last exercise only', () => {
  const exercise = (id: string) => planExercise(id, {restTime: 30_000});
  const superset = {...planSet('superset', 2, exercise('A'), exercise('B')), restTime: 90_000};
  const rests = getTrainingExercisesListFromSets([superset]).map(slide =>
    getRestTimeAfterRound(slide, slide.roundIndex!),
  );
  expect(rests).toEqual([30_000, 30_000, 30_000, 90_000]);
  const [withoutRest] = getTrainingExercisesListFromSets([
    {...superset, type: 'straight', exercises: [exercise('A')], restTime: 0},
  ]);
  expect(getRestTimeAfterRound(withoutRest!, 1)).toBeUndefined();
});
