/*
 * Measures the bar's width under fake timers by rendering a timer together with its bar and
 * reading the animated style back as a whole percentage. The component stores the timer in a
 * module variable on each render, so a test can call its methods between renders. Reading the
 * width itself advances the clock by 20 ms, which the rounding absorbs at these durations.
 */
import {act, render, screen} from '@testing-library/react-native';
import Animated, {getAnimatedStyle} from 'react-native-reanimated';

import {useTimer} from './useTimer';
import {useTimerBar} from './useTimerBar';

let timer: ReturnType<typeof useTimer>;

function Bar({seconds, from}: {seconds: number; from?: number}) {
  timer = useTimer({durationInSeconds: seconds, initialElapsedTimeMs: from, onComplete: () => undefined});
  return <Animated.View testID="bar" style={useTimerBar(timer, seconds)} />;
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const advanceTime = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));
const getPercent = () => {
  // The style is updated on the next frame.
  advanceTime(20);
  return Math.round(parseFloat(String(getAnimatedStyle(screen.getByTestId('bar')).width)));
};

it('shows the progress of a timer that is running, paused or reset', () => {
  render(<Bar seconds={20} from={5000} />);
  expect(getPercent()).toBe(25);
  act(timer.start);
  advanceTime(5000);
  expect(getPercent()).toBe(50);
  // About 10 of 20 seconds have elapsed, so doubling the duration must rescale the running bar to
  // 10 / 40 = 25%.
  screen.rerender(<Bar seconds={40} />);
  expect(getPercent()).toBe(25);
  advanceTime(10_000);
  expect(getPercent()).toBe(50);

  act(timer.pause);
  advanceTime(5000);
  expect(getPercent()).toBe(50);
  act(timer.reset);
  expect(getPercent()).toBe(0);
});

it('returns to 0 if the timer is reset within the first second', () => {
  render(<Bar seconds={10} />);
  act(timer.start);
  advanceTime(800);
  act(timer.pause);
  expect(getPercent()).toBe(8);
  act(timer.reset);
  expect(getPercent()).toBe(0);
});
