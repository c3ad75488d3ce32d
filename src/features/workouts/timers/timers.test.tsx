import {act, fireEvent, screen} from '@testing-library/react-native';
import {type ComponentType, useState} from 'react';

import {navigationRef} from '@/core/navigation';
import {playbackManager} from '@/shared/playback/playbackManager';
import {preparedSounds} from '@/shared/playback';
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
  jest.clearAllMocks();
  // The callback among the parameters.
  jest.spyOn(console, 'warn').mockImplementation();
});
afterEach(() => jest.useRealTimers());

/** Second by second, as what is drawn starts timers of its own. */
const pass = (seconds: number) => {
  for (let second = 0; second < seconds; second++) act(() => jest.advanceTimersByTime(1000));
};
/** The phone sleeps: its timers stand still, its clock doesn't. */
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

/** The workout with one of the timers over it. */
async function open(name: string, params: object) {
  await show(Screens);
  openRoute('Workout');
  openRoute(name, {cardHeader: 'Superset', cardText: 'Squat / Lunge', ...params});
}
const atWorkout = ['Start', 'Workout'];

describe('the rest between two sets', () => {
  const rest = (duration: number) => open('RestAfterExerciseScreen', {duration});

  it('names what comes next, and closes itself at its end', async () => {
    await rest(75);
    expect(screen.getByText('Squat / Lunge')).toBeVisible();
    expect(screen.getByText('01:15')).toBeVisible();
    pass(74);
    expect(screen.getByText('00:01')).toBeVisible();
    pass(1);
    expect(getOpenRoutes()).toEqual(atWorkout);
  });

  it('goes on while the phone sleeps', async () => {
    await rest(90);
    pass(10);
    sleep(39);
    pass(1);
    expect(screen.getByText('00:40')).toBeVisible();
    sleep(600);
    pass(1);
    expect(getOpenRoutes()).toEqual(atWorkout);
  });

  it.each([
    ['two presses', (pressSkip: () => void) => pressSkip()],
    ['a press in the moment of going back', () => navigationRef.goBack()],
  ])('goes back by one screen, also on %s', async (_, leave) => {
    await rest(10);
    pass(9);
    const skip = screen.getByRole('button', {name: 'Skip'});
    const pressSkip = () => fireEvent.press(skip);
    act(() => {
      leave(pressSkip);
      pressSkip();
      jest.advanceTimersByTime(1000);
    });
    expect(getOpenRoutes()).toEqual(atWorkout);
  });

  it('leaves a screen alone that was opened over it', async () => {
    await rest(10);
    openRoute('Chat');
    pass(20);
    expect(getOpenRoutes()?.at(-1)).toBe('Chat');
    act(() => navigationRef.goBack());
    expect(getOpenRoutes()).toEqual(atWorkout);
  });
});

describe('a timed exercise', () => {
  // As the player does.
  const onComplete = jest.fn(() => navigationRef.goBack());
  const start = (duration: number) => open('TimedExerciseScreen', {duration, onComplete});

  it('counts the client in, rings at the end, and records the whole time once', async () => {
    await start(90);
    expect(screen.getByText('Starts in')).toBeVisible();
    expect(screen.getByText('3')).toBeVisible();
    expect(screen.queryByRole('button', {name: 'Complete'})).toBeNull();
    expect(countIn).toHaveBeenCalledTimes(1);
    pass(3);
    expect(screen.getByText('01:30')).toBeVisible();
    expect(screen.getByText('Out of 01:30')).toBeVisible();
    pass(89);
    expect(bell).not.toHaveBeenCalled();
    pass(1);
    expect(bell).toHaveBeenCalledTimes(1);
    expect(onComplete.mock.calls).toEqual([[90]]);
    expect(getOpenRoutes()).toEqual(atWorkout);
  });

  it.each([
    ['Complete', 20],
    ['Close', 60],
  ])('"%s" after 20 of 60 seconds records %i', async (button, recorded) => {
    await start(60);
    pass(23);
    const control = screen.getByRole('button', {name: button});
    fireEvent.press(control);
    fireEvent.press(control);
    expect(onComplete.mock.calls).toEqual([[recorded]]);
    expect(stopSounds).toHaveBeenCalledTimes(button === 'Close' ? 1 : 0);
  });

  it('loses no time in its pauses, and starts running after a reset', async () => {
    await start(60);
    pass(13);
    for (const left of ['00:49', '00:48']) {
      press('Pause');
      sleep(100);
      pass(5);
      press('Resume');
      pass(1);
      expect(screen.getByText(left)).toBeVisible();
    }
    press('Pause');
    press('Reset');
    expect(screen.getByText('Starts in')).toBeVisible();
    expect(countIn).toHaveBeenCalledTimes(2);
    pass(4);
    expect(screen.getByText('00:59')).toBeVisible();
  });

  it('counts the time for which the phone slept while it counted in', async () => {
    await start(60);
    sleep(12);
    pass(1);
    expect(screen.getByText('00:50')).toBeVisible();
  });

  it('records nothing when the client goes back', async () => {
    await start(60);
    pass(10);
    act(() => navigationRef.goBack());
    pass(100);
    expect(onComplete).not.toHaveBeenCalled();
    expect(bell).not.toHaveBeenCalled();
  });
});

it('a ring that has no time left ends at once, and says so once', async () => {
  const onUpdate = jest.fn();
  const onComplete = jest.fn();
  const times = {duration: 30, initialRemainingTime: -5, onUpdate, onComplete};
  await show(() => <CircularTimer {...times} label="Rest" isPlaying isCountDown={false} />);
  pass(1);
  expect(onUpdate.mock.calls).toEqual([[0]]);
  expect(onComplete).toHaveBeenCalledTimes(1);
  expect(screen.getByText('00:30')).toBeVisible();
});

describe('the bar of a rest', () => {
  const onComplete = jest.fn();
  let tick = (_secondsAgo: number, _durationSec?: number) => undefined as void;
  function Bar() {
    const [rest, setRest] = useState<{startTime: Date; durationSec: number} | null>(null);
    tick = (secondsAgo, durationSec = 90) =>
      act(() => setRest({startTime: new Date(Date.now() - secondsAgo * 1000), durationSec}));
    return rest && <RestCounter {...rest} onComplete={onComplete} />;
  }

  it('counts from the tick, and anew from the next one', async () => {
    await show(Bar);
    tick(0);
    expect(screen.getByText('01:30')).toBeVisible();
    pass(45);
    expect(screen.getByText('00:45')).toBeVisible();
    tick(0);
    expect(screen.getByText('01:30')).toBeVisible();
    pass(89);
    expect(onComplete).not.toHaveBeenCalled();
    pass(1);
    expect(onComplete).toHaveBeenCalledTimes(1);
  });

  it('tells hours, can be skipped, and is over where its end has passed', async () => {
    await show(Bar);
    tick(0, 5400);
    expect(screen.getByText('01:30:00')).toBeVisible();
    press('Skip');
    expect(onComplete).toHaveBeenCalledTimes(1);
    tick(100);
    pass(1);
    expect(onComplete).toHaveBeenCalledTimes(2);
  });
});
