import {act, fireEvent, render, screen, within} from '@testing-library/react-native';
import {atom, getDefaultStore} from 'jotai';

import {setAppState} from '@testing/setAppState';

import type {PerformanceItemState} from '../model/performanceItems';
import type {TrainingSet} from '../model/slides';
import {createTestExercise, createTestReps, createTestSet, createTestWeight, withHistory} from '../model/testFixtures';
import {tourStepAtom} from '../model/tourStep';
import {TrainingSessionScreenRestTimer} from '../timers/TrainingSessionScreenRestTimer';
import {TrainingSessionScreenTimer} from '../timers/TrainingSessionScreenTimer';
import {renderInPlayer} from './renderInPlayer';
import {TrainingSetEditModalCard} from './TrainingSetEditModalCard';
import {TrainingSetExerciseCard} from './TrainingSetExerciseCard';

const {get, set} = getDefaultStore();
const nextRound = jest.fn();

beforeEach(() => {
  jest.useFakeTimers();
  nextRound.mockClear();
});
afterEach(() => jest.useRealTimers());

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

const open = (plan: TrainingSet, rounds = [0]) =>
  renderInPlayer(plan, (_, getPerformanceItem) => (
    <>
      {rounds.map(roundIndex => (
        <TrainingSetExerciseCard
          key={roundIndex}
          getPerformanceItem={getPerformanceItem}
          roundIndex={roundIndex}
          nextRound={nextRound}
        />
      ))}
      <TrainingSessionScreenRestTimer />
      <TrainingSessionScreenTimer />
    </>
  ));
const tick = (round = 0) => fireEvent.press(screen.getAllByRole('checkbox', {name: 'Done'})[round]!);
const press = (name: string) => fireEvent.press(screen.getByRole('button', {name}));

/** On a phone the field keeps the keyboard when something else is pressed. */
function type(label: string, text: string) {
  const field = screen.getAllByLabelText(label)[0]!;
  fireEvent(field, 'focus');
  fireEvent.changeText(field, text);
  return field;
}

describe('a tick', () => {
  it('records what is proposed, leads on and starts the rest; taken back, it leaves all as it is', () => {
    const {readSlot} = open(
      createTestSet('straight', 3, createTestExercise('squat', {restTime: 90_000, ...withHistory(10, 0)})),
    );
    tick();
    expect(readSlot({roundIndex: 0})).toMatchObject({
      isCompleted: true,
      repsDone: 10,
      weight: 0,
      wasChangedManually: true,
    });
    pass(500);
    expect(screen.getByText('Rest for')).toBeVisible();
    tick();
    expect(readSlot({roundIndex: 0})).toMatchObject({isCompleted: false, repsDone: 10, weight: 0});
    expect(screen.getByText('Rest for')).toBeVisible();
    expect(nextRound).toHaveBeenCalledTimes(1);
  });

  it('stays when nervous fingers press twice', () => {
    const {readSlot} = open(createTestSet('straight', 3, 'squat'));
    tick();
    pass(300);
    tick();
    expect(readSlot({roundIndex: 0}).isCompleted).toBe(true);
    expect(nextRound).toHaveBeenCalledTimes(1);
  });

  it('ends the rest after the last round of a set that has none after it', () => {
    open(createTestSet('straight', 2, createTestExercise('squat', {restTime: 90_000})), [0, 1]);
    tick(0);
    // The next card comes first.
    expect(screen.queryByText('Rest for')).toBeNull();
    pass(50);
    expect(screen.getByText('Rest for')).toBeVisible();
    tick(1);
    expect(screen.queryByText('Rest for')).toBeNull();
  });

  it('takes along what is still being typed, also to the later rounds that have no plan', () => {
    const {readSlot} = open(
      createTestSet('straight', 3, createTestExercise('squat', {weight: createTestWeight(null)})),
    );
    const field = type('kg', '132,25');
    tick();
    fireEvent(field, 'blur');
    expect(readSlot({roundIndex: 0})).toMatchObject({isCompleted: true, repsDone: 8, weight: 132.25});
    expect(readSlot({roundIndex: 2})).toMatchObject({isCompleted: false, weight: 132.25, wasChangedManually: false});
    expect(readSlot({roundIndex: 2}).repsDone).toBeUndefined();
  });
});

it('takes the other proposal over a value that is being typed', () => {
  const {readSlot} = open(createTestSet('straight', 1, createTestExercise('squat', withHistory(10, 50))));
  const field = type('reps', '7');
  press('Assigned: 8 - 12 reps, 40 - 50 kg');
  fireEvent(field, 'blur');
  expect(readSlot({roundIndex: 0})).toMatchObject({repsDone: 8, weight: 40, isCompleted: false});
  expect(screen.getByText('Previous: 10 reps, 50 kg')).toBeVisible();
});

