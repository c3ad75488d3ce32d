import {keyValueStore} from './keyValueStore';
import type {Position, RecordingSegment} from './location.types';

const KEY = 'RECORDED_ROUTE';
/** Stores the key of the current route, which the background task needs: it can run before the user's data has loaded. */
const CURRENT_KEY = 'RECORDED_ROUTE_PLACE';
/** In characters, about 40 positions. The last chunk is rewritten with every new position, so chunks must stay small. */
const MAX_CHUNK_LENGTH = 2000;
/** Positions right after the start can still be from before it. */
const IGNORED_MS = 1000;
/** After a shorter interruption, the recording continues without a pause. */
const MAX_INTERRUPTION_MS = 60_000;

// These field names are stored on users' devices and can't be renamed.
interface StoredSegment extends RecordingSegment {
  /** The index of its last chunk. */
  lastPiece: number;
}

interface StoredRoute {
  stretches: StoredSegment[];
  /** When the recording was last known to be running. */
  seenAt: number;
}

const getKey = () => keyValueStore.get(CURRENT_KEY) ?? KEY;
const getChunkKey = (segment: number, chunk: number, key = getKey()) => `${key}:${segment}:${chunk}`;

const toText = ({latitude, longitude, speed, timestamp}: Position) =>
  `${latitude},${longitude},${speed ?? ''},${timestamp}\n`;

function toPosition(line: string): Position {
  const [latitude, longitude, speed, timestamp] = line.split(',');
  return {
    latitude: Number(latitude),
    longitude: Number(longitude),
    speed: speed ? Number(speed) : null,
    timestamp: Number(timestamp),
  };
}

/** In the background, positions can arrive out of order. */
export const byTime = (a: Position, b: Position) => a.timestamp - b.timestamp;

const toPositions = (chunk: string) => chunk.split('\n').filter(Boolean).map(toPosition);
const readChunk = (segment: number, chunk: number, key?: string) =>
  keyValueStore.get(getChunkKey(segment, chunk, key)) ?? '';

/** Ignores invalid data, so that the app can still start. */
function read(key = getKey()): StoredRoute | null {
  try {
    const route = JSON.parse(keyValueStore.get(key) ?? 'null') as StoredRoute | null;
    return route?.stretches.every(({lastPiece}) => Number.isInteger(lastPiece)) ? route : null;
  } catch {
    return null;
  }
}
const write = (route: StoredRoute) => keyValueStore.set(getKey(), JSON.stringify(route));

/** Older versions had one key for all users. */
function moveEntries(toKey: string) {
  for (const key of keyValueStore
    .keys()
    .filter(existingKey => existingKey === KEY || existingKey.startsWith(`${KEY}:`))) {
    keyValueStore.set(toKey + key.slice(KEY.length), keyValueStore.get(key) ?? '');
    keyValueStore.remove(key);
  }
}

function startSegment(segments: StoredSegment[]) {
  const now = Date.now();
  write({stretches: [...segments, {from: now, to: null, lastPiece: 0}], seenAt: now});
}

function endLastSegment(route: StoredRoute, to: number) {
  const last = route.stretches.at(-1);
  if (last?.to !== null) return;
  last.to = to;
  write(route);
}

/** The route that is being recorded. It is only kept in storage, so that it survives if the app is killed. */
export const routeLog = {
  /**
   * Switches to the route that is stored under this key, because each user has their own. The previous route stays stored and is
   * paused.
   */
  switchTo: (key: string) => {
    const previousKey = getKey();
    if (key === previousKey) return;
    const previousRoute = read();
    if (previousRoute) endLastSegment(previousRoute, previousRoute.seenAt);
    if (previousKey === KEY) moveEntries(key);
    keyValueStore.set(CURRENT_KEY, key);
  },
  /** Deletes the current route and starts a new one. */
  begin: () => {
    routeLog.clear();
    startSegment([]);
  },
  pause: () => {
    const route = read();
    if (route) endLastSegment(route, Date.now());
  },
  resume: () => {
    const route = read();
    if (route && route.stretches.at(-1)?.to !== null) startSegment(route.stretches);
  },
  clear: (key = getKey()) => {
    read(key)?.stretches.forEach(({lastPiece}, segment) => {
      for (let chunk = 0; chunk <= lastPiece; chunk++) keyValueStore.remove(getChunkKey(segment, chunk, key));
    });
    keyValueStore.remove(key);
  },
  /** Whether a route is being recorded and isn't paused. */
  isOpen: () => read()?.stretches.at(-1)?.to === null,
  /** Returns false if the positions don't belong to the route, for example during a pause. */
  add: (positions: Position[]) => {
    const route = read();
    const last = route?.stretches.at(-1);
    const now = Date.now();
    if (!route || last?.to !== null || now < last.from + IGNORED_MS) return false;
    const segment = route.stretches.length - 1;
    const chunk = readChunk(segment, last.lastPiece) + positions.map(toText).join('');
    keyValueStore.set(getChunkKey(segment, last.lastPiece), chunk);
    if (chunk.length > MAX_CHUNK_LENGTH) last.lastPiece++;
    write({...route, seenAt: now});
    return true;
  },
  /** Call this regularly when there are no new positions, or a restart would count that time as a pause. */
  keepAlive: () => {
    const route = read();
    if (route) write({...route, seenAt: Date.now()});
  },
  /** If the recording was interrupted for a longer time, that time counts as a pause. */
  resumeAfterRestart: () => {
    const route = read();
    if (route && Date.now() > route.seenAt + MAX_INTERRUPTION_MS) endLastSegment(route, route.seenAt);
  },
  getSegments: (): RecordingSegment[] => read()?.stretches.map(({from, to}) => ({from, to})) ?? [],
  /** The last position of the current segment. */
  getLastPosition: () => {
    const stretches = read()?.stretches ?? [];
    const segment = stretches.length - 1;
    const lastPiece = stretches.at(-1)?.lastPiece ?? 0;
    // The last chunk can still be empty, so include the one before.
    return toPositions(readChunk(segment, lastPiece - 1) + readChunk(segment, lastPiece))
      .sort(byTime)
      .at(-1);
  },
  /** One list for each segment, oldest first. */
  readPositions: (key = getKey()): Position[][] =>
    (read(key)?.stretches ?? []).map(({lastPiece}, segment) =>
      Array.from({length: lastPiece + 1}, (_, chunk) => toPositions(readChunk(segment, chunk, key)))
        .flat()
        .sort(byTime),
    ),
};
