import type {LocationPermissionAnswer, PhoneLocation, Position, RouteRecorder} from './location.types';
import {routeJournal} from './locationJournal';
import type {PermissionAnswer} from './mediaPermissions.types';

const REQUEST_LIMIT_MS = 10_000;

/** Browsers that can't tell what is permitted answer only when asked for a position. */
let lastAnswer: PermissionAnswer['status'] = 'undetermined';

const answer = (status: PermissionAnswer['status']): LocationPermissionAnswer => {
  const granted = status === 'granted';
  return {status, granted, isPrecise: granted};
};

const toPosition = ({coords: {latitude, longitude, speed}, timestamp}: GeolocationPosition): Position => ({
  latitude,
  longitude,
  speed,
  timestamp,
});

const isRefusal = ({code, PERMISSION_DENIED}: GeolocationPositionError) => code === PERMISSION_DENIED;

const permission: PhoneLocation['permission'] = {
  get: async () => {
    try {
      const {state} = await navigator.permissions.query({name: 'geolocation'});
      return answer(state === 'prompt' ? 'undetermined' : state);
    } catch {
      return answer(lastAnswer);
    }
  },
  request: async () => {
    const known = await permission.get();
    if (known.granted) return known;
    lastAnswer = await new Promise(resolve => {
      navigator.geolocation.getCurrentPosition(
        () => resolve('granted'),
        // Without a position there is still the permission.
        error => resolve(isRefusal(error) ? 'denied' : 'granted'),
        {maximumAge: Infinity, timeout: REQUEST_LIMIT_MS},
      );
    });
    return answer(lastAnswer);
  },
};

/** Fails only where the user refuses; until there is a position, the browser goes on looking for one. */
async function watch(listener: (position: Position) => void, onRefusal?: () => void) {
  const {granted} = await permission.request();
  if (!granted) throw new Error('The browser may not tell where it is');
  const id = navigator.geolocation.watchPosition(
    position => listener(toPosition(position)),
    error => {
      if (isRefusal(error)) onRefusal?.();
    },
    {enableHighAccuracy: true},
  );
  return () => navigator.geolocation.clearWatch(id);
}

export const phoneLocation: PhoneLocation = {
  permission,
  // A page follows its user only while it is open, so the ordinary permission stands for this one.
  backgroundPermission: permission,
  isSwitchedOn: async () => 'geolocation' in navigator,
  getLastKnown: () =>
    new Promise(resolve => {
      navigator.geolocation.getCurrentPosition(
        position => resolve(toPosition(position)),
        () => resolve(null),
        // Takes what the browser remembers, and looks for nothing new.
        {maximumAge: Infinity, timeout: 0},
      );
    }),
  watch: listener => watch(listener),
};

const listeners = new Set<(positions: Position[]) => void>();
interface Recording {
  /** Comes once positions do. */
  end?: () => void;
}

let recording: Recording | undefined;

function stop() {
  recording?.end?.();
  recording = undefined;
}

export const routeRecorder: RouteRecorder = {
  taskName: 'background-location-task',
  isRunning: async () => recording?.end !== undefined,
  start: async () => {
    if (recording) return;
    const current: Recording = {};
    recording = current;
    try {
      const end = await watch(position => {
        if (!routeJournal.add([position])) return;
        for (const listener of listeners) listener([position]);
      }, stop);
      if (recording === current) current.end = end;
      else end();
    } catch (error) {
      if (recording === current) recording = undefined;
      throw error;
    }
  },
  stop: async () => stop(),
  onPositions: listener => {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};
