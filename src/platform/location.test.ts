import {waitFor} from '@testing-library/react-native';
import {startLocationUpdatesAsync} from 'expo-location';

import {registerTask, runTask} from '../../__mocks__/expo-task-manager';

import {backgroundTasks} from './backgroundTasks';
import {routeRecorder} from './location';
import {phoneLocation as browserLocation, routeRecorder as browserRecorder} from './location.web';
import type {Position} from './location.types';

const {taskName, isRunning, start, stop, onPositions} = routeRecorder;
const notification = {title: 'Tracking', body: 'Follows your run'};
const fix = (timestamp: number, speed: number | null = 3) => ({
  coords: {latitude: 60, longitude: 25, altitude: 12, accuracy: 4, altitudeAccuracy: 1, heading: 0, speed},
  timestamp,
});

let received: Position[] = [];
let stopListening = () => {};
beforeEach(() => {
  received = [];
  stopListening = onPositions(positions => void received.push(...positions));
});
afterEach(async () => {
  stopListening();
  await stop();
});

it('passes on where the phone was, in order, and nothing once nobody listens', async () => {
  await start(notification);
  await runTask(taskName, {data: {locations: [fix(1), fix(2, -1), fix(3, null)]}});
  const place = {latitude: 60, longitude: 25};
  expect(received).toEqual([
    {...place, speed: 3, timestamp: 1},
    {...place, speed: null, timestamp: 2},
    {...place, speed: null, timestamp: 3},
  ]);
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

it('ends what a killed run has left, as soon as the phone delivers for it or the app starts', async () => {
  registerTask(taskName);
  await runTask(taskName, {data: {locations: [fix(1)]}});
  await waitFor(async () => expect(await isRunning()).toBe(false));
  expect(received).toEqual([]);

  registerTask(taskName);
  await backgroundTasks.unregisterAll();
  expect(await isRunning()).toBe(false);
});

describe('in a browser without the Permissions API', () => {
  const watches = new Map<number, PositionCallback>();
  let ask = (_found: PositionCallback, _failed: PositionErrorCallback) => {};
  const fail = (code: number) => (_: PositionCallback, failed: PositionErrorCallback) =>
    failed({code, PERMISSION_DENIED: 1} as GeolocationPositionError);

  beforeAll(() => {
    const geolocation = {
      getCurrentPosition: (found: PositionCallback, failed: PositionErrorCallback) => ask(found, failed),
      watchPosition: (found: PositionCallback) => {
        watches.set(watches.size + 1, found);
        return watches.size;
      },
      clearWatch: (id: number) => watches.delete(id),
    };
    Object.defineProperty(globalThis, 'navigator', {value: {geolocation}});
  });

  it('knows the answer once the user has been asked', async () => {
    expect(await browserLocation.permission.get()).toMatchObject({status: 'undetermined'});
    ask = fail(1);
    expect(await browserLocation.permission.request()).toMatchObject({status: 'denied', isPrecise: false});
    await expect(browserRecorder.start(notification)).rejects.toThrow();
    expect(await browserRecorder.isRunning()).toBe(false);
  });

  it('records while the page is open, also where the first look finds no position', async () => {
    ask = fail(2);
    const end = browserRecorder.onPositions(positions => void received.push(...positions));
    await browserRecorder.start(notification);
    watches.forEach(found => found(fix(5) as GeolocationPosition));
    expect(received).toMatchObject([{timestamp: 5, speed: 3}]);
    await browserRecorder.stop();
    expect(watches.size).toBe(0);
    end();
  });

  it('ends a recording that starts only after it was stopped', async () => {
    const started = browserRecorder.start(notification);
    await browserRecorder.stop();
    await started;
    expect(watches.size).toBe(0);
    expect(await browserRecorder.isRunning()).toBe(false);
  });
});
