/*
 * Tests the set cards together with the rest timer and the exercise timer, mostly through what a
 * user can press, type and see. Saved values are checked in the Jotai store with `readSlot`. Time
 * is faked, so each test decides when the double-tap guard, the rest and the delayed move take
 * effect. The default store outlives a test, so a test that changes shared atoms has to reset
 * them.
 */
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

// The mock is shared by the tests, so its calls are cleared before each one.
beforeEach(() => {
  jest.useFakeTimers();
  nextRound.mockClear();
});
afterEach(() => jest.useRealTimers());

/**
 * Wrapped in `act`, so that state changes caused by timers are rendered before the next check.
 */
const advanceTime = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

/**
 * Renders one card per entry of `rounds`, plus both timers, since completing a slot affects them
 * too.
 */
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
/**
 * `round` is the position among the rendered cards, which matches the round only if `open` got the
 * rounds from 0 upwards.
 */
const pressCheckbox = (round = 0) => fireEvent.press(screen.getAllByRole('checkbox', {name: 'Done'})[round]!);
const press = (name: string) => fireEvent.press(screen.getByRole('button', {name}));

/** On phones, a field keeps the focus when the user taps something else. */
function type(label: string, text: string) {
  // With several cards, this is the field of the first one. It isn't blurred here, so the tests
  // must show that the number is saved in another way.
  const field = screen.getAllByLabelText(label)[0]!;
  fireEvent(field, 'focus');
  fireEvent.changeText(field, text);
  return field;
}

describe('completing a set', () => {
  it('saves the suggested values, moves on and starts the rest, and undoing it keeps the values and the rest', () => {
    const {readSlot} = open(
      createTestSet('straight', 3, createTestExercise('squat', {restTime: 90_000, ...withHistory(10, 0)})),
    );
    pressCheckbox();
    // The fields were empty, so the 10 and 0 come from the history. A weight of 0 is saved like
    // any other value.
    expect(readSlot({roundIndex: 0})).toMatchObject({
      isCompleted: true,
      repsDone: 10,
      weight: 0,
      wasChangedManually: true,
    });
    // Exactly long enough for the second press: the guard ignores presses less than 500 ms after
    // checking.
    advanceTime(500);
    expect(screen.getByText('Rest for')).toBeVisible();
    pressCheckbox();
    expect(readSlot({roundIndex: 0})).toMatchObject({isCompleted: false, repsDone: 10, weight: 0});
    expect(screen.getByText('Rest for')).toBeVisible();
    // Still one call, from checking. Unchecking doesn't move on.
    expect(nextRound).toHaveBeenCalledTimes(1);
  });

  it('ignores a double tap', () => {
    const {readSlot} = open(createTestSet('straight', 3, 'squat'));
    pressCheckbox();
    // 300 ms is within the 500 ms of the guard, so the second press must not uncheck the box.
    advanceTime(300);
    pressCheckbox();
    expect(readSlot({roundIndex: 0}).isCompleted).toBe(true);
    expect(nextRound).toHaveBeenCalledTimes(1);
  });

  it('ends the current rest after the last round if no rest follows the set', () => {
    open(createTestSet('straight', 2, createTestExercise('squat', {restTime: 90_000})), [0, 1]);
    pressCheckbox(0);
    // The rest is rendered after the next card.
    expect(screen.queryByText('Rest for')).toBeNull();
    advanceTime(50);
    expect(screen.getByText('Rest for')).toBeVisible();
    // Round index 1 is the last of 2 rounds. No rest follows it, so the one still running from
    // round 0 has to end.
    pressCheckbox(1);
    expect(screen.queryByText('Rest for')).toBeNull();
  });

  it('saves the value being typed, and copies it to later rounds without a planned value', () => {
    const {readSlot} = open(
      createTestSet('straight', 3, createTestExercise('squat', {weight: createTestWeight(null)})),
    );
    // Typed with a decimal comma, which must be read as 132.25.
    const field = type('kg', '132,25');
    pressCheckbox();
    // The blur arrives after the box was checked, as on a phone. It must not change what has
    // already been saved.
    fireEvent(field, 'blur');
    expect(readSlot({roundIndex: 0})).toMatchObject({isCompleted: true, repsDone: 8, weight: 132.25});
    expect(readSlot({roundIndex: 2})).toMatchObject({isCompleted: false, weight: 132.25, wasChangedManually: false});
    // Only the typed weight is copied. The repetitions of round 0 came from the suggestion, so
    // later rounds stay empty.
    expect(readSlot({roundIndex: 2}).repsDone).toBeUndefined();
  });
});

it('replaces a value being typed when the user switches to the other suggestion', () => {
  const {readSlot} = open(createTestSet('straight', 1, createTestExercise('squat', withHistory(10, 50))));
  const field = type('reps', '7');
  // The button is labeled with the suggestion it applies. Its lower ends, 8 and 40, are the values
  // expected below.
  press('Assigned: 8 - 12 reps, 40 - 50 kg');
  // The 7 was stored before the switch, so this late blur must not bring it back.
  fireEvent(field, 'blur');
  expect(readSlot({roundIndex: 0})).toMatchObject({repsDone: 8, weight: 40, isCompleted: false});
  expect(screen.getByText('Previous: 10 reps, 50 kg')).toBeVisible();
});

it('saves a typed value when the card unmounts, and leaves unchanged values alone', () => {
  const {readSlot, unmount} = open(createTestSet('straight', 1, 'squat'));
  pressCheckbox();
  // Focuses the repetitions without typing. They must keep the 8 saved by checking the box, while
  // the typed weight is stored on unmount.
  fireEvent(screen.getByLabelText('reps'), 'focus');
  type('kg', '22.5');
  unmount();
  expect(readSlot({roundIndex: 0})).toMatchObject({repsDone: 8, weight: 22.5});
});

