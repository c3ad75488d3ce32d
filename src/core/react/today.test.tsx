import {act, renderHook} from '@testing-library/react-native';

import {setAppState} from '@testing/setAppState';

import {useNow, useToday} from './today';

const at = (day: number, hour: number, minute = 0, second = 0) => new Date(2027, 2, day, hour, minute, second);

/** The app comes to the front. Its timers have slept with the phone. */
const comeBackAt = (time: Date) => {
  jest.setSystemTime(time);
  setAppState('active');
};
const pass = (seconds: number) => act(() => jest.advanceTimersByTime(seconds * 1000));

beforeEach(() => {
  jest.useFakeTimers({now: at(10, 23, 58, 30)});
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

/** Every value that was drawn, each once. */
function watch(useDate: () => Date) {
  const drawn = new Set<Date>();
  const {unmount} = renderHook(() => drawn.add(useDate()));
  return {drawn, unmount};
}

it('is another day at midnight, with the app in the hand, and the same object until then', () => {
  const {drawn} = watch(useToday);
  pass(89);
  expect([...drawn]).toEqual([at(10, 0)]);
  pass(1);
  expect([...drawn]).toEqual([at(10, 0), at(11, 0)]);
  pass(24 * 60 * 60);
  expect([...drawn]).toEqual([at(10, 0), at(11, 0), at(12, 0)]);
});

it('moves on with each minute', () => {
  const {drawn} = watch(useNow);
  pass(30);
  pass(59);
  expect([...drawn]).toEqual([at(10, 23, 58), at(10, 23, 59)]);
  pass(1);
  expect([...drawn]).toEqual([at(10, 23, 58), at(10, 23, 59), at(11, 0)]);
});

it('doesn’t fall back an hour with the clocks', () => {
  const now = new Date('2027-11-07T06:30:00Z'); // 1:30 for the second time
  jest.setSystemTime(now);
  expect([...watch(useNow).drawn]).toEqual([now]);
});

it('stays in its minute while the clock goes on under it', () => {
  let time = at(10, 23, 58, 30).getTime();
  jest.spyOn(Date, 'now').mockImplementation(() => time++);
  expect([...watch(useNow).drawn]).toEqual([at(10, 23, 58)]);
});

it('is the day on which the app comes back', () => {
  const {drawn} = watch(useToday);
  comeBackAt(at(13, 7));
  expect([...drawn]).toEqual([at(10, 0), at(13, 0)]);
});

it('is right from the first frame on, after days on which nobody has asked', () => {
  watch(useToday).unmount();
  expect(jest.getTimerCount()).toBe(0);
  jest.setSystemTime(at(13, 7));
  expect([...watch(useToday).drawn]).toEqual([at(13, 0)]);
});

it('follows the phone into another time zone', () => {
  const {drawn} = watch(useToday);
  // From New York to Greenwich, where it is the next morning.
  jest.spyOn(Date.prototype, 'setHours').mockImplementation(function (this: Date, hours) {
    return this.setUTCHours(hours, 0, 0, 0);
  });
  pass(30);
  expect([...drawn]).toEqual([at(10, 0), new Date('2027-03-11T00:00Z')]);
});
