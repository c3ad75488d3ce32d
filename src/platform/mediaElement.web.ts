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

/** Rejects if the file fails to load. */
async function waitForEvent(element: HTMLMediaElement, event: string) {
  const controller = new AbortController();
  const options = {once: true, signal: controller.signal};
  if (!element.error)
    await new Promise(resolve => ['error', event].forEach(name => element.addEventListener(name, resolve, options)));
  controller.abort();
  if (element.error) throw new Error(element.error.message || 'The file cannot be played');
}

/** Elements that are seeking to measure their duration. Their events are not reported. */
const measuring = new WeakSet<HTMLMediaElement>();

/** Waits until the duration is known. For recordings made in the browser, that requires seeking to the end. */
export async function whenMeasured(element: HTMLMediaElement) {
  if (element.readyState < HTMLMediaElement.HAVE_METADATA) await waitForEvent(element, 'loadedmetadata');
  if (element.duration !== Infinity) return;
  measuring.add(element);
  try {
    for (const position of [Number.MAX_SAFE_INTEGER, 0]) {
      element.currentTime = position;
      await waitForEvent(element, 'seeked');
    }
  } finally {
    measuring.delete(element);
  }
}

/** Ignores errors if the browser blocks autoplay or if playback is paused immediately. */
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

/** While playing, reports the position about four times a second. Returns a function that unsubscribes. */
export function listenToStatus(element: HTMLMediaElement, listener: (status: PlaybackStatus) => void) {
  const controller = new AbortController();
  const {signal} = controller;
  const report = ({type}: Event) => {
    if (!measuring.has(element)) listener(statusOf(element, type === 'ended'));
  };
  for (const name of STATUS_EVENTS) element.addEventListener(name, report, {signal});
  return () => controller.abort();
}
