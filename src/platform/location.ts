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
import type {LocationPermissionAnswer, PhoneLocation, Position, RouteRecorder} from './location.types';
import {byTime, routeLog} from './routeLog';

const toAnswer = ({status, granted, android, ios}: LocationPermissionResponse): LocationPermissionAnswer => ({
  status,
  granted,
  isPrecise: granted && (android?.accuracy === 'fine' || ios?.accuracy === 'full'),
});

const toPosition = ({coords: {latitude, longitude, speed}, timestamp}: LocationObject): Position => ({
  latitude,
  longitude,
  // An iPhone that doesn't know its speed says -1.
  speed: speed !== null && speed < 0 ? null : speed,
  timestamp,
});

export const phoneLocation: PhoneLocation = {
  permission: {
    get: async () => toAnswer(await getForegroundPermissionsAsync()),
    request: async () => toAnswer(await requestForegroundPermissionsAsync()),
  },
  backgroundPermission: {get: getBackgroundPermissionsAsync, request: requestBackgroundPermissionsAsync},
  watch: async (listener, steps) => {
    const subscription = await watchPositionAsync(
      {accuracy: Accuracy.Highest, timeInterval: steps?.milliseconds, distanceInterval: steps?.metres},
      location => listener(toPosition(location)),
    );
    return () => subscription.remove();
  },
};

const TASK = 'background-location-task';
/** In metres. Android's own choice is 50: too few for the bends of a path, and the distance would jump. */
const STEP = 5;
const listeners = new Set<(positions: Position[]) => void>();
/** Whether anybody wants positions. A route that an earlier run of the app has left open goes on. */
let isWanted = routeLog.isOpen();

/** So that a stop which the phone is still busy with can't end the next recording. */
const inTurn = createQueue();

const endTask = () =>
  inTurn(async () => {
    if (!isWanted && (await isTaskRegisteredAsync(TASK))) await unregisterTaskAsync(TASK);
  });

// The phone may start the app's code, without a screen, only to hand over positions. So this must run when the code loads.
defineTask<{locations?: LocationObject[]} | undefined>(TASK, async ({data, error}) => {
  if (error) isWanted = false;
  // After an error no more will come, and a task that an earlier run has left may record for nobody.
  if (!isWanted) void endTask().catch(() => undefined);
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
    isWanted = true;
    return inTurn(async () => {
      if (!isWanted || (await isTaskRegisteredAsync(TASK))) return;
      await startLocationUpdatesAsync(TASK, {
        accuracy: Accuracy.High,
        distanceInterval: STEP,
        activityType: ActivityType.Fitness,
        showsBackgroundLocationIndicator: true,
        foregroundService: {notificationTitle: notification.title, notificationBody: notification.body},
      });
    });
  },
  stop: () => {
    isWanted = false;
    return endTask();
  },
  onPositions: listener => {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};
