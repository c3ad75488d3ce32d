/*
 * Tests the list mode through its screen: rows are checked, values are edited in a card, and the
 * results are read back from the performance slots or from the visible text. Each test renders one
 * set next to the rest timer inside a player, so a rest started by a row shows up as it does in
 * the app. Time is faked, because rests count down and some presses need time between them.
 */
import {NavigationContainer} from '@react-navigation/native';
import {act, fireEvent, screen} from '@testing-library/react-native';
import type {ReactTestInstance} from 'react-test-renderer';

import {ActivityType, RepType, WeightType} from '@/api/schemaTypes.generated';

import type {TrainingSet} from '../model/slides';
import {createTestExercise, createTestReps, createTestSet, createTestWeight} from '../model/testFixtures';
import {renderInPlayer} from '../set-card/renderInPlayer';
import {TrainingSessionHistoryScreenListExercise} from './TrainingSessionHistoryScreenListExercise';
import {TrainingSessionHistoryScreenRestTimer} from './TrainingSessionHistoryScreenRestTimer';

const {Straight, Dropset, Superset, Video} = ActivityType;

// Fake timers must be in place before a test renders, or the countdown would run on real time.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * The exercise and the rest timer share one player, which is how a checked row can start the
 * timer. The returned readSlot gives the stored values, independent of what is displayed.
 */
const open = (set: TrainingSet) =>
  renderInPlayer(set, (_, getPerformanceItem) => (
    <NavigationContainer>
      <TrainingSessionHistoryScreenListExercise set={set} setIndex={0} getPerformanceItem={getPerformanceItem} />
      <TrainingSessionHistoryScreenRestTimer />
    </NavigationContainer>
  ));
/**
 * The row is counted over all checkboxes on the screen, from 0, so in a drop set row 1 is the
 * first drop.
 */
const pressCheckbox = (row: number) => fireEvent.press(screen.getAllByRole('checkbox')[row]!);
/**
 * Wrapped in act, so that state updates caused by timers are rendered before the next expectation.
 */
const advanceTime = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

it('saves the suggested values when a row is checked, and keeps them when it is unchecked', () => {
  // The suggestion is the lower end of the planned ranges: 8 of 8 - 12 reps and 40 of 40 - 50 kg.
  // Unchecking changes just isCompleted, so the client's numbers aren't lost, while the counter
  // goes from 1 / 2 back to 0 / 2.
  const {readSlot} = open(createTestSet(Straight, 2, 'squat'));
  pressCheckbox(1);
  expect(readSlot({roundIndex: 1})).toMatchObject({isCompleted: true, repsDone: 8, weight: 40});
  expect(screen.getByText('1 / 2')).toBeVisible();
  // The tests let 500 ms pass between checking a row and unchecking it.
  advanceTime(500);
  pressCheckbox(1);
  expect(readSlot({roundIndex: 1})).toMatchObject({isCompleted: false, repsDone: 8, weight: 40});
  expect(screen.getByText('0 / 2')).toBeVisible();
});

it('saves a drop with its own planned values', () => {
  // The drop's plan differs from the main exercise's, so 12 and 90 can only come from the drop
  // itself.
  const drop = createTestExercise('drop', {reps: createTestReps({lower: 12}), weight: createTestWeight({lower: 90})});
  const {readSlot} = open(createTestSet(Dropset, 1, 'press', drop));
  pressCheckbox(1);
  expect(readSlot({uniqueExerciseId: 'drop', roundIndex: 0, dropIndex: 1})).toMatchObject({repsDone: 12, weight: 90});
});

describe('the rest after a completed row', () => {
  // The text of the running timer, or undefined if there is no timer on the screen.
  const rest = () => screen.queryByRole('timer')?.props.children as string | undefined;

  it('is the exercise’s between rounds and the set’s at the end, and ends if the row is unchecked', () => {
    // The two rests differ to show which one was used. Row 0 isn't the last, so it starts the
    // exercise's 60,000 ms, shown as 01:00. Row 1 ends the set, so its 90,000 ms replace the
    // remaining 50 seconds with 01:30.
    open({...createTestSet(Straight, 2, createTestExercise('squat', {restTime: 60_000})), restTime: 90_000});
    pressCheckbox(0);
    expect(screen.getByText('Rest between exercise')).toBeVisible();
    expect(rest()).toBe('01:00');
    advanceTime(10_000);
    pressCheckbox(1);
    expect(screen.getByText('rest after straight set')).toBeVisible();
    expect(rest()).toBe('01:30');
    advanceTime(500);
    pressCheckbox(1);
    expect(rest()).toBeUndefined();
  });

  it('is the set’s after the last drop if the drop set has no rest between rounds', () => {
    // The main exercise has no rest here, so checking S starts nothing. That also makes the last
    // drop count as the end of the set, and the set's 90,000 ms apply.
    open({...createTestSet(Dropset, 1, 'press', 'drop'), restTime: 90_000});
    pressCheckbox(0);
    expect(rest()).toBeUndefined();
    pressCheckbox(1);
    expect(screen.getByText('rest after dropset')).toBeVisible();
    expect(rest()).toBe('01:30');
  });

  it('ends if the next row has no rest, if it is skipped, and when its time is over', () => {
    // The set itself has no rest, so checking its last row replaces the running rest with none.
    open(createTestSet(Straight, 2, createTestExercise('squat', {restTime: 60_000})));
    pressCheckbox(0);
    pressCheckbox(1);
    expect(rest()).toBeUndefined();
    advanceTime(500);
    // The first press unchecks the row and the second one checks it again, which starts a new
    // rest.
    pressCheckbox(0);
    pressCheckbox(0);
    fireEvent.press(screen.getByRole('button', {name: 'Skip'}));
    expect(rest()).toBeUndefined();
    advanceTime(500);
    pressCheckbox(0);
    pressCheckbox(0);
    // Exactly the 60,000 ms of the rest, so the timer must be gone at its end and not a tick
    // later.
    advanceTime(60_000);
    expect(rest()).toBeUndefined();
  });

  it('starts after a video, and continues if the video is unchecked', () => {
    // A video has one row, even though three rounds are planned. Unlike with the other types,
    // unchecking it leaves the rest running.
    open({...createTestSet(Video, 3, 'yoga'), restTime: 30_000});
    expect(screen.getByText('0 / 1')).toBeVisible();
    pressCheckbox(0);
    advanceTime(500);
    pressCheckbox(0);
    expect(rest()).toBe('00:30');
  });
});

