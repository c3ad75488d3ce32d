/*
 * Tests the route recorder for phones and the one for browsers. On phones, runTask of the mocked
 * task manager hands locations to the task that ./location defines, which saves them in routeLog
 * and then calls the listener that fills `received`. Recorder, log and task registration are
 * shared between tests, so each test begins a new log and stops the recorder at the end. The
 * browser tests replace navigator.geolocation and call the watch callbacks by hand.
 */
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
const location = (timestamp: number, speed: number | null = 3) => ({
  coords: {latitude: 60, longitude: 25, altitude: 12, accuracy: 4, altitudeAccuracy: 1, heading: 0, speed},
  timestamp,
});

let received: Position[] = [];
let stopListening = () => {};
beforeEach(() => {
  // Timers and microtasks stay real, so that promises and waitFor proceed as usual. Date is faked
  // and moves only when advanced, here to one second after the log began.
  jest.useFakeTimers({doNotFake: ['setTimeout', 'setInterval', 'setImmediate', 'queueMicrotask', 'nextTick']});
  routeLog.begin();
  jest.advanceTimersByTime(1000);
  received = [];
  stopListening = onPositions(positions => void received.push(...positions));
});
afterEach(async () => {
  stopListening();
  // The recorder's isRecording flag outlives a test. Without this call, the next test could start
  // with a running task.
  await stop();
  jest.useRealTimers();
});

it('saves positions and reports them to listeners, in order', async () => {
  await start(notification);
  // The speeds cover three cases: 3 is kept, -1 means unknown and becomes null, and null stays
  // null.
  await runTask(taskName, {data: {locations: [location(1), location(2, -1), location(3, null)]}});
  const place = {latitude: 60, longitude: 25};
  expect(received).toEqual([
    {...place, speed: 3, timestamp: 1},
    {...place, speed: null, timestamp: 2},
    {...place, speed: null, timestamp: 3},
  ]);
  expect(routeLog.readPositions()).toEqual([received]);
  stopListening();
  // Removing the listener doesn't end the recording: `received` stays at three positions while the
  // task is still registered.
  await runTask(taskName, {data: {locations: [location(4)]}});
  expect(received).toHaveLength(3);
  expect(await isRunning()).toBe(true);
});

it.each([
  {calls: [start, stop], runs: false},
  {calls: [start, stop, start], runs: true},
  {calls: [start, start, stop], runs: false},
])('after $calls.length quick calls, the last one wins (running: $runs)', async ({calls, runs}) => {
  // All calls are made before any result is awaited. Each sets isRecording at once, while the
  // queued jobs check the flag when their turn comes. With start, stop, start, the stop job
  // therefore finds the flag true again and leaves the task registered.
  await Promise.all(calls.map(call => call(notification)));
  expect(await isRunning()).toBe(runs);
});

it('starts again while the previous recording is still stopping', async () => {
  await start(notification);
  const stopped = stop();
  // Gives the stop job a chance to get past its check of isRecording before start sets the flag
  // again. If the task is then unregistered, the queued start registers it anew.
  await Promise.resolve();
  await start(notification);
  await stopped;
  expect(await isRunning()).toBe(true);
});

it('can start after a failed attempt', async () => {
  jest.mocked(startLocationUpdatesAsync).mockRejectedValueOnce(new Error('The app is in the background'));
  await expect(start(notification)).rejects.toThrow('background');
  // The failed attempt leaves isRecording true but no registered task. The second start works
  // because it checks the registration, and because the queue goes on after a rejected job.
  await start(notification);
  expect(await isRunning()).toBe(true);
});

it('stops after an error, and calling stop afterwards is allowed', async () => {
  await start(notification);
  await runTask(taskName, {error: {code: 1, message: 'No signal'}});
  // The task handler doesn't wait for the stop that it triggers, so the result has to be polled.
  await waitFor(async () => expect(await isRunning()).toBe(false));
  await stop();
});

describe('after the system has killed the app', () => {
  /** Loads only the module, as when the system starts the app in the background to deliver positions. */
  const startWithoutScreen = () =>
    jest.isolateModules(() => {
      // The isolated registry evaluates ./location afresh, so its isRecording is read from the log
      // again. Sharing the store and the task manager keeps the state that outlives the app's
      // process. Unlike jest.mock, doMock isn't hoisted and can use these variables.
      jest.doMock('./keyValueStore', () => ({keyValueStore}));
      jest.doMock('expo-task-manager', () => taskManager);
      require('./location');
    });
  const deliver = () => runTask(taskName, {data: {locations: [location(1)]}});

  // Registers the task without calling start, like a registration left over from an earlier run.
  beforeEach(() => registerTask(taskName));

  it('continues an open recording', async () => {
    startWithoutScreen();
    await deliver();
    expect(await isRunning()).toBe(true);
    expect(routeLog.readPositions()).toMatchObject([[{timestamp: 1}]]);
  });

  it.each([
    {state: 'was paused', prepare: routeLog.pause},
    {state: 'was deleted', prepare: routeLog.clear},
  ])('stops recording if the route $state', async ({prepare}) => {
    // Has to come before the module loads, because isRecording takes its first value from
    // routeLog.isOpen() at that moment. The first delivery then stops the task instead of saving
    // positions.
    prepare();
    startWithoutScreen();
    await deliver();
    await waitFor(async () => expect(await isRunning()).toBe(false));
    expect(routeLog.readPositions().flat()).toEqual([]);
  });

  it('stops when the user opens the app', async () => {
    await backgroundTasks.unregisterAll();
    expect(await isRunning()).toBe(false);
  });
});

describe('in a browser', () => {
  const watches = new Map<number, PositionCallback>();

  beforeAll(() => {
    const geolocation = {
      watchPosition: (callback: PositionCallback) => {
        // The key and the returned id agree: in an empty map, the first callback gets key 1, and
        // the size is then 1.
        watches.set(watches.size + 1, callback);
        return watches.size;
      },
      clearWatch: (id: number) => watches.delete(id),
    };
    Object.defineProperty(globalThis, 'navigator', {value: {geolocation}});
  });

  it('records while the page is open', async () => {
    // The browser recorder has its own set of listeners, so the listener from beforeEach isn't
    // called and the position arrives once.
    const end = browserRecorder.onPositions(positions => void received.push(...positions));
    await browserRecorder.start(notification);
    watches.forEach(callback => callback(location(5) as GeolocationPosition));
    expect(received).toMatchObject([{timestamp: 5, speed: 3}]);
    await browserRecorder.stop();
    expect(watches.size).toBe(0);
    end();
  });

  it('stops a recording that is stopped immediately after its start', async () => {
    const started = browserRecorder.start(notification);
    // start creates its watch synchronously, so stop already finds an id to clear, although the
    // promise of start hasn't been awaited.
    await browserRecorder.stop();
    await started;
    expect(watches.size).toBe(0);
    expect(await browserRecorder.isRunning()).toBe(false);
  });
});
