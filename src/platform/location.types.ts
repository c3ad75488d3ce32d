import type {Permission, PermissionResult} from './mediaPermissions.types';

export interface Position {
  /** In degrees. */
  latitude: number;
  longitude: number;
  /** In metres per second. Null if unknown. */
  speed: number | null;
  /** In milliseconds since 1970. */
  timestamp: number;
}

/** A part of a recording without pauses. Times are in milliseconds since 1970. */
export interface RecordingSegment {
  from: number;
  /** Null while recording. */
  to: number | null;
}

export interface LocationPermissionResult extends PermissionResult {
  /** False if the user only shares the approximate location, which isn't enough for a route. */
  isPrecise: boolean;
}

export interface PhoneLocation {
  /** For access while the app is open. */
  permission: {
    get: () => Promise<LocationPermissionResult>;
    /** Asks the user, unless they have already decided. */
    request: () => Promise<LocationPermissionResult>;
  };
  /** For access in the background. Can only be requested after `permission` has been granted. */
  backgroundPermission: Permission;
  /**
   * Reports precise positions while the app is open. Resolves with a function that stops it. An interval saves power, but
   * browsers ignore it.
   */
  watch: (
    listener: (position: Position) => void,
    interval?: {milliseconds: number; metres: number},
  ) => Promise<() => void>;
}

/**
 * Records a route to the `routeLog`, including in the background. If the system kills the app, the recording may continue, and
 * the route is still there after the next start.
 */
export interface RouteRecorder {
  /** The name of the system's background task. */
  taskName: string;
  isRunning: () => Promise<boolean>;
  /**
   * Does nothing if a recording is already running. Android displays the notification until `stop`. If `start` and `stop` are
   * called in quick succession, the last call wins.
   */
  start: (notification: {title: string; body: string}) => Promise<void>;
  stop: () => Promise<void>;
  /**
   * Called with new positions, oldest first. After a while in the background, there can be several at once, and they can be older
   * than positions that were already reported.
   */
  onPositions: (listener: (positions: Position[]) => void) => () => void;
}
