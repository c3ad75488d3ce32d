/*
 * Tests the timer screens inside a real navigation stack, and the ring and the rest bar on their
 * own. Time is faked in two ways: running seconds fire the timers, while a sleeping phone only
 * moves the clock, so that catching up can be checked. Most expectations concern the open routes,
 * since a timer that ends twice would close one screen too many. Sounds are replaced by mocks that
 * only count calls.
 */
import {act, fireEvent, screen} from '@testing-library/react-native';
import {type ComponentType, useState} from 'react';

import {navigationRef} from '@/core/navigation';
import {preparedSounds} from '@/shared/playback';
import {playbackManager} from '@/shared/playback/playbackManager';
import {Text} from '@/ui';
import {createStack, getOpenRoutes, openRoute} from '@testing/createStack';
import {renderScreen} from '@testing/renderScreen';

import {ActivityScreenTimedExercise} from './ActivityScreenTimedExercise';
import {CircularTimer} from './CircularTimer';
import {RestAfterExerciseScreen} from './RestAfterExerciseScreen';
import {RestCounter} from './RestCounter';

const bell = jest.spyOn(preparedSounds.bellDing, 'play').mockReturnValue();
const countIn = jest.spyOn(preparedSounds.countTo3, 'play').mockReturnValue();
const stopSounds = jest.spyOn(playbackManager, 'stopAndUnload').mockResolvedValue();

beforeEach(() => {
  jest.useFakeTimers();
  // Resets the call counts but keeps the stubbed return values, so the sounds stay silent in every
  // test.
  jest.clearAllMocks();
  // Warnings about functions in route parameters.
  jest.spyOn(console, 'warn').mockImplementation();
});
afterEach(() => jest.useRealTimers());

/** One second at a time, because each render starts new timers. */
const advanceSeconds = (seconds: number) => {
  for (let second = 0; second < seconds; second++) act(() => jest.advanceTimersByTime(1000));
};
/** Simulates a sleeping phone: the clock moves on, but timers don’t run. */
const sleep = (seconds: number) => jest.setSystemTime(Date.now() + seconds * 1000);
const press = (name: string) => fireEvent.press(screen.getByRole('button', {name}));

const Stack = createStack();
const Other = ({route: {name}}: {route: {name: string}}) => <Text>{name}</Text>;

const Screens = () => (
  <Stack.Navigator screenOptions={{headerShown: false}}>
    <Stack.Screen name="Start" component={Other} />
    <Stack.Screen name="Workout" component={Other} />
    <Stack.Screen name="Chat" component={Other} />
    <Stack.Screen name="TimedExerciseScreen" component={ActivityScreenTimedExercise} />
    <Stack.Screen name="RestAfterExerciseScreen" component={RestAfterExerciseScreen} />
  </Stack.Navigator>
);

const show = (Screen: ComponentType) => renderScreen(Screen, {account: null});

/** Opens a timer screen on top of the workout. */
async function open(name: string, params: object) {
  await show(Screens);
  // Puts two routes below the timer. If it went back twice, "Workout" would be missing from the
  // open routes.
  openRoute('Workout');
  openRoute(name, {cardHeader: 'Superset', cardText: 'Squat / Lunge', ...params});
}
const atWorkout = ['Start', 'Workout'];