describe('a row’s values', () => {
  it('are edited in a card, which saves the value being typed when it is closed', () => {
    // Two buttons come from the plans, followed by the rows in order, so index 3 is the curl of
    // the first round.
    const {readSlot} = open(createTestSet(Superset, 2, 'row', 'curl'));
    // The first two buttons show the planned values.
    fireEvent.press(screen.getAllByRole('button', {name: /8 - 12 reps/})[3]!);
    const field = screen.getByLabelText('kg');
    fireEvent(field, 'focus');
    // The comma is read as a decimal separator. No blur or submit event follows, so closing the
    // card has to save the typed value itself.
    fireEvent.changeText(field, '42,5');
    fireEvent.press(screen.getByTestId('animated-backdrop'));
    expect(readSlot({uniqueExerciseId: 'curl', roundIndex: 0}).weight).toBe(42.5);
    expect(screen.getByText('42.5 kg')).toBeVisible();
  });

  it('can be measured with a timer, which closes with its modal', () => {
    // Reps planned in seconds are what brings up the timer. It opens on top of the card, so the
    // weight field can't be found until the timer is closed. Looking at the timer and leaving must
    // not complete the row.
    const {readSlot} = open(
      createTestSet(Straight, 2, createTestExercise('plank', {reps: createTestReps({lower: 30}, RepType.Second)})),
    );
    fireEvent.press(screen.getAllByRole('button', {name: 'Duration'})[0]!);
    expect(screen.getByTestId('TrainingTimer')).toBeVisible();
    expect(screen.queryByLabelText('kg')).toBeNull();
    // The first tap closes the timer, the second one the card.
    fireEvent.press(screen.getByTestId('animated-backdrop'));
    expect(screen.queryByTestId('TrainingTimer')).toBeNull();
    fireEvent.press(screen.getByTestId('animated-backdrop'));
    expect(screen.queryByLabelText('kg')).toBeNull();
    expect(readSlot({roundIndex: 0}).isCompleted).toBe(false);
  });
});

it('shows a planned percentage of the one-rep maximum', () => {
  // A weight with just a lower bound is shown as one number, and 60,000 ms become "1 min rest".
  const exercise = createTestExercise('bench', {
    weight: createTestWeight({lower: 80}, WeightType.Rm),
    restTime: 60_000,
  });
  open(createTestSet(Straight, 1, exercise));
  expect(screen.getByText('Assigned: 8 - 12 reps · 80% 1RM · 1 min rest')).toBeVisible();
});

it('omits reps that aren’t planned', () => {
  // A null range means that nothing is planned. The first exercise keeps its weight and rest, and
  // its text must not begin with the separator of the omitted reps. The second one has nothing
  // planned at all, so it gets no line, which is why a single match is expected.
  const openReps = {reps: createTestReps(null)};
  const bare = createTestExercise('hang', {...openReps, weight: createTestWeight(null)});
  open(createTestSet(Superset, 1, createTestExercise('row', {...openReps, restTime: 60_000}), bare));
  expect(screen.getAllByText(/^Assigned/)).toHaveLength(1);
  expect(screen.getByText('Assigned: 40 - 50 kg · 1 min rest')).toBeVisible();
});

it.each([
  [20, 20, false],
  [40, 40, false],
  [40, 60, true],
])('offers to expand a note only if it has a third line: %d and %d high', (height, heightOfThreeLines, isFolded) => {
  open({...createTestSet(Superset, 1, 'row', 'curl'), note: 'Slowly'});
  const layOut = (text: ReactTestInstance, measured: number) =>
    fireEvent(text, 'layout', {nativeEvent: {layout: {height: measured}}});
  // The note is rendered twice: the visible text, and a hidden copy that is used for measuring.
  // The query needs includeHiddenElements to find the copy.
  const [note, measure] = screen.getAllByText('Slowly', {includeHiddenElements: true});
  // Nothing is laid out in tests, so both heights are reported by hand. With lines of 20, a note
  // of 40 whose copy measures 60 has a third line that is cut off, while 40 and 40 means that
  // everything fits.
  layOut(note!, height);
  layOut(measure!, heightOfThreeLines);
  const more = screen.queryByText('See more');
  expect(Boolean(more)).toBe(isFolded);
  if (!more) return;
  fireEvent.press(more);
  expect(screen.getByText('See less')).toBeVisible();
  // Once expanded, the text must have no line limit at all, not just a higher one.
  expect(screen.getByText('Slowly')).not.toHaveProp('numberOfLines');
});
