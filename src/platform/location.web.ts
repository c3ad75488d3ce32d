/*
 * Reads positions from the browser's geolocation API, either for a single listener or for a
 * recorder that writes to routeLog. Both use watchPosition, which converts the browser's objects
 * to Position. The recorder keeps one watch id and one set of listeners for the whole module, and
 * listeners hear of a position only if routeLog.add accepts it.
 */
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
    const current = await permission.get();
    if (current.granted) return current;
    // The browser asks the user when a position is requested.
    await new Promise<unknown>(resolve => {
      // Success and failure both resolve, so this never rejects. The answer itself is ignored, and
      // the permission is read again afterwards. Any cached position will do, whatever its age.
      navigator.geolocation.getCurrentPosition(resolve, resolve, {maximumAge: Infinity, timeout: REQUEST_TIMEOUT_MS});
    });
    return permission.get();
  },
};

/** Errors are ignored, because the browser keeps trying. */
const watchPosition = (listener: (position: Position) => void) =>
  navigator.geolocation.watchPosition(position => listener(toPosition(position)), null, {enableHighAccuracy: true});

export const phoneLocation: PhoneLocation = {
  permission,
  // Browsers have no background permission.
  backgroundPermission: permission,
  watch: async listener => {
    const {granted} = await permission.request();
    if (!granted) throw new Error('The browser has no access to the location');
    const id = watchPosition(listener);
    return () => navigator.geolocation.clearWatch(id);
  },
};

const listeners = new Set<(positions: Position[]) => void>();
let watchId: number | undefined;

export const routeRecorder: RouteRecorder = {
  taskName: 'background-location-task',
  isRunning: async () => watchId !== undefined,
  start: async () => {
    // A second start keeps the existing watch, which could otherwise no longer be cleared. Nothing
    // is awaited before the assignment, so an immediate stop finds the id.
    watchId ??= watchPosition(position => {
      if (!routeLog.add([position])) return;
      for (const listener of listeners) listener([position]);
    });
  },
  stop: async () => {
    if (watchId !== undefined) navigator.geolocation.clearWatch(watchId);
    // Without this reset, isRunning would stay true and the next start would do nothing.
    watchId = undefined;
  },
  onPositions: listener => {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};
