const twoDigits = (value: number) => String(value).padStart(2, '0');

/** The hours can exceed 24. */
export function splitSeconds(durationInSeconds: number) {
  return {
    hours: Math.floor(durationInSeconds / 3600),
    minutes: Math.floor(durationInSeconds / 60) % 60,
    seconds: Math.floor(durationInSeconds) % 60,
  };
}

export const formatClock = (...fields: number[]) => fields.map(twoDigits).join(':');

const HOUR_IN_MILLISECONDS = 3_600_000;
/** The limit of JavaScript dates. */
const MAX_TIME = 8.64e15;

/** Formats MILLISECONDS as "mm:ss" or "HH:mm:ss" for players. The hours restart at 0 after a day. */
export function formatDuration(milliseconds: number | null | undefined, withHours = false) {
  if (typeof milliseconds !== 'number' || Number.isNaN(milliseconds)) return '00:00';
  if (Math.abs(milliseconds) > MAX_TIME) {
    console.error(new RangeError(`Invalid duration: ${milliseconds} ms`));
    return 'ERROR';
  }
  // A countdown may be slightly negative at its end.
  const {hours, minutes, seconds} = splitSeconds(Math.max(0, milliseconds) / 1000);
  const showHours = withHours || milliseconds >= HOUR_IN_MILLISECONDS;
  return showHours ? formatClock(hours % 24, minutes, seconds) : formatClock(minutes, seconds);
}
