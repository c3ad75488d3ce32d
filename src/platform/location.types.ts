import type {Permission, PermissionAnswer} from './mediaPermissions.types';

/** One fix, with what a recorded route keeps of it. */
export interface Position {
  /** Degrees */
  latitude: number;
  longitude: number;
  /** Metres a second; null where it is not known */
  speed: number | null;
  /** When the phone was there, in milliseconds since 1970 */
  timestamp: number;
}

/** A time of recording without a pause, in milliseconds since 1970. */
export interface RecordingSegment {
  from: number;
  /** Null while it lasts. */
  to: number | null;
}

export interface LocationPermissionAnswer extends PermissionAnswer {
  /** False where the user shares only the neighbourhood: too little for a route. */
  isPrecise: boolean;
}

export interface PhoneLocation {
  /** To see the location while the app is open. */
  permission: {
    get: () => Promise<LocationPermissionAnswer>;
    /** Asks the user, unless the answer is known already. */
    request: () => Promise<LocationPermissionAnswer>;
  };
  /** To see it in the background too. Phones take this question only once the one above is granted. */
  backgroundPermission: Permission;
  /**
   * Follows the phone as exactly as it can, while the app is open. Gives the operation that ends it, and fails where it can't
   * start. The steps save power, and a browser knows none.
   */
  watch: (
    listener: (position: Position) => void,
    steps?: {milliseconds: number; metres: number},
  ) => Promise<() => void>;
}

/**
 * Records where the phone goes, also while the app is in the background, and writes it into the `routeLog`. A phone that
 * ends the app in the middle of a route may go on with the recording; the next start finds all that was written down.
 */
export interface RouteRecorder {
  /** The phone knows the recording by this name. */
  taskName: string;
  /** Whether the phone delivers positions. */
  isRunning: () => Promise<boolean>;
  /**
   * Starts the recording, or joins one that runs; Android shows the texts as long as it lasts. Of `start` and `stop` the later
   * call holds, however long the phone takes for the earlier one.
   */
  start: (notification: {title: string; body: string}) => Promise<void>;
  stop: () => Promise<void>;
  /**
   * Listens for what joins the route, several positions at a time after a while in the background, oldest first. Those of the
   * background may come after newer ones.
   */
  onPositions: (listener: (positions: Position[]) => void) => () => void;
}
