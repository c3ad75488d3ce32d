import {keyValueStore} from './keyValueStore';
import type {Position, RecordingSegment} from './location.types';

const KEY = 'RECORDED_ROUTE';
/** Where the present route stands, if not there: the phone may start the app's code only to hand over positions. */
const PLACE_KEY = 'RECORDED_ROUTE_PLACE';
/** In characters: some forty positions. With each one the last piece is written anew, so it must stay short. */
const FULL_PIECE = 2000;
/** What comes right after a start may still be of before. */
const SETTLING_MS = 1000;
/** An app that is back sooner has missed nothing worth a pause. */
const SHORT_ABSENCE_MS = 60_000;

interface StoredStretch extends RecordingSegment {
  /** The number of its last piece. */
  lastPiece: number;
}

interface StoredRoute {
  stretches: StoredStretch[];
  /** When the recording last gave a sign of life. */
  seenAt: number;
}

const getKey = () => keyValueStore.get(PLACE_KEY) ?? KEY;
const pieceKey = (stretch: number, piece: number) => `${getKey()}:${stretch}:${piece}`;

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

/** Positions of the time in the background may come after newer ones. */
export const byTime = (a: Position, b: Position) => a.timestamp - b.timestamp;

const toPositions = (piece: string) => piece.split('\n').filter(Boolean).map(toPosition);
const readPiece = (stretch: number, piece: number) => keyValueStore.get(pieceKey(stretch, piece)) ?? '';

/** Text that can't be read counts as none: the app must start all the same. */
function read(): StoredRoute | null {
  try {
    const route = JSON.parse(keyValueStore.get(getKey()) ?? 'null') as StoredRoute | null;
    return route?.stretches.every(({lastPiece}) => Number.isInteger(lastPiece)) ? route : null;
  } catch {
    return null;
  }
}
const write = (route: StoredRoute) => keyValueStore.set(getKey(), JSON.stringify(route));

/** Older versions knew one place for everybody. */
function moveEntries(toKey: string) {
  for (const key of keyValueStore.keys().filter(one => one === KEY || one.startsWith(`${KEY}:`))) {
    keyValueStore.set(toKey + key.slice(KEY.length), keyValueStore.get(key) ?? '');
    keyValueStore.remove(key);
  }
}

function openStretch(stretches: StoredStretch[]) {
  const now = Date.now();
  write({stretches: [...stretches, {from: now, to: null, lastPiece: 0}], seenAt: now});
}

function endLastStretch(route: StoredRoute, to: number) {
  const last = route.stretches.at(-1);
  if (last?.to !== null) return;
  last.to = to;
  write(route);
}

/**
 * The route that is being recorded, written down as it comes, so that it outlives the app's end. Nothing of it stays in memory,
 * however long it grows: whoever wants it reads it.
 */
export const routeLog = {
  /**
   * Turns to the route that stands under this key: each person's has a place of its own. The one before stays there, and
   * pauses since it last gave a sign of life.
   */
  turnTo: (key: string) => {
    const before = getKey();
    if (key === before) return;
    const left = read();
    if (left) endLastStretch(left, left.seenAt);
    if (before === KEY) moveEntries(key);
    keyValueStore.set(PLACE_KEY, key);
  },
  /** Starts a new route. The one before is gone. */
  begin: () => {
    routeLog.clear();
    openStretch([]);
  },
  pause: () => {
    const route = read();
    if (route) endLastStretch(route, Date.now());
  },
  resume: () => {
    const route = read();
    if (route && route.stretches.at(-1)?.to !== null) openStretch(route.stretches);
  },
  clear: () => {
    read()?.stretches.forEach(({lastPiece}, stretch) => {
      for (let piece = 0; piece <= lastPiece; piece++) keyValueStore.remove(pieceKey(stretch, piece));
    });
    keyValueStore.remove(getKey());
  },
  /** Whether positions are wanted: there is a route, and it doesn't pause. */
  isOpen: () => read()?.stretches.at(-1)?.to === null,
  /** Writes positions down, and answers whether they belong to the route. */
  add: (positions: Position[]) => {
    const route = read();
    const last = route?.stretches.at(-1);
    const now = Date.now();
    if (!route || last?.to !== null || now < last.from + SETTLING_MS) return false;
    const stretch = route.stretches.length - 1;
    const piece = readPiece(stretch, last.lastPiece) + positions.map(toText).join('');
    keyValueStore.set(pieceKey(stretch, last.lastPiece), piece);
    if (piece.length > FULL_PIECE) last.lastPiece++;
    write({...route, seenAt: now});
    return true;
  },
  /** For the time without positions: says that the recording goes on. */
  keepAlive: () => {
    const route = read();
    if (route) write({...route, seenAt: Date.now()});
  },
  /** After a start of the app: a route that was cut off some time ago pauses since then. */
  pickUp: () => {
    const route = read();
    if (route && Date.now() > route.seenAt + SHORT_ABSENCE_MS) endLastStretch(route, route.seenAt);
  },
  getStretches: (): RecordingSegment[] => read()?.stretches.map(({from, to}) => ({from, to})) ?? [],
  /** Of the stretch that lasts. */
  getLastPosition: () => {
    const stretches = read()?.stretches ?? [];
    const stretch = stretches.length - 1;
    const lastPiece = stretches.at(-1)?.lastPiece ?? 0;
    // The last piece may have just been begun.
    return toPositions(readPiece(stretch, lastPiece - 1) + readPiece(stretch, lastPiece))
      .sort(byTime)
      .at(-1);
  },
  /** Of each stretch, oldest first. */
  readPositions: (): Position[][] =>
    (read()?.stretches ?? []).map(({lastPiece}, stretch) =>
      Array.from({length: lastPiece + 1}, (_, piece) => toPositions(readPiece(stretch, piece)))
        .flat()
        .sort(byTime),
    ),
};
