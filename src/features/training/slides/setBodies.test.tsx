/*
 * Tests the bodies of slides by completing their cards like a client, and below that the round
 * indicator, the stepper entries and the detection of swipes. `open` mounts one set as slide 0 and
 * returns a mocked `goToNextSet` along with the player's helpers, such as `readSlot` for what was
 * saved. `Session` exposes the context, from which `restInSeconds` reads the rest timer.
 */
import {act, fireEvent, renderHook, screen} from '@testing-library/react-native';
import {getDefaultStore} from 'jotai';
import type {ReactNode} from 'react';

import type {TrainingSet} from '../model/slides';
import {createTestExercise, createTestSet} from '../model/testFixtures';
import {type TrainingSessionContext, useTrainingSessionContext} from '../model/TrainingSessionContext';
import {TrainingSetSlideProvider} from '../model/TrainingSetSlideContext';
import {renderInPlayer} from '../set-card/renderInPlayer';
import {getStepperEntries} from './stepperEntries';
import {TrainingSessionScreenSetDrop} from './TrainingSessionScreenSetDrop';
import {TrainingSessionScreenSetStraight} from './TrainingSessionScreenSetStraight';
import {TrainingSupersetRoundIndicator} from './TrainingSupersetRoundIndicator';
import {useOnManualScroll} from './useOnManualScroll';

// With `advanceTimers`, the fake clock also follows real time, so code that awaits a timer can't
// hang.
beforeEach(() => jest.useFakeTimers({advanceTimers: true}));
afterEach(() => jest.useRealTimers());

const advanceTime = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

/**
 * Assigned when `Session` renders, so it can only be read after `open`.
 */
let session: TrainingSessionContext;
function Session({children}: {children: ReactNode}) {
  session = useTrainingSessionContext();
  return children;
}
/**
 * Undefined while no rest is set.
 */
const restInSeconds = () => getDefaultStore().get(session.restTimerAtom)?.durationInSeconds;

function open(set: TrainingSet, Body: () => ReactNode) {
  const goToNextSet = jest.fn();
  const player = renderInPlayer(set, () => (
    <Session>
      <TrainingSetSlideProvider slideIndex={0} goToNextSet={goToNextSet}>
        <Body />
      </TrainingSetSlideProvider>
    </Session>
  ));
  return {...player, goToNextSet};
}

/** Completes the visible card and waits for the next one. */
async function completeCard() {
  // `getByRole` throws if it finds several checkboxes, so this also requires that only one card is
  // accessible.
  fireEvent.press(screen.getByRole('checkbox'));
  // Longer than the 1500 + 250 ms after which `useOnManualScroll` settles a scroll that never
  // started.
  await advanceTime(2000);
}

it('moves to the next round, and after the last one to the next slide', async () => {
  const {goToNextSet, readSlot} = open(createTestSet('straight', 2, 'squat'), TrainingSessionScreenSetStraight);
  expect(screen.getByText('Set 1 of 2')).toBeVisible();
  await completeCard();
  expect(screen.getByText('Set 2 of 2')).toBeVisible();
  expect(readSlot({roundIndex: 0}).isCompleted).toBe(true);
  expect(goToNextSet).not.toHaveBeenCalled();
  await completeCard();
  expect(readSlot({roundIndex: 1}).isCompleted).toBe(true);
  expect(goToNextSet).toHaveBeenCalledTimes(1);
});

it('ignores a second tap on a card that is scrolling away', () => {
  const {readSlot} = open(createTestSet('straight', 2, 'squat'), TrainingSessionScreenSetStraight);
  // Both taps go to this same element without any time between them, so the next card can't have
  // taken its place. The second must not undo the completion.
  const box = screen.getByRole('checkbox');
  fireEvent.press(box);
  fireEvent.press(box);
  expect(readSlot({roundIndex: 0}).isCompleted).toBe(true);
});