it('saves the value being typed when the app goes to the background, and lets the user continue', () => {
  const {readSlot} = open(createTestSet('straight', 1, 'squat'));
  const field = type('kg', '6');
  setAppState('background');
  expect(readSlot({roundIndex: 0}).weight).toBe(6);
  // The field is still being edited after the app went to the background, so typing continues and
  // replaces the 6 stored in between.
  fireEvent.changeText(field, '62.5');
  fireEvent(field, 'blur');
  expect(readSlot({roundIndex: 0}).weight).toBe(62.5);
});

describe('the card for a circuit’s exercise', () => {
  // The rounds differ in each property, so a change that copies too much from one to the other is
  // noticed.
  const rounds = [
    {repsDone: 30, weight: 16, isCompleted: true, wasChangedManually: true},
    {repsDone: 40, weight: 20, isCompleted: false, wasChangedManually: false},
  ] as const;
  // These atoms are created directly, without a player. `read` returns both states in the order of
  // the rounds.
  const edit = () => {
    const itemAtoms = [atom<PerformanceItemState>(rounds[0]), atom<PerformanceItemState>(rounds[1])] as const;
    const reps = createTestReps({lower: 30}, 'second');
    const view = render(
      <TrainingSetEditModalCard
        performanceItemAtoms={[...itemAtoms]}
        reps={reps}
        weight={createTestWeight({lower: 70, upper: 80}, 'rm')}
      />,
    );
    return {...view, read: () => itemAtoms.map(get)};
  };

  it('changes nothing if it is closed without input', () => {
    const {unmount, read} = edit();
    fireEvent(screen.getByLabelText('kg'), 'focus');
    unmount();
    // Focusing alone must not write the first round's weight of 16 into the second round.
    expect(read()).toEqual(rounds);
  });

  it('applies the edited field to all rounds, even if it is closed while typing', () => {
    const {unmount, read} = edit();
    type('kg', '22,5');
    unmount();
    // Both rounds get the weight, but each keeps its own repetitions, completion and manual flag.
    expect(read()).toEqual(rounds.map(round => ({...round, weight: 22.5})));
  });
});

describe('the timer', () => {
  const reps = createTestReps({lower: 2}, 'minute');
  const plank = createTestSet('straight', 2, createTestExercise('plank', {reps, restTime: 45_000}));
  // Limited to the timer, because the card behind it has a checkbox as well.
  const pressTimerCheckbox = () => fireEvent.press(within(screen.getByTestId('TrainingTimer')).getByRole('checkbox'));

  it('completes the set with the elapsed minutes, starts the rest and moves on a second later', () => {
    const {readSlot} = open(plank);
    press('Duration');
    press('Start');
    // The first 3 seconds after the start aren't part of the result: only the 45 seconds that
    // follow are saved.
    advanceTime(3000);
    advanceTime(45_000);
    pressTimerCheckbox();
    expect(screen.queryByTestId('TrainingTimer')).toBeNull();
    // 45 of 60 seconds are 0.75 minutes. The weight was never typed, so it is filled in from the
    // suggestion.
    expect(readSlot({roundIndex: 0})).toMatchObject({isCompleted: true, repsDone: 0.75, weight: 40});
    advanceTime(50);
    expect(screen.getByText('00:45')).toBeVisible();
    // Only 50 ms of the delay of 1000 ms have passed, although the rest is already visible.
    expect(nextRound).not.toHaveBeenCalled();
    advanceTime(1000);
    expect(nextRound).toHaveBeenCalledTimes(1);
  });

  it('uses the value being typed, saves it if the timer never ran, and can undo the completion', () => {
    const {readSlot} = open(plank);
    type('min', '3');
    press('Duration');
    expect(screen.getByText('03:00')).toBeVisible();
    // The timer was never started, so 0 seconds have elapsed and the full 180 seconds are saved as
    // 3 minutes.
    pressTimerCheckbox();
    expect(readSlot({roundIndex: 0})).toMatchObject({isCompleted: true, repsDone: 3});
    press('Duration');
    pressTimerCheckbox();
    expect(readSlot({roundIndex: 0})).toMatchObject({isCompleted: false, repsDone: 3});
    // Undoing keeps the timer open, ready to run again, while completing closes it.
    expect(screen.getByTestId('TrainingTimer')).toBeVisible();
  });

  it('doesn’t move on if the user has left the set', () => {
    const {unmount} = open(plank);
    press('Duration');
    pressTimerCheckbox();
    // Unmounts within the delay, which must cancel the pending move.
    unmount();
    advanceTime(1000);
    expect(nextRound).not.toHaveBeenCalled();
  });
});

it('moves the guided tour from the checkbox to the swipe', () => {
  set(tourStepAtom, 0);
  const {unmount} = open(createTestSet('straight', 3, 'push-up'));
  pressCheckbox();
  expect(screen.queryByTestId('AnimatedSwipeGesture')).toBeNull();
  advanceTime(300);
  expect(screen.getByTestId('AnimatedSwipeGesture')).toBeVisible();
  // Comes 300 ms after the first press, so the double-tap guard ignores it and the tour stays at
  // step 1.
  pressCheckbox();
  advanceTime(300);
  expect(get(tourStepAtom)).toBe(1);
  // Unmounted before the reset, so the card doesn't react to the changed step. The reset keeps the
  // tour out of other tests that use the default store.
  unmount();
  set(tourStepAtom, null);
});
