import type {PhoneLocation, Position, RouteRecorder} from './location.types';
import {getPermission} from './mediaPermissions.web';
import {routeLog} from './routeLog';

const REQUEST_TIMEOUT_MS = 10_000;

const toPosition = ({coords: {latitude, longitude, speed}, timestamp}: GeolocationPosition): Position => ({
  latitude,
  longitude,
  speed,
  timestamp,
});

const permission: PhoneLocation['permission'] = {
  get: async () => {
    const answer = await getPermission('geolocation');
    return {...answer, isPrecise: answer.granted};
  },
  request: async () => {
    const known = await permission.get();
    if (known.granted) return known;
    // The browser asks when it is to look for a position.
    await new Promise<unknown>(resolve => {
      navigator.geolocation.getCurrentPosition(resolve, resolve, {maximumAge: Infinity, timeout: REQUEST_TIMEOUT_MS});
    });
    return permission.get();
  },
};

/** Until there is a position, the browser goes on looking for one. */
const follow = (listener: (position: Position) => void) =>
  navigator.geolocation.watchPosition(position => listener(toPosition(position)), null, {enableHighAccuracy: true});

export const phoneLocation: PhoneLocation = {
  permission,
  // A page follows its user only while it is open, so the ordinary permission stands for this one.
  backgroundPermission: permission,
  watch: async listener => {
    const {granted} = await permission.request();
    if (!granted) throw new Error('The browser may not tell where it is');
    const id = follow(listener);
    return () => navigator.geolocation.clearWatch(id);
  },
};

const listeners = new Set<(positions: Position[]) => void>();
let recording: number | undefined;

export const routeRecorder: RouteRecorder = {
  taskName: 'background-location-task',
  isRunning: async () => recording !== undefined,
  start: async () => {
    recording ??= follow(position => {
      if (!routeLog.add([position])) return;
      for (const listener of listeners) listener([position]);
    });
  },
  stop: async () => {
    if (recording !== undefined) navigator.geolocation.clearWatch(recording);
    recording = undefined;
  },
  onPositions: listener => {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};
