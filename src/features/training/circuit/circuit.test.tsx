/*
 * Tests the planned duration, the playing of a circuit page by page, and the slide from which it
 * starts. Fake timers drive the countdown, the work time and the rests, and scroll events stand in
 * for the movement between pages. Saved results are read from Jotai's default store, so the
 * rendered screens have to use that store too.
 */
import {act, fireEvent, screen} from '@testing-library/react-native';
import {atom, getDefaultStore} from 'jotai';
import {Dimensions} from 'react-native';

import {renderScreen} from '@testing/renderScreen';

import {getTrainingPerformanceItemId, type PerformanceItem, type PerformanceItemState} from '../model/performanceItems';
import {getTrainingExercisesListFromSets, type TrainingSlide} from '../model/slides';
import {createTestExercise, createTestReps, createTestSet} from '../model/testFixtures';
import {TrainingExerciseProvider} from '../model/TrainingExerciseContext';
import {TrainingSessionProvider} from '../model/TrainingSessionContext';
import {TrainingSetSlideProvider} from '../model/TrainingSetSlideContext';
import {createTestSession} from '../set-card/renderInPlayer';
import {getTotalExerciseDuration} from './getTotalExerciseDuration';
import {TrainingSessionCircuitScreen} from './TrainingSessionCircuitScreen';
import {TrainingSessionScreenSetCircuit} from './TrainingSessionScreenSetCircuit';

// With advanceTimers, the fake clock also follows real time, so promises and waiting helpers don't
// get stuck. Times are therefore not exact to the millisecond, and the tests rely on rounding to
// seconds.
beforeEach(() => jest.useFakeTimers({advanceTimers: true}));
afterEach(() => jest.useRealTimers());

/**
 * The act wrapper applies the state updates and effects caused by the timers before the next
 * expectation.
 */
const advanceTime = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

/**
 * Work time is given in seconds as the rep value, but the rest is stored in milliseconds.
 */
const createTimedExercise = (id: string, seconds: number, rest: number) =>
  createTestExercise(id, {reps: createTestReps({lower: seconds}, 'second'), restTime: rest * 1000});
/**
 * Planned in minutes, to cover the conversion to seconds and back.
 */
const hold = createTestExercise('hold', {reps: createTestReps({lower: 2}, 'minute')});

/**
 * One set with 2 rounds, so two exercises give pages 0 to 3 and the end slide at 4.
 */
const slideOf = (...exercises: Parameters<typeof createTestSet>[2][]) =>
  getTrainingExercisesListFromSets([createTestSet('circuit', 2, ...exercises)])[0]!;

// Each exercise takes 30 + 10 seconds, so a round takes 120 and both rounds take 240. The second
// case has 2 minutes of work in each of 2 rounds, which also makes 240 seconds.
it('adds up the exercises and rests of a circuit', () => {
  expect(
    getTotalExerciseDuration(
      slideOf(createTimedExercise('A', 30, 10), createTimedExercise('B', 30, 10), createTimedExercise('C', 30, 10)),
    ),
  ).toBe(240_000);
  expect(getTotalExerciseDuration(slideOf(hold))).toBe(240_000);
});

/** A session without completed sets. */
function openSession() {
  // Each exercise and round must keep the same atom between lookups. Otherwise a screen would
  // write to one atom and the test would read another.
  const items = new Map<string, PerformanceItem>();
  const session = createTestSession(ref => {
    const id = getTrainingPerformanceItemId(ref);
    const open: PerformanceItemState = {isCompleted: false, wasChangedManually: false};
    if (!items.has(id)) items.set(id, {atom: atom(open), metadata: {} as PerformanceItem['metadata']});
    return items.get(id);
  });
  const getAtom = (uniqueExerciseId: string, roundIndex: number) =>
    session.getPerformanceItem({uniqueExerciseId, roundIndex})!.atom;
  return {session, getAtom, read: (id: string, round: number) => getDefaultStore().get(getAtom(id, round))};
}