describe('the rest between two sets', () => {
  const rest = (duration: number) => open('RestAfterExerciseScreen', {duration});

  it('shows the next exercise, and closes when the time is up', async () => {
    await rest(75);
    expect(screen.getByText('Squat / Lunge')).toBeVisible();
    expect(screen.getByText('01:15')).toBeVisible();
    advanceSeconds(74);
    expect(screen.getByText('00:01')).toBeVisible();
    advanceSeconds(1);
    expect(getOpenRoutes()).toEqual(atWorkout);
  });

  it('keeps counting while the phone sleeps', async () => {
    await rest(90);
    advanceSeconds(10);
    // 10 seconds running, 39 asleep and 1 running make 50 of 90, which leaves 40.
    sleep(39);
    advanceSeconds(1);
    expect(screen.getByText('00:40')).toBeVisible();
    // The end passes during the sleep, so the first tick afterwards has to close the screen.
    sleep(600);
    advanceSeconds(1);
    expect(getOpenRoutes()).toEqual(atWorkout);
  });

  it.each([
    ['is double-tapped', (pressSkip: () => void) => pressSkip()],
    ['is tapped while going back', () => navigationRef.goBack()],
  ])('closes only one screen if "Skip" %s', async (_, leave) => {
    await rest(10);
    // Stops one second before the end, so that the last second below makes the timer expire
    // together with the presses.
    advanceSeconds(9);
    // Looked up beforehand, because the second press needs the button even if the screen is
    // already leaving.
    const skip = screen.getByRole('button', {name: 'Skip'});
    const pressSkip = () => fireEvent.press(skip);
    // A single `act` keeps React from flushing renders between the steps. Two presses, or going
    // back and a press, then meet the end of the time, and only one of them may close a screen.
    act(() => {
      leave(pressSkip);
      pressSkip();
      jest.advanceTimersByTime(1000);
    });
    expect(getOpenRoutes()).toEqual(atWorkout);
  });

  it('doesn’t close a screen that was opened on top', async () => {
    await rest(10);
    openRoute('Chat');
    // The rest of 10 seconds runs out beneath the chat. It must wait, and close itself once the
    // chat is gone.
    advanceSeconds(20);
    expect(getOpenRoutes()?.at(-1)).toBe('Chat');
    act(() => navigationRef.goBack());
    expect(getOpenRoutes()).toEqual(atWorkout);
  });
});

describe('a timed exercise', () => {
  // Like the player.
  const onComplete = jest.fn(() => navigationRef.goBack());
  // The exercise screen doesn't navigate by itself, so the mock has to go back for it to close.
  const start = (duration: number) => open('TimedExerciseScreen', {duration, onComplete});

  it('starts with a countdown, plays a bell at the end, and records the full time once', async () => {
    await start(90);
    expect(screen.getByText('Starts in')).toBeVisible();
    expect(screen.getByText('3')).toBeVisible();
    // The buttons appear only after the count-in.
    expect(screen.queryByRole('button', {name: 'Complete'})).toBeNull();
    expect(countIn).toHaveBeenCalledTimes(1);
    advanceSeconds(3);
    expect(screen.getByText('01:30')).toBeVisible();
    expect(screen.getByText('Out of 01:30')).toBeVisible();
    advanceSeconds(89);
    expect(bell).not.toHaveBeenCalled();
    advanceSeconds(1);
    expect(bell).toHaveBeenCalledTimes(1);
    expect(onComplete.mock.calls).toEqual([[90]]);
    expect(getOpenRoutes()).toEqual(atWorkout);
  });

  it.each([
    ['Complete', 20],
    ['Close', 60],
  ])('"%s" after 20 of 60 seconds records %i', async (button, recorded) => {
    await start(60);
    // 3 seconds of count-in and 20 of exercise.
    advanceSeconds(23);
    const control = screen.getByRole('button', {name: button});
    fireEvent.press(control);
    // The second press must neither record nor stop the sounds again.
    fireEvent.press(control);
    // "Complete" records the 20 elapsed seconds, "Close" the full 60.
    expect(onComplete.mock.calls).toEqual([[recorded]]);
    expect(stopSounds).toHaveBeenCalledTimes(button === 'Close' ? 1 : 0);
  });

  it('doesn’t count pauses, and starts again after a reset', async () => {
    await start(60);
    // After the count-in, 10 seconds have run and 50 are left. In each round below, neither the
    // 100 seconds asleep nor the 5 awake count, only the one after resuming: 49, then 48.
    advanceSeconds(13);
    for (const left of ['00:49', '00:48']) {
      press('Pause');
      sleep(100);
      advanceSeconds(5);
      press('Resume');
      advanceSeconds(1);
      expect(screen.getByText(left)).toBeVisible();
    }
    // Resetting while paused also checks that the new timer runs without a press on "Resume".
    press('Pause');
    press('Reset');
    expect(screen.getByText('Starts in')).toBeVisible();
    expect(countIn).toHaveBeenCalledTimes(2);
    // 3 seconds of count-in and 1 of exercise leave 59.
    advanceSeconds(4);
    expect(screen.getByText('00:59')).toBeVisible();
  });

  it('includes the time after the countdown if the phone slept through it', async () => {
    await start(60);
    // 13 seconds pass in total. The count-in takes 3 of them, and the other 10 are deducted from
    // the 60.
    sleep(12);
    advanceSeconds(1);
    expect(screen.getByText('00:50')).toBeVisible();
  });

  it('records nothing when the client goes back', async () => {
    await start(60);
    advanceSeconds(10);
    // Leaves without any button of the timer. The unmounted timer must stay silent long after its
    // end would have come.
    act(() => navigationRef.goBack());
    advanceSeconds(100);
    expect(onComplete).not.toHaveBeenCalled();
    expect(bell).not.toHaveBeenCalled();
  });
});

