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

beforeEach(() => jest.useFakeTimers({advanceTimers: true}));
afterEach(() => jest.useRealTimers());

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

let session: TrainingSessionContext;
function Session({children}: {children: ReactNode}) {
  session = useTrainingSessionContext();
  return children;
}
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

/** Ticks the card that shows, and waits until the next one has come. */
async function tick() {
  fireEvent.press(screen.getByRole('checkbox'));
  await pass(2000);
}

it('leads from round to round, and after the last one to the next slide', async () => {
  const {goToNextSet, readSlot} = open(createTestSet('straight', 2, 'squat'), TrainingSessionScreenSetStraight);
  expect(screen.getByText('Set 1 of 2')).toBeVisible();
  await tick();
  expect(screen.getByText('Set 2 of 2')).toBeVisible();
  expect(readSlot({roundIndex: 0}).isCompleted).toBe(true);
  expect(goToNextSet).not.toHaveBeenCalled();
  await tick();
  expect(readSlot({roundIndex: 1}).isCompleted).toBe(true);
  expect(goToNextSet).toHaveBeenCalledTimes(1);
});

it('takes a second press, on a card that is leaving, for none', () => {
  const {readSlot} = open(createTestSet('straight', 2, 'squat'), TrainingSessionScreenSetStraight);
  const box = screen.getByRole('checkbox');
  fireEvent.press(box);
  fireEvent.press(box);
  expect(readSlot({roundIndex: 0}).isCompleted).toBe(true);
});

it('rests after each round of a drop set, and not before a drop', async () => {
  const press = createTestExercise('press', {restTime: 60_000});
  const set = createTestSet('dropset', 2, press, createTestExercise('lighter', {restTime: 5000}), 'lightest');
  const {goToNextSet, readSlot} = open(set, TrainingSessionScreenSetDrop);
  expect(screen.getByText('Set 1 of 2')).toBeVisible();
  const rests = [];
  for (const title of ['Dropset 2 of 2', 'Dropset 2 of 2', 'Dropset 2 of 2', 'Dropset 2 of 2']) {
    await tick();
    expect(screen.getByText(title)).toBeVisible();
    rests.push(restInSeconds());
  }
  expect(rests).toEqual([60, undefined, undefined, 60]);
  expect(readSlot({uniqueExerciseId: 'lightest', roundIndex: 1, dropIndex: 2}).isCompleted).toBe(true);
  expect(goToNextSet).toHaveBeenCalledTimes(1);
});

it('knows no letter for the 27th exercise', () => {
  const names = Array.from({length: 27}, (_, index) => `exercise ${index}`);
  open(createTestSet('superset', 3, ...names), TrainingSupersetRoundIndicator);
  expect(screen.getByText('Round 1 of 3')).toBeVisible();
  expect(screen.getByText('Z')).toBeVisible();
  expect(screen.getByText('?')).toBeVisible();
});

it('fills a bar for each set that has something in it', () => {
  const sets = [
    createTestSet('straight', 3, 'squat'),
    createTestSet('straight', 3),
    createTestSet('superset', 2, 'A', 'B'),
  ];
  expect(getStepperEntries(sets)).toEqual([
    {step: 1, progress: 1},
    {step: 2, progress: 0.25},
    {step: 2, progress: 0.5},
    {step: 2, progress: 0.75},
    {step: 2, progress: 1},
  ]);
});

it('tells a swipe from a move that the app makes', async () => {
  const onManualScroll = jest.fn();
  const {result} = renderHook(() => useOnManualScroll(onManualScroll));
  const scrollTo = (x: number) =>
    act(() =>
      result.current.onScroll({nativeEvent: {contentOffset: {x, y: 0}}} as Parameters<
        typeof result.current.onScroll
      >[0]),
    );
  scrollTo(40);
  expect(onManualScroll).toHaveBeenLastCalledWith(40);

  const jump = jest.fn();
  act(() => result.current.startMove(390, jump));
  scrollTo(100);
  scrollTo(300);
  expect(onManualScroll).toHaveBeenCalledTimes(1);
  scrollTo(390);
  expect(onManualScroll).toHaveBeenLastCalledWith(390);
  expect(result.current.isMoving).toBe(false);

  // Caught on its way by a finger, and left there.
  act(() => result.current.startMove(780, jump));
  scrollTo(400);
  await pass(500);
  expect(onManualScroll).toHaveBeenLastCalledWith(400);
  expect(result.current.isMoving).toBe(false);

  // Never begun.
  jump.mockImplementation(() => scrollTo(780));
  act(() => result.current.startMove(780, jump));
  await pass(1600);
  expect(jump).toHaveBeenCalledTimes(1);
  expect(onManualScroll).toHaveBeenLastCalledWith(780);
  expect(result.current.isMoving).toBe(false);
});