describe('TrainingSessionCircuitScreen', () => {
  // Returns a reader for saved results. Pages start with a fresh session for each call, so
  // completed sets don't leak from one test to another.
  const play = async (slide: TrainingSlide) => {
    const goToNextSet = jest.fn();
    const {session, read} = openSession();
    await renderScreen(TrainingSessionCircuitScreen, {params: {set: slide, sessionContext: session, goToNextSet}});
    return {read, goToNextSet};
  };
  /** Phones send scroll events for both swipes and scrolling by the app. */
  const scrollTo = (page: number) => {
    // The page follows from the horizontal offset: at a width of 400, page 2 is at 800. The extra
    // 100 ms let the effects of the page change run.
    const contentOffset = {x: page * Dimensions.get('window').width, y: 0};
    fireEvent.scroll(screen.getByTestId('CircuitPages'), {nativeEvent: {contentOffset}});
    advanceTime(100);
  };
  const pressCheckbox = () => fireEvent.press(screen.getByRole('checkbox'));
  /** Unlike the automatic start, at a known time. */
  const startTimer = () => {
    // Leaving page 0 pauses the timer that started by itself, and the button then starts it at a
    // known moment. The 3 seconds cover the countdown, which isn't part of the elapsed time.
    scrollTo(1);
    scrollTo(0);
    fireEvent.press(screen.getByRole('button', {name: 'Start'}));
    advanceTime(3000);
  };

  it('moves to the next exercise, and starts its timer after the rest', async () => {
    const {read} = await play(slideOf(createTimedExercise('A', 30, 10), createTimedExercise('B', 40, 0)));
    // The first page starts without a press. After the 3 seconds of countdown, 12 seconds of work
    // are saved as 12 reps, together with the weight of the fixture.
    advanceTime(100);
    expect(screen.getByText('Get ready')).toBeVisible();
    advanceTime(3000);
    advanceTime(12_000);
    pressCheckbox();
    expect(read('A', 0)).toMatchObject({isCompleted: true, repsDone: 12, weight: 40});
    scrollTo(1);
    expect(screen.getByText('Rest for')).toBeVisible();
    fireEvent.press(screen.getByText('Skip'));
    advanceTime(100);
    expect(screen.getByText('Get ready')).toBeVisible();
  });

  it('doesn’t start a timer automatically after a swipe, even if a rest ends', async () => {
    await play(slideOf(createTimedExercise('A', 30, 10), createTimedExercise('B', 40, 0)));
    advanceTime(100);
    // Completing page 0 asks for page 1 to start after the rest. Scrolling to page 1 is the app's
    // own move, but going on to page 2 counts as a swipe and withdraws that request. After the
    // skipped rest, the text for an idle timer therefore appears on both pages instead of the
    // countdown.
    pressCheckbox();
    scrollTo(1);
    scrollTo(2);
    fireEvent.press(screen.getByText('Skip'));
    advanceTime(100);
    expect(screen.getByText('Time left')).toBeVisible();
    scrollTo(1);
    expect(screen.getByText('Time left')).toBeVisible();
  });

  it('saves the planned time if an exercise is checked immediately after its start', async () => {
    const {read} = await play(slideOf(createTimedExercise('A', 30, 0)));
    // An elapsed time of 400 ms rounds to 0 seconds, so the planned 30 is saved.
    startTimer();
    advanceTime(400);
    pressCheckbox();
    expect(read('A', 0)).toMatchObject({isCompleted: true, repsDone: 30});
  });

  it('saves the displayed time of a paused exercise after a look at later ones', async () => {
    const {read} = await play(slideOf(createTimedExercise('A', 30, 0), createTimedExercise('B', 40, 0)));
    startTimer();
    advanceTime(12_000);
    // Visiting page 2 may unmount page 0, whose time must then come back from the shared Map. 30
    // planned seconds minus 12 elapsed leave 00:18.
    [1, 2, 1, 0].forEach(scrollTo);
    expect(screen.getByText('00:18')).toBeVisible();
    pressCheckbox();
    expect(read('A', 0)).toMatchObject({isCompleted: true, repsDone: 12});
  });

  it('saves fractions of minutes', async () => {
    const {read} = await play(slideOf(hold));
    // The steps are separate so that React can handle the automatic start and the end of the
    // countdown in between. The remaining 90 seconds are 1.5 minutes.
    advanceTime(100);
    advanceTime(3000);
    advanceTime(90_000);
    pressCheckbox();
    expect(read('hold', 0)).toMatchObject({isCompleted: true, repsDone: 1.5});
  });
});

it('lists each round if a set is completed, and saves the displayed values of a checked row', async () => {
  const {session, getAtom, read} = openSession();
  const slide = slideOf(createTimedExercise('A', 30, 10), createTimedExercise('B', 40, 20));
  const Slide = () => (
    <TrainingSessionProvider value={session}>
      <TrainingExerciseProvider slide={slide}>
        <TrainingSetSlideProvider slideIndex={0} goToNextSet={jest.fn()}>
          <TrainingSessionScreenSetCircuit />
        </TrainingSetSlideProvider>
      </TrainingExerciseProvider>
    </TrainingSessionProvider>
  );
  await renderScreen(Slide);
  expect(screen.getByText('Rest between rounds 20 sec')).toBeVisible();
  expect(screen.getByText('Total time 3 min, 20 sec')).toBeVisible();
  expect(screen.queryByText('Round 1 of 2')).toBeNull();
  // Expansion is checked when the slide gains focus, so a new render is needed to notice the
  // completed set. The atoms outlive the unmount because the session and the store are kept.
  screen.unmount();

  getDefaultStore().set(getAtom('B', 1), old => ({...old, isCompleted: true}));
  await renderScreen(Slide);
  expect(screen.getAllByRole('checkbox', {checked: true})).toHaveLength(1);
  expect(screen.getByText('Round 2 of 2')).toBeVisible();
  // The list names A once per round, and the first match is round 1. Its planned 30 seconds and
  // weight of 40 are saved although nothing was entered.
  fireEvent.press(screen.getAllByRole('checkbox', {name: 'A'})[0]!);
  expect(read('A', 0)).toMatchObject({isCompleted: true, repsDone: 30, weight: 40});
});
