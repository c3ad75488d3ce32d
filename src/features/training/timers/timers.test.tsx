/*
 * Tests the exercise timer and the rest timer with their sounds, on a fake clock that moves only
 * when a test advances it. The exercise tests open the timer by writing `TimerAtom` to jotai's
 * default store, which the rendered component reads because no jotai provider wraps it. The rest
 * tests start a rest through `useRestTimer` inside a session, as a completed set would, and look
 * at one or more timers that share that rest.
 */
import {act, fireEvent, render, screen} from '@testing-library/react-native';
import {getDefaultStore} from 'jotai';
import type {ReactNode} from 'react';
import {initialWindowMetrics, SafeAreaProvider} from 'react-native-safe-area-context';

import {ProfileContext} from '@/core/profile/ProfileProvider';
import {DEFAULT_PROFILE} from '@/core/profile/profileRecord';
import {preparedSounds} from '@/shared/playback';
import {Text} from '@/ui';

import {CircuitRestTimer} from '../circuit/CircuitRestTimer';
import {getTrainingExercisesListFromSets} from '../model/slides';
import {createTestSet} from '../model/testFixtures';
import {TrainingExerciseProvider} from '../model/TrainingExerciseContext';
import {TrainingSessionProvider} from '../model/TrainingSessionContext';
import {createTestSession} from '../set-card/renderInPlayer';
import {TimerAtom} from './timerAtom';
import {TrainingSessionScreenRestTimer} from './TrainingSessionScreenRestTimer';
import {TrainingSessionScreenTimer} from './TrainingSessionScreenTimer';
import {useRestTimer} from './useRestTimer';

/**
 * Replaced by mocks, so that nothing plays and the calls can be counted.
 */
const bell = jest.spyOn(preparedSounds.bellDing, 'play').mockReturnValue();
const countdownSound = jest.spyOn(preparedSounds.countTo3, 'play').mockReturnValue();
const stopSound = jest.spyOn(preparedSounds.countTo3, 'stop').mockReturnValue();

beforeEach(() => {
  jest.useFakeTimers();
  // Clears the recorded calls but keeps the mocked return values, so the spies above stay in place
  // for the next test.
  jest.clearAllMocks();
});
afterEach(() => jest.useRealTimers());

const advanceTime = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

const {trainingTrackerSettings} = DEFAULT_PROFILE.settings;
/**
 * Turns all three sounds on, so a sound that stays away is due to the timers and not to the
 * settings.
 */
const withSounds = {
  ...DEFAULT_PROFILE,
  settings: {
    ...DEFAULT_PROFILE.settings,
    trainingTrackerSettings: {
      ...trainingTrackerSettings!,
      setTimerCountdownSound: true,
      setTimerEndSound: true,
      restTimerEndSound: true,
    },
  },
  loaded: true,
  refetch: () => Promise.resolve(),
};

const Wrapper = ({children}: {children: ReactNode}) => (
  <SafeAreaProvider initialMetrics={initialWindowMetrics}>
    <ProfileContext value={withSounds}>{children}</ProfileContext>
  </SafeAreaProvider>
);

describe('the exercise timer', () => {
  const press = (name: string) => fireEvent.press(screen.getByRole('button', {name}));
  // The timer opens after the first render. Unmounting sets the atom back to null, which keeps the
  // shared store from carrying a timer into the next test.
  const openTimer = (onCompletionChanged = jest.fn()) => {
    const view = render(<TrainingSessionScreenTimer />, {wrapper: Wrapper});
    act(() => getDefaultStore().set(TimerAtom, {durationInSeconds: 30, completed: false, onCompletionChanged}));
    return {onCompletionChanged, ...view};
  };

  it('starts after a countdown of three seconds, and reports when the time is over', () => {
    const {onCompletionChanged} = openTimer();
    press('Start');
    // The second press must not restart the countdown or play its sound again.
    press('Start');
    expect(screen.getByText('Get ready')).toBeVisible();
    expect(countdownSound).toHaveBeenCalledTimes(1);
    advanceTime(3000);
    expect(screen.getByText('00:30')).toBeVisible();
    // 25 of 30 seconds are over. Adding 10 leaves 15 of 40, so 14 seconds later one is left, and
    // the next second ends the timer at 40,000 ms.
    advanceTime(25_000);
    press('+10s');
    expect(screen.getByText('Out of 00:40')).toBeVisible();
    advanceTime(14_000);
    expect(screen.getByText('00:01')).toBeVisible();
    advanceTime(1000);
    expect(onCompletionChanged).toHaveBeenCalledWith(true, 40_000);
    expect(bell).toHaveBeenCalledTimes(1);

    // The bell keeps ringing.
    press('Close');
    expect(screen.queryByTestId('TrainingTimer')).toBeNull();
    // The countdown cleared its flag when it ended, so closing has no sound to stop.
    expect(stopSound).not.toHaveBeenCalled();
  });

  it('never reports more than its duration, even if the phone was asleep', () => {
    const {onCompletionChanged} = openTimer();
    press('Start');
    // Three seconds of countdown and ten of the timer.
    advanceTime(13_000);
    // Moves the clock without firing any timers, as if the phone had slept.
    jest.setSystemTime(Date.now() + 300_000);
    fireEvent.press(screen.getByRole('checkbox', {name: 'Done'}));
    advanceTime(1000);
    // The first call comes from the checkbox, the second from the timer's end. Both are true
    // because the mock never updates `completed`.
    expect(onCompletionChanged.mock.calls).toEqual([
      [true, 30_000],
      [true, 30_000],
    ]);
  });

  it('restarts with the full duration if time was added after its end', () => {
    openTimer();
    press('Start');
    // Three seconds of countdown plus the full 30, so the timer has just ended.
    advanceTime(33_000);
    press('+10s');
    expect(screen.getByText('00:10')).toBeVisible();
    press('Start');
    advanceTime(3000);
    expect(screen.getByText('00:40')).toBeVisible();
  });

  it('stops with its countdown when the screen unmounts', () => {
    const {onCompletionChanged, unmount} = openTimer();
    press('Start');
    unmount();
    expect(stopSound).toHaveBeenCalledTimes(1);
    expect(getDefaultStore().get(TimerAtom)).toBeNull();
    // Long enough for the countdown and the timer to have ended if either had survived the
    // unmount.
    advanceTime(60_000);
    expect(onCompletionChanged).not.toHaveBeenCalled();
  });
});

