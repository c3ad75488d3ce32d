/*
 * Checks how recorded rows become the rounds shown in the player, and how those rounds go back to
 * the server. Small plans and rows pass through readRecordedSets and createLoggedRounds, and what
 * finds no slot through getUnmatchedSets. The way back goes through getWorkoutPerformance, which
 * takes the recorded sets as well, so that values nobody touched keep their stored form. The
 * completion percentage is tested at its limits.
 */
import type {DefaultDropsetBehaviour} from '@/api/schemaTypes.generated';

import {calcWorkoutCompletionPct, getWorkoutPerformance} from '../feedback/workoutPerformance';
import type {WorkoutSessionSet} from '../workoutSet';
import {createLoggedRounds, getUnmatchedSets, readRecordedSets} from './recordedSets';

const exercise = (id: string, type = 'mass') => ({exercise: {id}, weight: {type, range: null}});
/**
 * A row's exerciseIndex is a position in this array. The second exercise of the dropset is its
 * drop, and "rm" marks a weight that must not be converted between units.
 */
const sets = [
  {type: 'dropset', rounds: 2, exercises: [exercise('press'), exercise('press')]},
  {type: 'circuit', rounds: 1, exercises: [exercise('swing'), exercise('burpee'), exercise('plank')]},
  {type: 'superset', rounds: 1, exercises: [exercise('curl'), exercise('bench', 'rm')]},
] as unknown as WorkoutSessionSet[];

const row = (exerciseIndex: number, roundIndex: number, rest: object) => ({
  createdAt: '2026-03-02',
  exerciseId: sets[exerciseIndex]?.exercises[0]?.exercise.id ?? 'gone',
  exerciseIndex,
  roundIndex,
  dropIndex: null,
  supersetChildIndex: null,
  repsDone: 8,
  repType: 'repetition' as const,
  weight: 60,
  ...rest,
});
const read = (rows: ReturnType<typeof row>[], isImperial = false) => readRecordedSets({rows, sets, isImperial});
/**
 * Writes each slot as round, then drop or exercise, with a plus if finished: "01+" is the finished
 * first drop of round 0.
 */
const openRounds = (rows: ReturnType<typeof row>[], present: DefaultDropsetBehaviour) =>
  createLoggedRounds(sets, read(rows), present).map(rounds =>
    rounds.map(({setIndex, exerciseIndex, finished}) => `${setIndex}${exerciseIndex}${finished ? '+' : ''}`).join(' '),
  );

// A drop in round 0 of 2 comes before the last round, so drops follow each set. Drops found in
// round 1 alone mean after the last set.
it.each<[string, number[][], DefaultDropsetBehaviour, string]>([
  [
    'drops after each set',
    [
      [0, 0],
      [0, 1],
    ],
    'dropsetAfterLastSet',
    '00+ 01+ 10 11',
  ],
  [
    'drops after the last set only',
    [
      [0, 0],
      [1, 0],
      [1, 1],
    ],
    'dropsetAfterEachSet',
    '00+ 10+ 11+',
  ],
  ['no drops', [[0, 0]], 'dropsetAfterLastSet', '00+ 10 11'],
])('keeps recorded %s, whatever the current setting', (_name, done, present, slots) => {
  const rows = done.map(([roundIndex, dropIndex]) => row(0, roundIndex!, {dropIndex}));
  expect(openRounds(rows, present)[0]).toBe(slots);
});

it('completes the recorded exercises of a circuit, even if older records don’t name them', () => {
  // Without a supersetChildIndex, the two rows of round 0 get 0 and 1 in their order.
  expect(openRounds([row(1, 0, {}), row(1, 0, {})], 'dropsetAfterLastSet')[1]).toBe('00+ 01+ 02');
  expect(openRounds([row(1, 0, {supersetChildIndex: 2})], 'dropsetAfterLastSet')[1]).toBe('00 01 02+');
});

it('returns recorded sets that aren’t in the plan unchanged', () => {
  const rows = [row(0, 0, {dropIndex: 0}), row(0, 5, {dropIndex: 0}), row(9, 0, {})];
  const recorded = read(rows);
  const unmatched = getUnmatchedSets(createLoggedRounds(sets, recorded, null), recorded);
  expect(unmatched.map(({exerciseIndex, roundIndex}) => [exerciseIndex, roundIndex])).toEqual([
    [0, 5],
    [9, 0],
  ]);
  expect(unmatched[0]).not.toHaveProperty('createdAt');
});

it('converts edited imperial sets to metric, and sends unedited ones exactly as stored', () => {
  const recorded = read([row(2, 0, {supersetChildIndex: 0}), row(0, 0, {dropIndex: 0})], true);
  const shown = recorded.map(record => record.displayed);
  // 60 kg is about 132.28 lb but is shown as 132.25, which would convert back to 59.99. Hence the
  // stored set is needed to send 60 again.
  expect(shown[0]?.weight).toBe(132.25);
  const changed = [
    shown[0]!,
    {...shown[1]!, weight: 100},
    {...shown[0]!, exerciseId: 'bench', supersetChildIndex: 1, weight: 80, repsDone: 1000, repType: 'meter' as const},
    {...shown[0]!, roundIndex: 1, weight: 0, repType: null},
  ];
  const sent = getWorkoutPerformance({performance: changed, plannedSets: sets, isImperial: true, recorded});
  // 100 lb become 45.36 kg and 1000 feet 304.8 m, while the 80 of the "rm" exercise stays.
  expect(sent.map(({weight, repsDone, repType}) => [weight, repsDone, repType])).toEqual([
    [60, 8, 'repetition'],
    [45.36, 8, 'repetition'],
    [80, 304.8, 'meter'],
    [0, 8, 'repetition'],
  ]);
});

it.each([
  [6, 9, 67],
  [12, 9, 100],
  [0, 0, 0],
])('%s of %s completed sets are %s %%', (completed, planned, percentage) => {
  expect(calcWorkoutCompletionPct({completed, planned})).toBe(percentage);
});
