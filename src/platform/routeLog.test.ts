/*
 * Drives the route log with a fake clock and checks the segments, positions and stored entries
 * that result. Each test starts with a route opened at 100 seconds, and afterwards only the route
 * under the current key is cleared.
 */
import {keyValueStore} from './keyValueStore';
import {routeLog} from './routeLog';

const setTime = (getSegmentTimes: number) => jest.setSystemTime(getSegmentTimes * 1000);
/**
 * The timestamps are independent of the fake clock: `add` compares the current time with the
 * segment's start and uses timestamps only as data to store and sort.
 */
const position = (timestamp: number) => ({latitude: 60.123456789, longitude: -25.1, speed: null, timestamp});
const getSegmentTimes = () => routeLog.getSegments().map(({from, to}) => [from / 1000, to === null ? null : to / 1000]);
const getStoredValues = () => keyValueStore.keys().map(key => keyValueStore.get(key)!);

beforeEach(() => {
  jest.useFakeTimers();
  setTime(100);
  routeLog.begin();
});
afterEach(() => {
  routeLog.clear();
  jest.useRealTimers();
});

it('stores a segment between pauses separately, without positions from its first second', () => {
  // One millisecond before the limit of 100,000 + 1000, so `add` still refuses.
  jest.setSystemTime(100_999);
  expect(routeLog.add([position(1)])).toBe(false);
  setTime(101);
  expect(routeLog.add([position(2), position(3)])).toBe(true);
  setTime(110);
  routeLog.pause();
  expect(routeLog.add([position(4)])).toBe(false);
  setTime(200);
  routeLog.resume();
  setTime(201);
  routeLog.add([position(5)]);
  setTime(202);
  routeLog.pause();
  expect(routeLog.readPositions()).toEqual([[position(2), position(3)], [position(5)]]);
  expect(getSegmentTimes()).toEqual([
    [100, 110],
    [200, 202],
  ]);
});

it('sorts positions that arrive late', () => {
  setTime(101);
  routeLog.add([position(5), position(6)]);
  routeLog.add([position(3), position(4)]);
  expect(routeLog.readPositions()).toEqual([[3, 4, 5, 6].map(position)]);
  expect(routeLog.getLastPosition()).toEqual(position(6));
});

it('keeps a user’s route while another user records one', () => {
  setTime(101);
  routeLog.add([position(1)]);
  routeLog.switchTo('first'); // migrates the key of older versions
  setTime(110);
  routeLog.switchTo('second');
  expect([routeLog.isOpen(), routeLog.readPositions()]).toEqual([false, []]);
  routeLog.begin();
  setTime(120);
  routeLog.add([position(2)]);
  routeLog.clear();
  routeLog.switchTo('first');
  expect(routeLog.readPositions()).toEqual([[position(1)]]);
  // The segment ends at 101, when its last position was added, and not at 110, because switching
  // closes it at `seenAt`.
  expect(getSegmentTimes()).toEqual([[100, 101]]);
  routeLog.clear();
  // `clear` keeps the entry that names the current key, which would make later tests use `first`.
  keyValueStore.remove(...keyValueStore.keys());
});

// The first text fails to parse. The others parse, but throw when `read` goes through their
// segments, and both cases end in its `catch`.
it.each(['{"stretches":', '{}', '[]', '{"stretches":[null]}'])('ignores invalid stored data: %s', text => {
  keyValueStore.set('RECORDED_ROUTE', text);
  expect([routeLog.isOpen(), routeLog.getSegments()]).toEqual([false, []]);
});

it('stores a long route in small chunks, and deletes all of them', () => {
  setTime(101);
  const route = Array.from({length: 7200}, (_, second) => position(second));
  // Added one by one, because a single call writes all its positions to the same chunk.
  const longest = Math.max(...route.map(point => (routeLog.add([point]), getStoredValues().at(-1)!.length)));
  expect(longest).toBeLessThan(3000);
  expect(routeLog.readPositions()).toEqual([route]);
  routeLog.clear();
  expect(getStoredValues()).toEqual([]);
});

// The limit itself still counts as short: 170 is exactly 60 seconds after `keepAlive` at 110,
// while 171 exceeds it and ends the segment at 110.
it.each([
  {title: 'continues without a pause after a short interruption', returnedAt: 170, expected: null},
  {title: 'counts a long interruption as a pause', returnedAt: 171, expected: 110},
])('$title', ({returnedAt, expected}) => {
  setTime(110);
  routeLog.keepAlive();
  setTime(returnedAt);
  routeLog.resumeAfterRestart();
  expect(getSegmentTimes()).toEqual([[100, expected]]);
});
