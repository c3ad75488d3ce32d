/*
 * Runs the hook on fake timers, which also control `Date.now()`, so the measured times are exact.
 * The cases cover pausing, a clock that jumps ahead, and an initial elapsed time.
 */
import {act, renderHook} from '@testing-library/react-native';

import {useTimer} from './useTimer';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const advanceTime = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

describe('useTimer', () => {
  const open = (options: Partial<Parameters<typeof useTimer>[0]>) => {
    const onComplete = jest.fn();
    const {result} = renderHook(() => useTimer({durationInSeconds: 30, onComplete, ...options}));
    return {result, onComplete};
  };

  it('counts whole seconds, without pauses', () => {
    const {result} = open({});
    expect(result.current.getElapsedTimeMs()).toBe(0);
    act(result.current.start);
    advanceTime(12_400);
    // The last tick was at 12 s: 30 - 12 = 18.
    expect(result.current.remainingTimeSeconds).toBe(18);
    act(result.current.pause);
    advanceTime(60_000);
    expect(result.current).toMatchObject({isPaused: true, remainingTimeSeconds: 18});
    // Taken from the clock instead of the last tick, and without the 60 s pause.
    expect(result.current.getElapsedTimeMs()).toBe(12_400);
    act(result.current.start);
    advanceTime(600);
    // 12.4 s + 0.6 s reaches the tick at 13 s: 30 - 13 = 17.
    expect(result.current.remainingTimeSeconds).toBe(17);
  });

  it('ends on the next tick if the time was over while the phone slept', () => {
    const {result, onComplete} = open({});
    act(result.current.start);
    // Moves the clock without firing timers.
    jest.setSystemTime(Date.now() + 45_000);
    advanceTime(1000);
    // The 45 s jump plus the 1 s advanced. The display stops at the duration of 30 s.
    expect(onComplete).toHaveBeenCalledWith(46_000);
    expect(result.current).toMatchObject({hasEnded: true, isPlaying: false, remainingTimeSeconds: 0});
  });

  it('starts at the initial elapsed time, until it is reset', () => {
    const {result} = open({initialElapsedTimeMs: 20_000});
    expect(result.current.remainingTimeSeconds).toBe(10);
    expect(result.current.getElapsedTimeMs()).toBe(20_000);
    act(result.current.start);
    advanceTime(1000);
    // Continues from 20 s: 30 - 21 = 9.
    expect(result.current.remainingTimeSeconds).toBe(9);
    act(result.current.reset);
    act(result.current.start);
    advanceTime(1000);
    // The reset cleared the initial time: 30 - 1 = 29.
    expect(result.current.remainingTimeSeconds).toBe(29);
  });
});