describe('a rest', () => {
  const [slide] = getTrainingExercisesListFromSets([createTestSet('straight', 3, 'squat')]);
  const session = createTestSession(() => undefined);

  const SetCard = ({rest}: {rest: number}) => {
    const setRest = useRestTimer();
    return <Text onPress={() => setRest({durationInSeconds: rest})}>{`Complete a set with ${rest} s`}</Text>;
  };
  const completeSet = (rest: number) => {
    fireEvent.press(screen.getByText(`Complete a set with ${rest} s`));
    // The rest is rendered after the next card.
    advanceTime(50);
  };
  // The index keys keep the existing timers mounted when `count` grows, so only the added one
  // mounts in the middle of the rest.
  const Slides = ({count}: {count: number}) => (
    <TrainingSessionProvider value={session}>
      <SetCard rest={60} />
      <SetCard rest={45} />
      <TrainingExerciseProvider slide={slide!}>
        {Array.from({length: count}, (_, index) => (
          <TrainingSessionScreenRestTimer key={index} />
        ))}
      </TrainingExerciseProvider>
    </TrainingSessionProvider>
  );

  it('shows the same time on all slides, even if one mounts later, and rings once', () => {
    render(<Slides count={2} />, {wrapper: Wrapper});
    completeSet(60);
    expect(screen.getAllByText('01:00')).toHaveLength(2);
    // With the 50 ms from `completeSet`, the third timer mounts after 20.45 seconds. At 21.05
    // seconds 38.95 are left, shown as 00:39. Had it started from the full duration, it would show
    // a later time than the others.
    advanceTime(20_400);
    screen.rerender(<Slides count={3} />);
    advanceTime(600);
    expect(screen.getAllByText('00:39')).toHaveLength(3);
    advanceTime(39_000);
    expect(screen.queryByText('Rest for')).toBeNull();
    // The first countdown to end clears the shared atom; the others then find a different value
    // and return before the bell.
    expect(bell).toHaveBeenCalledTimes(1);
  });

  it('rings even if the silent timer of a circuit is mounted, too', () => {
    render(
      <TrainingSessionProvider value={session}>
        <SetCard rest={60} />
        <CircuitRestTimer />
        <TrainingExerciseProvider slide={slide!}>
          <TrainingSessionScreenRestTimer />
        </TrainingExerciseProvider>
      </TrainingSessionProvider>,
      {wrapper: Wrapper},
    );
    completeSet(60);
    // A silent countdown waits another 300 ms before it ends the rest, so the one with sound still
    // finds the rest open and rings.
    advanceTime(61_000);
    expect(screen.queryAllByRole('timer')).toHaveLength(0);
    expect(bell).toHaveBeenCalledTimes(1);
  });

  it('restarts with the next set, and ends silently if it is skipped', () => {
    render(<Slides count={1} />, {wrapper: Wrapper});
    completeSet(60);
    advanceTime(30_000);
    // The new rest has another `endsAt` and thus another key, so its countdown mounts afresh with
    // 45 seconds.
    completeSet(45);
    expect(screen.getByText('00:45')).toBeVisible();
    fireEvent.press(screen.getByText('Skip'));
    expect(screen.queryByText('Rest for')).toBeNull();
    // Outlasts the skipped rest, so a countdown that was still running would ring.
    advanceTime(60_000);
    expect(bell).not.toHaveBeenCalled();
  });

  it('doesn’t start outside a session', () => {
    // Without a session there is no rest atom, and `setRest` returns early.
    render(<SetCard rest={60} />);
    completeSet(60);
    render(<Slides count={1} />, {wrapper: Wrapper});
    expect(screen.queryByText('Rest for')).toBeNull();
  });
});
