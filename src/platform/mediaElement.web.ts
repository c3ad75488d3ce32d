import type {PlaybackStatus} from './playback.types';

const toMillis = (seconds: number) => Math.round(seconds * 1000);

export function statusOf(element: HTMLMediaElement, didJustFinish = false): PlaybackStatus {
  const {currentTime, duration, error, paused, playbackRate, readyState} = element;
  if (error || readyState < HTMLMediaElement.HAVE_METADATA) return {isLoaded: false, error: error?.message};
  return {
    isLoaded: true,
    isPlaying: !paused && !element.ended,
    isBuffering: !paused && !element.ended && readyState < HTMLMediaElement.HAVE_FUTURE_DATA,
    didJustFinish,
    positionMillis: toMillis(currentTime),
    durationMillis: Number.isFinite(duration) ? toMillis(duration) : undefined,
    rate: playbackRate,
  };
}

/** Waits for an event; fails when the file does. */
async function next(element: HTMLMediaElement, event: string) {
  const settled = new AbortController();
  const options = {once: true, signal: settled.signal};
  if (!element.error)
    await new Promise(resolve => ['error', event].forEach(name => element.addEventListener(name, resolve, options)));
  settled.abort();
  if (element.error) throw new Error(element.error.message || 'The file cannot be played');
}

/** Those that are just being read to their end and back: nobody should take that for playing. */
const measuring = new WeakSet<HTMLMediaElement>();

/** Waits until the length is known. What a browser has recorded itself tells its length only once it was read to its end. */
export async function whenMeasured(element: HTMLMediaElement) {
  if (element.readyState < HTMLMediaElement.HAVE_METADATA) await next(element, 'loadedmetadata');
  if (element.duration !== Infinity) return;
  measuring.add(element);
  try {
    for (const position of [Number.MAX_SAFE_INTEGER, 0]) {
      element.currentTime = position;
      await next(element, 'seeked');
    }
  } finally {
    measuring.delete(element);
  }
}

/** Starts it. A browser refuses before the first press on the page, and when it is paused at once: then it stays paused. */
export async function playElement(element: HTMLMediaElement) {
  try {
    await element.play();
  } catch (error) {
    if (!(error instanceof DOMException) || !['NotAllowedError', 'AbortError'].includes(error.name)) throw error;
  }
}

const STATUS_EVENTS = [
  'timeupdate',
  'play',
  'playing',
  'pause',
  'waiting',
  'seeked',
  'ratechange',
  'emptied',
  'durationchange',
  'ended',
];

/** Tells every change, and the position about four times a second while it moves. */
export function listenToStatus(element: HTMLMediaElement, listener: (status: PlaybackStatus) => void) {
  const listening = new AbortController();
  const {signal} = listening;
  const tell = ({type}: Event) => {
    if (!measuring.has(element)) listener(statusOf(element, type === 'ended'));
  };
  for (const name of STATUS_EVENTS) element.addEventListener(name, tell, {signal});
  return () => listening.abort();
}
