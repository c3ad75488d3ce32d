/*
 * Runs the training hooks inside real contexts and checks what a client would read or find filled
 * in. `withSlide` turns a fixture exercise into a slide and supplies it with a measurement system,
 * and each test then reads the hook's result. The toggle test compares results from before and
 * after a state change, while the copy test reads the jotai atoms that the hook writes to.
 */
import {act, renderHook} from '@testing-library/react-native';
import {atom, getDefaultStore} from 'jotai';
import {type ReactNode, useState} from 'react';

import type {MeasurementSystem} from '@/api/schemaTypes.generated';
import {MeasurementSystemContext} from '@/shared/measurement';

import {useExerciseRanges, useTrainingExerciseRestText, useTrainingExerciseTimeText} from './exerciseTexts';
import type {GetPerformanceItem, PerformanceItemState} from './performanceItems';
import {getTrainingExercisesListFromSets, type TrainingSetExercise} from './slides';
import {createTestExercise, createTestReps, createTestSet, createTestWeight, withHistory} from './testFixtures';
import {TrainingExerciseProvider} from './TrainingExerciseContext';
import {useCopyToLaterRounds, useTrainingExerciseProgress} from './useTrainingExerciseProgress';

const untouched: PerformanceItemState = {isCompleted: false, wasChangedManually: false};

/**
 * The straight set has three rounds but gives a single slide, so `[0]` is the whole set. Rounds
 * are told apart by the `roundIndex` passed to the hooks.
 */
const withSlide = (fields: Partial<TrainingSetExercise>, measurementSystem: MeasurementSystem = 'metric') =>
  function Slide({children}: {children: ReactNode}) {
    // State keeps one slide object for as long as the wrapper is mounted. Building it in the
    // render body would hand the hooks a new slide on each rerender, such as the one after a
    // toggle.
    const [slide] = useState(
      () => getTrainingExercisesListFromSets([createTestSet('straight', 3, createTestExercise('squat', fields))])[0]!,
    );
    // Held in state for the same reason: a new context value would rerender its consumers.
    const [system] = useState({measurementSystem});
    return (
      <MeasurementSystemContext value={system}>
        <TrainingExerciseProvider slide={slide}>{children}</TrainingExerciseProvider>
      </MeasurementSystemContext>
    );
  };

// Expected: the placeholders for reps and weight, and the toggle's text before and after it is tapped.
it.each<[string, Partial<TrainingSetExercise>, string[]]>([
  [
    'an exercise without previous values',
    {},
    ['8 - 12', '40 - 50', 'Assigned: 8 - 12 reps, 40 - 50 kg', 'Assigned: 8 - 12 reps, 40 - 50 kg'],
  ],
  [
    'an exercise with previous values',
    withHistory(10, 50),
    ['10', '50', 'Assigned: 8 - 12 reps, 40 - 50 kg', 'Previous: 10 reps, 50 kg'],
  ],
  [
    'an exercise with only a previous weight',
    withHistory(0, 50),
    ['8 - 12', '50', 'Assigned: 8 - 12 reps, 40 - 50 kg', 'Previous: 50 kg'],
  ],
  [
    'as many reps as possible',
    {reps: createTestReps(null, 'max'), weight: createTestWeight(null)},
    ['max', '-', 'Assigned: max', 'Assigned: max'],
  ],
  [
    'a planned percentage',
    {weight: createTestWeight({lower: 70, upper: 80}, 'rm'), ...withHistory(10, 60)},
    ['10', '60', 'Assigned: 8 - 12 reps, 70 - 80% 1RM', 'Previous: 10 reps, 60 kg'],
  ],
  [
    'a planned time',
    {reps: createTestReps({lower: 30}, 'second'), weight: createTestWeight(null), ...withHistory(45, null)},
    ['30', '-', 'Previous: 45 sec', 'Assigned: 30 sec'],
  ],
  [
    'an exercise without planned values',
    {reps: createTestReps(null), weight: createTestWeight(null)},
    ['-', '-', '', ''],
  ],
])('shows the suggested values for %s', (_, fields, expected) => {
  const itemAtom = atom(untouched);
  const {result} = renderHook(() => useTrainingExerciseProgress({roundIndex: 0, performanceItemAtom: itemAtom}), {
    wrapper: withSlide(fields),
  });
  // These are the values of the first render. The toggle leads to a new `result.current`, so the
  // first three texts below come from before the tap and only the fourth from after it.
  const {placeholder, prefill} = result.current;
  // `void` drops the return value, so `act` stays synchronous even if the toggle returns a
  // promise.
  act(() => void prefill.togglePrefillMode());
  const texts = [
    placeholder.repsPlaceholderText,
    placeholder.weightPlaceholderText,
    prefill.togglePrefillText,
    result.current.prefill.togglePrefillText,
  ];
  // Replacing no-break spaces lets the table be written with ordinary ones.
  expect(texts.map(text => text.replaceAll('\u00a0', ' '))).toEqual(expected);
});