it('starts a rest after each round of a drop set, but not before a drop', async () => {
  // The rests differ, to show whose is used: 60 seconds belong to the press, and the 5 of the
  // lighter exercise must never appear.
  const press = createTestExercise('press', {restTime: 60_000});
  const set = createTestSet('dropset', 2, press, createTestExercise('lighter', {restTime: 5000}), 'lightest');
  const {goToNextSet, readSlot} = open(set, TrainingSessionScreenSetDrop);
  expect(screen.getByText('Set 1 of 2')).toBeVisible();
  const rests = [];
  // Four cards are completed: the press alone in round 1, then the press and its two drops in
  // round 2. After the fourth the title stays, because `goToNextSet` is a mock and the slide
  // remains.
  for (const title of ['Dropset 2 of 2', 'Dropset 2 of 2', 'Dropset 2 of 2', 'Dropset 2 of 2']) {
    await completeCard();
    expect(screen.getByText(title)).toBeVisible();
    rests.push(restInSeconds());
  }
  // A rest follows the first card and the last one. The two cards in between are each followed by
  // a drop, so they start none.
  expect(rests).toEqual([60, undefined, undefined, 60]);
  expect(readSlot({uniqueExerciseId: 'lightest', roundIndex: 1, dropIndex: 2}).isCompleted).toBe(true);
  expect(goToNextSet).toHaveBeenCalledTimes(1);
});

it('shows a question mark instead of a letter for the 27th exercise', () => {
  // Index 25 is the last with a letter, Z. Index 26 is the 27th exercise.
  const names = Array.from({length: 27}, (_, index) => `exercise ${index}`);
  open(createTestSet('superset', 3, ...names), TrainingSupersetRoundIndicator);
  expect(screen.getByText('Round 1 of 3')).toBeVisible();
  expect(screen.getByText('Z')).toBeVisible();
  expect(screen.getByText('?')).toBeVisible();
});

it('has one step for each set with exercises', () => {
  const sets = [
    createTestSet('straight', 3, 'squat'),
    createTestSet('straight', 3),
    createTestSet('superset', 2, 'A', 'B'),
  ];
  // The straight set has a single slide despite its 3 rounds. The empty set is removed before
  // numbering, so the superset is step 2, and its 2 * 2 slides fill a quarter each.
  expect(getStepperEntries(sets)).toEqual([
    {step: 1, progress: 1},
    {step: 2, progress: 0.25},
    {step: 2, progress: 0.5},
    {step: 2, progress: 0.75},
    {step: 2, progress: 1},
  ]);
});

it('distinguishes swipes from scrolling by the app', async () => {
  const onManualScroll = jest.fn();
  const {result} = renderHook(() => useOnManualScroll(onManualScroll));
  // Reads `result.current` on each call, because the handlers change with every render.
  const scrollTo = (x: number) =>
    act(() =>
      result.current.onScroll({nativeEvent: {contentOffset: {x, y: 0}}} as Parameters<
        typeof result.current.onScroll
      >[0]),
    );
  // No target is set, so this counts as a swipe and is reported immediately.
  scrollTo(40);
  expect(onManualScroll).toHaveBeenLastCalledWith(40);

  const jump = jest.fn();
  act(() => result.current.startScroll(390, jump));
  // On the way to 390, these offsets only restart the idle timer. The call count stays at the one
  // from offset 40.
  scrollTo(100);
  scrollTo(300);
  expect(onManualScroll).toHaveBeenCalledTimes(1);
  scrollTo(390);
  expect(onManualScroll).toHaveBeenLastCalledWith(390);
  expect(result.current.isScrolling).toBe(false);

  // The user stops the scrolling halfway.
  act(() => result.current.startScroll(780, jump));
  scrollTo(400);
  // No event follows 400, so the idle timer fires after 250 ms and reports where the scrolling
  // stopped.
  await advanceTime(500);
  expect(onManualScroll).toHaveBeenLastCalledWith(400);
  expect(result.current.isScrolling).toBe(false);

  // The scrolling never starts.
  jump.mockImplementation(() => scrollTo(780));
  act(() => result.current.startScroll(780, jump));
  // Past the 1500 ms start timeout, which calls `jump`. Its event reaches the target and ends the
  // scrolling without the idle timer.
  await advanceTime(1600);
  expect(jump).toHaveBeenCalledTimes(1);
  expect(onManualScroll).toHaveBeenLastCalledWith(780);
  expect(result.current.isScrolling).toBe(false);
});
