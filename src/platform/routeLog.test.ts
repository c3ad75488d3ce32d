import {keyValueStore} from './keyValueStore';
import {routeLog} from './routeLog';

const at = (seconds: number) => jest.setSystemTime(seconds * 1000);
const position = (timestamp: number) => ({latitude: 60.123456789, longitude: -25.1, speed: null, timestamp});
const seconds = () => routeLog.getStretches().map(({from, to}) => [from / 1000, to === null ? null : to / 1000]);
const storedTexts = () => keyValueStore.keys().map(key => keyValueStore.get(key)!);

beforeEach(() => {
  jest.useFakeTimers();
  at(100);
  routeLog.begin();
});
afterEach(() => {
  routeLog.clear();
  jest.useRealTimers();
});

it('keeps the stretches between pauses apart, without what comes in the first second of each', () => {
  jest.setSystemTime(100_999);
  expect(routeLog.add([position(1)])).toBe(false);
  at(101);
  expect(routeLog.add([position(2), position(3)])).toBe(true);
  at(110);
  routeLog.pause();
  expect(routeLog.add([position(4)])).toBe(false);
  at(200);
  routeLog.resume();
  at(201);
  routeLog.add([position(5)]);
  at(202);
  routeLog.pause();
  expect(routeLog.readPositions()).toEqual([[position(2), position(3)], [position(5)]]);
  expect(seconds()).toEqual([
    [100, 110],
    [200, 202],
  ]);
});

it('puts positions that come late where they belong', () => {
  at(101);
  routeLog.add([position(5), position(6)]);
  routeLog.add([position(3), position(4)]);
  expect(routeLog.readPositions()).toEqual([[3, 4, 5, 6].map(position)]);
  expect(routeLog.getLastPosition()).toEqual(position(6));
});

it('leaves a route where it is while another person records theirs', () => {
  at(101);
  routeLog.add([position(1)]);
  routeLog.turnTo('first'); // from where older versions kept it
  at(110);
  routeLog.turnTo('second');
  expect([routeLog.isOpen(), routeLog.readPositions()]).toEqual([false, []]);
  routeLog.begin();
  at(120);
  routeLog.add([position(2)]);
  routeLog.clear();
  routeLog.turnTo('first');
  expect(routeLog.readPositions()).toEqual([[position(1)]]);
  expect(seconds()).toEqual([[100, 101]]);
  routeLog.clear();
  keyValueStore.remove(...keyValueStore.keys());
});

it.each(['{"stretches":', '{}', '[]', '{"stretches":[null]}'])(
  'starts without a route that can’t be read: %s',
  text => {
    keyValueStore.set('RECORDED_ROUTE', text);
    expect([routeLog.isOpen(), routeLog.getStretches()]).toEqual([false, []]);
  },
);

it('holds a long route whole, in small pieces, and leaves none behind', () => {
  at(101);
  const route = Array.from({length: 7200}, (_, second) => position(second));
  const longest = Math.max(...route.map(fix => (routeLog.add([fix]), storedTexts().at(-1)!.length)));
  expect(longest).toBeLessThan(3000);
  expect(routeLog.readPositions()).toEqual([route]);
  routeLog.clear();
  expect(storedTexts()).toEqual([]);
});

it.each([
  {title: 'goes on after a short absence', back: 170, expected: null},
  {title: 'pauses since the last sign of life after a long one', back: 171, expected: 110},
])('$title', ({back, expected}) => {
  at(110);
  routeLog.keepAlive();
  at(back);
  routeLog.pickUp();
  expect(seconds()).toEqual([[100, expected]]);
});
