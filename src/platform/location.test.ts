import {waitFor} from '@testing-library/react-native';
import {startLocationUpdatesAsync} from 'expo-location';

import * as taskManager from '../../__mocks__/expo-task-manager';

import {backgroundTasks} from './backgroundTasks';
import {keyValueStore} from './keyValueStore';
import {routeRecorder} from './location';
import type {Position} from './location.types';
import {routeRecorder as browserRecorder} from './location.web';
import {routeLog} from './routeLog';

const {registerTask, runTask} = taskManager;
const {taskName, isRunning, start, stop, onPositions} = routeRecorder;
const notification = {title: 'Tracking', body: 'Follows your run'};
const fix = (timestamp: number, speed: number | null = 3) => ({
  coords: {latitude: 60, longitude: 25, altitude: 12, accuracy: 4, altitudeAccuracy: 1, heading: 0, speed},
  timestamp,
});

const A_LITTLE_LATER = 1000;

let received: Position[] = [];
let stopListening = () => {};
beforeEach(() => {
  jest.useFakeTimers({doNotFake: ['setTimeout', 'setInterval', 'setImmediate', 'queueMicrotask', 'nextTick']});
  routeLog.begin();
  jest.advanceTimersByTime(A_LITTLE_LATER);
  received = [];
  stopListening = onPositions(positions => void received.push(...positions));
});
afterEach(async () => {
  stopListening();
  await stop();
  jest.useRealTimers();
});

it('writes down and passes on where the phone was, in order', async () => {
  await start(notification);
  await runTask(taskName, {data: {locations: [fix(1), fix(2, -1), fix(3, null)]}});
  const place = {latitude: 60, longitude: 25};
  expect(received).toEqual([
    {...place, speed: 3, timestamp: 1},
    {...place, speed: null, timestamp: 2},
    {...place, speed: null, timestamp: 3},
  ]);
  expect(routeLog.readPositions()).toEqual([received]);
  stopListening();
  await runTask(taskName, {data: {locations: [fix(4)]}});
  expect(received).toHaveLength(3);
  expect(await isRunning()).toBe(true);
});

it.each([
  {calls: [start, stop], runs: false},
  {calls: [start, stop, start], runs: true},
  {calls: [start, start, stop], runs: false},
])('holds to the last of several quick calls ($calls.length, running: $runs)', async ({calls, runs}) => {
  await Promise.all(calls.map(call => call(notification)));
  expect(await isRunning()).toBe(runs);
});

it('starts anew although the phone is still busy with stopping', async () => {
  await start(notification);
  const stopped = stop();
  await Promise.resolve();
  await start(notification);
  await stopped;
  expect(await isRunning()).toBe(true);
});

it('can start after a start that failed', async () => {
  jest.mocked(startLocationUpdatesAsync).mockRejectedValueOnce(new Error('The app is in the background'));
  await expect(start(notification)).rejects.toThrow('background');
  await start(notification);
  expect(await isRunning()).toBe(true);
});

it('ends after an error, and stopping it then is no mistake', async () => {
  await start(notification);
  await runTask(taskName, {error: {code: 1, message: 'No signal'}});
  await waitFor(async () => expect(await isRunning()).toBe(false));
  await stop();
});

describe('after the phone has ended the app', () => {
  /** A start of the app's code alone, as the phone does it to hand over positions. */
  const startWithoutScreen = () =>
    jest.isolateModules(() => {
      jest.doMock('./keyValueStore', () => ({keyValueStore}));
      jest.doMock('expo-task-manager', () => taskManager);
      require('./location');
    });
  const deliver = () => runTask(taskName, {data: {locations: [fix(1)]}});

  beforeEach(() => registerTask(taskName));

  it('goes on with the route that was left open', async () => {
    startWithoutScreen();
    await deliver();
    expect(await isRunning()).toBe(true);
    expect(routeLog.readPositions()).toMatchObject([[{timestamp: 1}]]);
  });

  it.each([
    {left: 'a pause', leave: routeLog.pause},
    {left: 'nothing', leave: routeLog.clear},
  ])('records no longer where it left $left', async ({leave}) => {
    leave();
    startWithoutScreen();
    await deliver();
    await waitFor(async () => expect(await isRunning()).toBe(false));
    expect(routeLog.readPositions().flat()).toEqual([]);
  });

  it('stops when the app starts with its screens', async () => {
    await backgroundTasks.unregisterAll();
    expect(await isRunning()).toBe(false);
  });
});

describe('in a browser', () => {
  const watches = new Map<number, PositionCallback>();

  beforeAll(() => {
    const geolocation = {
      watchPosition: (found: PositionCallback) => {
        watches.set(watches.size + 1, found);
        return watches.size;
      },
      clearWatch: (id: number) => watches.delete(id),
    };
    Object.defineProperty(globalThis, 'navigator', {value: {geolocation}});
  });

  it('records while the page is open', async () => {
    const end = browserRecorder.onPositions(positions => void received.push(...positions));
    await browserRecorder.start(notification);
    watches.forEach(found => found(fix(5) as GeolocationPosition));
    expect(received).toMatchObject([{timestamp: 5, speed: 3}]);
    await browserRecorder.stop();
    expect(watches.size).toBe(0);
    end();
  });

  it('ends a recording that was stopped at once', async () => {
    const started = browserRecorder.start(notification);
    await browserRecorder.stop();
    await started;
    expect(watches.size).toBe(0);
    expect(await browserRecorder.isRunning()).toBe(false);
  });
});
