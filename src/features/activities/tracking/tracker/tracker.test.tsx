/*
 * Runs the tracker screen against a demo backend and feeds it positions through the recorder's
 * background task, as the system would. The tests move a fake clock by hand and give each position
 * the time in `now`, so durations, distances and paces are exact. Every test starts through
 * `track`, which returns once the recorder is running. Stored data is removed after each test,
 * since the next one would otherwise resume the recording.
 */
import {act, fireEvent, screen, waitFor} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import {appReloadLocks} from '@/core/updates';
import {keyValueStore} from '@/platform/keyValueStore';
import {phoneLocation, routeRecorder} from '@/platform/location';
import type {AppRoutes} from '@/shared/navigation';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';
import {setClock} from '@testing/setClock';

import type {GPSActivityType} from '@/shared/tracking/trackableActivities';
import {runTask} from '../../../../../__mocks__/expo-task-manager';
import {GPSActivityTrackerScreen} from './GPSActivityTrackerScreen';

const START = new Date('2026-05-04T10:00:00Z').getTime();
/** Degrees of latitude per metre. */
const METER = 1 / 111_195;

let now = START;
/** Only moves the clock. Timers keep running in real time. */
const wait = (seconds: number) => jest.setSystemTime((now += seconds * 1000));
/**
 * Places positions the given number of metres north of 60° latitude. Those of one call share the
 * timestamp `now`.
 */
const sendPositions = (...meters: number[]) =>
  act(async () => {
    const locations = meters.map(north => ({
      coords: {latitude: 60 + north * METER, longitude: 25, speed: 3},
      timestamp: now,
    }));
    await runTask(routeRecorder.taskName, {data: {locations}});
  });
const press = (name: string) => fireEvent.press(screen.getByRole('button', {name}));

beforeEach(() => {
  now = START;
  setClock(now);
  // The recorder only starts if the location is precise and also allowed in the background.
  const granted = {status: 'granted', granted: true, isPrecise: true} as const;
  jest.spyOn(phoneLocation.permission, 'get').mockResolvedValue(granted);
  jest.spyOn(phoneLocation.backgroundPermission, 'get').mockResolvedValue(granted);
});
afterEach(() => {
  keyValueStore.remove(...keyValueStore.keys());
  jest.useRealTimers();
});

async function track(type: GPSActivityType = 'running', hidesCalories = false) {
  const backend = createDemoBackend();
  for (const {profile} of backend.store().clients) {
    profile.settings = {...profile.settings!, hideKcalIntakeAndMacros: hidesCalories};
  }
  await renderScreen(GPSActivityTrackerScreen, {params: {type}, backend, leadsTo: ['GPSCreateActivityTrackerScreen']});
  // The recorder starts in an effect, after asynchronous permission checks.
  await waitFor(async () => expect(await routeRecorder.isRunning()).toBe(true));
}

it('records a run with two pauses, and passes the whole route on', async () => {
  await track();
  expect(screen.getByText('0:00:00')).toBeTruthy();
  expect(screen.queryByRole('button', {name: 'Finish'})).toBeNull();
  // This position doesn't count: the first segment ends up with three positions, and the distance
  // is 1 km instead of more than 5.
  await sendPositions(5000);
  wait(2);
  await sendPositions(0, 500);
  wait(298);
  await sendPositions(1000);
  expect(await screen.findByText('0:05:00')).toBeTruthy();
  expect(screen.getByText('1.00')).toBeTruthy();
  expect(screen.getByText('05:00 min/km')).toBeTruthy();
  expect(screen.getByText('79 calories')).toBeTruthy();

  // The position sent during the pause is dropped. The one after resuming is alone in its segment,
  // so it adds no distance, and the 2 km between the segments don't count either. The time is 300
  // + 2 + 3 = 305 seconds.
  press('Pause');
  wait(600);
  await sendPositions(3000);
  press('Resume');
  wait(2);
  await sendPositions(3000);
  press('Pause');
  wait(300);
  press('Resume');
  wait(3);
  press('Pause');
  expect(screen.getByText('0:05:05')).toBeTruthy();
  press('Finish');
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('GPSCreateActivityTrackerScreen'));
  const params = navigationRef.getCurrentRoute()?.params as AppRoutes['GPSCreateActivityTrackerScreen'];
  expect(params).toMatchObject({type: 'running', durationInSeconds: 305, energyInCalories: 81, endedAt: now});
  expect(params.distanceInMeters).toBeCloseTo(1000, 0);
  expect(params.routeCoordinates.map(segment => segment.length)).toEqual([3, 1, 0]);
  await waitFor(async () => expect(await routeRecorder.isRunning()).toBe(false));
  expect(appReloadLocks.size).toBe(0);
});

it('sorts in positions that arrive late', async () => {
  await track();
  wait(2);
  await sendPositions(0);
  const late = now + 1000;
  wait(8);
  await sendPositions(800);
  const [latest, later] = [now, now + 8000];
  // Only changes the timestamp of the next positions, because the fake clock isn't moved.
  now = late;
  await sendPositions(400);
  now = latest;
  // In order of time, the path is 0, 400, 800 metres. In order of arrival it would be 0, 800, 400,
  // which makes 1.20 km.
  expect(await screen.findByText('0.80')).toBeTruthy();
  now = later;
  await sendPositions(1000);
  // Adds 200 metres to the position at 800. Continuing from the late one at 400 would give 1.40.
  expect(await screen.findByText('1.00')).toBeTruthy();
});

it("shows the speed of a ride, and hides calories if the client's settings say so", async () => {
  await track('cycling', true);
  wait(10);
  // 50 metres in 10 seconds are 5 m/s, or 18 km/h.
  await sendPositions(0, 50);
  expect(await screen.findByText('18.00 km/h')).toBeTruthy();
  expect(screen.queryByText('Calories burned')).toBeNull();
});
