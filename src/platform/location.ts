import {
  Accuracy,
  ActivityType,
  getBackgroundPermissionsAsync,
  getForegroundPermissionsAsync,
  type LocationObject,
  type LocationPermissionResponse,
  requestBackgroundPermissionsAsync,
  requestForegroundPermissionsAsync,
  startLocationUpdatesAsync,
  watchPositionAsync,
} from 'expo-location';
import {defineTask, isTaskRegisteredAsync, unregisterTaskAsync} from 'expo-task-manager';

import {createQueue} from './createQueue';
import type {LocationPermissionResult, PhoneLocation, Position, RouteRecorder} from './location.types';
import {byTime, routeLog} from './routeLog';

const toPermissionResult = ({status, granted, android, ios}: LocationPermissionResponse): LocationPermissionResult => ({
  status,
  granted,
  isPrecise: granted && (android?.accuracy === 'fine' || ios?.accuracy === 'full'),
});

const toPosition = ({coords: {latitude, longitude, speed}, timestamp}: LocationObject): Position => ({
  latitude,
  longitude,
  // iOS reports -1 if the speed is unknown.
  speed: speed !== null && speed < 0 ? null : speed,
  timestamp,
});

export const phoneLocation: PhoneLocation = {
  permission: {
    get: async () => toPermissionResult(await getForegroundPermissionsAsync()),
    request: async () => toPermissionResult(await requestForegroundPermissionsAsync()),
  },
  backgroundPermission: {get: getBackgroundPermissionsAsync, request: requestBackgroundPermissionsAsync},
  watch: async (listener, interval) => {
    const subscription = await watchPositionAsync(
      {accuracy: Accuracy.Highest, timeInterval: interval?.milliseconds, distanceInterval: interval?.metres},
      location => listener(toPosition(location)),
    );
    return () => subscription.remove();
  },
};

const TASK = 'background-location-task';
/** The distance between two positions, in metres. Android's default of 50 is too coarse for a winding path. */
const DISTANCE_INTERVAL = 5;
const listeners = new Set<(positions: Position[]) => void>();
/** True at startup if an earlier run of the app was recording a route. The recording then continues. */
let isRecording = routeLog.isOpen();

/** Run one at a time, so that a slow stop can't end the next recording. */
const enqueue = createQueue();

const stopTaskUnlessRecording = () =>
  enqueue(async () => {
    if (!isRecording && (await isTaskRegisteredAsync(TASK))) await unregisterTaskAsync(TASK);
  });

// Must run when this module loads: the system can start the app in the background, without a screen, to deliver positions.
defineTask<{locations?: LocationObject[]} | undefined>(TASK, async ({data, error}) => {
  if (error) isRecording = false;
  // Stop the task after an error, and also if it was left over from an earlier run.
  if (!isRecording) void stopTaskUnlessRecording().catch(() => undefined);
  else if (data?.locations) {
    const positions = data.locations.map(toPosition).sort(byTime);
    if (!routeLog.add(positions)) return;
    for (const listener of listeners) listener(positions);
  }
});

export const routeRecorder: RouteRecorder = {
  taskName: TASK,
  isRunning: () => isTaskRegisteredAsync(TASK),
  start: notification => {
    isRecording = true;
    return enqueue(async () => {
      if (!isRecording || (await isTaskRegisteredAsync(TASK))) return;
      await startLocationUpdatesAsync(TASK, {
        accuracy: Accuracy.High,
        distanceInterval: DISTANCE_INTERVAL,
        activityType: ActivityType.Fitness,
        showsBackgroundLocationIndicator: true,
        foregroundService: {notificationTitle: notification.title, notificationBody: notification.body},
      });
    });
  },
  stop: () => {
    isRecording = false;
    return stopTaskUnlessRecording();
  },
  onPositions: listener => {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};