it('a circular timer without remaining time completes immediately, once', async () => {
  const onUpdate = jest.fn();
  const onComplete = jest.fn();
  // A negative rest stands for a timer whose end passed before it was mounted.
  const times = {duration: 30, initialRemainingTime: -5, onUpdate, onComplete};
  await show(() => <CircularTimer {...times} label="Rest" isPlaying isCountDown={false} />);
  advanceSeconds(1);
  // Only 0 is reported, neither -5 nor the 30 it would start from. The text shows the elapsed
  // time, which stops at the full duration: 00:30, not 00:35.
  expect(onUpdate.mock.calls).toEqual([[0]]);
  expect(onComplete).toHaveBeenCalledTimes(1);
  expect(screen.getByText('00:30')).toBeVisible();
});

describe('the rest timer bar', () => {
  const onComplete = jest.fn();
  // A placeholder until `Bar` renders and assigns a function that sets its state. This lets a test
  // start a rest from outside, so `Bar` must be shown first.
  let startRest = (_secondsAgo: number, _durationSec?: number) => undefined as void;
  function Bar() {
    const [rest, setRest] = useState<{startTime: Date; durationSec: number} | null>(null);
    startRest = (secondsAgo, durationSec = 90) =>
      act(() => setRest({startTime: new Date(Date.now() - secondsAgo * 1000), durationSec}));
    return rest && <RestCounter {...rest} onComplete={onComplete} />;
  }

  it('counts down, and restarts for a new rest', async () => {
    await show(Bar);
    startRest(0);
    expect(screen.getByText('01:30')).toBeVisible();
    advanceSeconds(45);
    expect(screen.getByText('00:45')).toBeVisible();
    // The duration is the same, but the clock has moved on by 45 seconds. The new start time alone
    // has to restart the timer, and the old one mustn't call `onComplete` as well.
    startRest(0);
    expect(screen.getByText('01:30')).toBeVisible();
    advanceSeconds(89);
    expect(onComplete).not.toHaveBeenCalled();
    advanceSeconds(1);
    expect(onComplete).toHaveBeenCalledTimes(1);
  });

  it('shows hours, can be skipped, and completes if its end has passed', async () => {
    await show(Bar);
    startRest(0, 5400);
    expect(screen.getByText('01:30:00')).toBeVisible();
    press('Skip');
    expect(onComplete).toHaveBeenCalledTimes(1);
    // This rest of 90 seconds began 100 seconds ago, so it completes right after it's mounted.
    // Together with the skip, that makes two calls.
    startRest(100);
    advanceSeconds(1);
    expect(onComplete).toHaveBeenCalledTimes(2);
  });
});