it('keeps a typed value when the card goes, and a value that nobody changed', () => {
  const {readSlot, unmount} = open(createTestSet('straight', 1, 'squat'));
  tick();
  fireEvent(screen.getByLabelText('reps'), 'focus');
  type('kg', '22.5');
  unmount();
  expect(readSlot({roundIndex: 0})).toMatchObject({repsDone: 8, weight: 22.5});
});

it('stores what is typed when the app is left, and lets the client type on', () => {
  const {readSlot} = open(createTestSet('straight', 1, 'squat'));
  const field = type('kg', '6');
  setAppState('background');
  expect(readSlot({roundIndex: 0}).weight).toBe(6);
  fireEvent.changeText(field, '62.5');
  fireEvent(field, 'blur');
  expect(readSlot({roundIndex: 0}).weight).toBe(62.5);
});

describe('the card for a circuit’s exercise', () => {
  const rounds = [
    {repsDone: 30, weight: 16, isCompleted: true, wasChangedManually: true},
    {repsDone: 40, weight: 20, isCompleted: false, wasChangedManually: false},
  ] as const;
  const edit = () => {
    const cells = [atom<PerformanceItemState>(rounds[0]), atom<PerformanceItemState>(rounds[1])] as const;
    const reps = createTestReps({lower: 30}, 'second');
    const view = render(
      <TrainingSetEditModalCard
        performanceItemAtoms={[...cells]}
        reps={reps}
        weight={createTestWeight({lower: 70, upper: 80}, 'rm')}
      />,
    );
    return {...view, read: () => cells.map(get)};
  };

  it('changes nothing when it is closed untouched', () => {
    const {unmount, read} = edit();
    fireEvent(screen.getByLabelText('kg'), 'focus');
    unmount();
    expect(read()).toEqual(rounds);
  });

  it('takes one field to all rounds, also when it is closed in the middle of typing', () => {
    const {unmount, read} = edit();
    type('kg', '22,5');
    unmount();
    expect(read()).toEqual(rounds.map(round => ({...round, weight: 22.5})));
  });
});

describe('the timer', () => {
  const reps = createTestReps({lower: 2}, 'minute');
  const plank = createTestSet('straight', 2, createTestExercise('plank', {reps, restTime: 45_000}));
  const tickTimer = () => fireEvent.press(within(screen.getByTestId('TrainingTimer')).getByRole('checkbox'));

  it('ticks the set with the minutes that were done, rests at once and leads on a second later', () => {
    const {readSlot} = open(plank);
    press('Duration');
    press('Start');
    pass(3000);
    pass(45_000);
    tickTimer();
    expect(screen.queryByTestId('TrainingTimer')).toBeNull();
    expect(readSlot({roundIndex: 0})).toMatchObject({isCompleted: true, repsDone: 0.75, weight: 40});
    pass(50);
    expect(screen.getByText('00:45')).toBeVisible();
    expect(nextRound).not.toHaveBeenCalled();
    pass(1000);
    expect(nextRound).toHaveBeenCalledTimes(1);
  });

  it('opens with a value that is still being typed, counts it when it never ran, and takes a tick back', () => {
    const {readSlot} = open(plank);
    type('min', '3');
    press('Duration');
    expect(screen.getByText('03:00')).toBeVisible();
    tickTimer();
    expect(readSlot({roundIndex: 0})).toMatchObject({isCompleted: true, repsDone: 3});
    press('Duration');
    tickTimer();
    expect(readSlot({roundIndex: 0})).toMatchObject({isCompleted: false, repsDone: 3});
    expect(screen.getByTestId('TrainingTimer')).toBeVisible();
  });

  it('leads nowhere when the client has left the set meanwhile', () => {
    const {unmount} = open(plank);
    press('Duration');
    tickTimer();
    unmount();
    pass(1000);
    expect(nextRound).not.toHaveBeenCalled();
  });
});

it('leads the guided tour from the tick to the swipe', () => {
  set(tourStepAtom, 0);
  const {unmount} = open(createTestSet('straight', 3, 'push-up'));
  tick();
  expect(screen.queryByTestId('AnimatedSwipeGesture')).toBeNull();
  pass(300);
  expect(screen.getByTestId('AnimatedSwipeGesture')).toBeVisible();
  tick();
  pass(300);
  expect(get(tourStepAtom)).toBe(1);
  unmount();
  set(tourStepAtom, null);
});