it('formats a planned exercise in one line', () => {
  // Each call mounts the hook anew. The imperial system changes the units but not the numbers: a
  // planned 40 to 50 reads "40 - 50 lb".
  const describe = (...[planned, rest]: Parameters<typeof useExerciseRanges>) =>
    renderHook(() => useExerciseRanges(planned, rest), {
      wrapper: withSlide({}, 'imperial'),
    }).result.current.rangesText.replaceAll('\u00a0', ' ');
  const range = {lower: 8, upper: 12};
  expect(describe({reps: range, weight: {lower: 40, upper: 50}}, 90_000)).toBe(
    '8 - 12 reps · 40 - 50 lb · 1 min 30 sec rest',
  );
  expect(describe({reps: range, weight: {type: 'rm', lower: 70, upper: 80}}, 60_000)).toBe(
    '8 - 12 reps · 70-80% 1RM · 1 min rest',
  );
  // Without a weight and a rest, the two spaces at the end remain part of the expected text.
  expect(describe({reps: {type: 'kilometer', lower: 3.1}})).toBe('3.1 mi  ');
  // A weight of 0 adds no text, but the rest is still appended.
  expect(describe({reps: {type: 'max'}, weight: {lower: 0}}, 60_000)).toBe('max  · 1 min rest');
});

it('formats rest times', () => {
  // No wrapper is passed, so these two hooks have to work without a slide around them.
  const getText = <Result,>(useText: () => Result) => renderHook(useText).result.current;
  expect(getText(() => useTrainingExerciseTimeText(150_000, 'betweenSets'))).toBe(
    '2\u00a0min, 30\u00a0sec rest between sets',
  );
  expect(getText(() => useTrainingExerciseTimeText(0))).toBeUndefined();
  expect(getText(() => useTrainingExerciseRestText('straight'))).toBe('rest after straight set');
  expect(getText(() => useTrainingExerciseRestText(null))).toBe('rest after exercise');
});

it('copies an entered value to later rounds that are not completed', () => {
  // The assertions see the hook's writes only if it uses this same default store.
  const {get, set} = getDefaultStore();
  // Round 0 is where values are entered, round 1 is already completed with 5 reps, and round 2 is
  // open.
  const itemAtoms = [untouched, {...untouched, isCompleted: true, repsDone: 5}, untouched].map(state => atom(state));
  const getPerformanceItem: GetPerformanceItem = ({roundIndex}) => ({
    atom: itemAtoms[roundIndex ?? 0]!,
    metadata: {exerciseId: 'squat', exerciseIndex: 0, roundIndex: roundIndex ?? 0},
  });
  // Both ranges are empty because a planned value would keep `canCopyFromEarlierRound` from
  // allowing the copy.
  const {result} = renderHook(() => useCopyToLaterRounds(getPerformanceItem), {
    wrapper: withSlide({reps: createTestReps(null), weight: createTestWeight(null)}),
  });
  result.current(0, {repsDone: 12});
  // Entering 0 doesn't replace the 12 copied before.
  result.current(0, {repsDone: 0});
  result.current(0, {weight: 20});
  // Round 0 stays untouched, as only later rounds are written. In round 2 the weight joins the
  // reps, and `wasChangedManually` is still false, so a copied value doesn't count as entered by
  // the client.
  expect(itemAtoms.map(itemAtom => get(itemAtom))).toEqual([
    untouched,
    {...untouched, isCompleted: true, repsDone: 5},
    {...untouched, repsDone: 12, weight: 20},
  ]);
  // Values entered by the client aren't overwritten.
  set(itemAtoms[2]!, old => ({...old, wasChangedManually: true}));
  result.current(0, {repsDone: 10});
  expect(get(itemAtoms[2]!).repsDone).toBe(12);
});
