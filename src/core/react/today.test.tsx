/*
 * Runs `useToday` and `useNow` on a fake clock that starts at 23:58:30 on 10 March 2027, 90
 * seconds before midnight. The tests render a hook through `renderDate`, move time with `advance`
 * or `returnAt`, and compare the dates rendered so far. Both hooks keep their last date at module
 * level, so it carries over from one test to the next.
 */
import {act, renderHook} from '@testing-library/react-native';

import {setAppState} from '@testing/setAppState';

import {useNow, useToday} from './today';

const at = (day: number, hour: number, minute = 0, second = 0) => new Date(2027, 2, day, hour, minute, second);

/** The app returns to the foreground. Timers were paused in the background. */
const returnAt = (time: Date) => {
  // Moves the clock without running the timers that are due, so the new date can only come from
  // the app state listener.
  jest.setSystemTime(time);
  setAppState('active');
};
const advance = (seconds: number) => act(() => jest.advanceTimersByTime(seconds * 1000));

beforeEach(() => {
  jest.useFakeTimers({now: at(10, 23, 58, 30)});
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

/** Collects the distinct values that were rendered. */
function renderDate(useDate: () => Date) {
  // A `Set` compares dates by identity, so a second object for the same time would be collected
  // too and fail the test.
  const rendered = new Set<Date>();
  const {unmount} = renderHook(() => rendered.add(useDate()));
  return {rendered, unmount};
}

it('useToday changes at midnight and returns the same object until then', () => {
  const {rendered} = renderDate(useToday);
  advance(89);
  expect([...rendered]).toEqual([at(10, 0)]);
  advance(1);
  expect([...rendered]).toEqual([at(10, 0), at(11, 0)]);
  advance(24 * 60 * 60);
  expect([...rendered]).toEqual([at(10, 0), at(11, 0), at(12, 0)]);
});

it('useNow changes every minute', () => {
  const {rendered} = renderDate(useNow);
  advance(30);
  advance(59);
  expect([...rendered]).toEqual([at(10, 23, 58), at(10, 23, 59)]);
  advance(1);
  expect([...rendered]).toEqual([at(10, 23, 58), at(10, 23, 59), at(11, 0)]);
});

it('useNow is correct in the hour that repeats when the clocks go back', () => {
  const now = new Date('2027-11-07T06:30:00Z'); // 1:30 for the second time
  jest.setSystemTime(now);
  expect([...renderDate(useNow).rendered]).toEqual([now]);
});

it('useNow returns the same minute if time passes during the render', () => {
  let time = at(10, 23, 58, 30).getTime();
  // Consecutive reads differ by a millisecond. Without rounding and caching, the hook would get a
  // new snapshot on each read.
  jest.spyOn(Date, 'now').mockImplementation(() => time++);
  expect([...renderDate(useNow).rendered]).toEqual([at(10, 23, 58)]);
});

it('useToday updates when the app returns to the foreground on another day', () => {
  const {rendered} = renderDate(useToday);
  returnAt(at(13, 7));
  expect([...rendered]).toEqual([at(10, 0), at(13, 0)]);
});

it('useToday is correct on the first render, even if it was last used days ago', () => {
  // Leaves 10 March in the module's cache with no timer to refresh it.
  renderDate(useToday).unmount();
  expect(jest.getTimerCount()).toBe(0);
  jest.setSystemTime(at(13, 7));
  expect([...renderDate(useToday).rendered]).toEqual([at(13, 0)]);
});

it('useToday updates when the time zone changes', () => {
  const {rendered} = renderDate(useToday);
  // From New York to London, where it is already the next day.
  jest.spyOn(Date.prototype, 'setHours').mockImplementation(function (this: Date, hours) {
    // `startOfToday` calls `setHours`, so days now start at midnight UTC. 23:59 in New York is
    // 04:59 UTC on 11 March.
    return this.setUTCHours(hours, 0, 0, 0);
  });
  advance(30);
  expect([...rendered]).toEqual([at(10, 0), new Date('2027-03-11T00:00Z')]);
});
