const twoDigits = (value: number) => String(value).padStart(2, '0');

/** Whole hours (however many), minutes and seconds. */
export function splitSeconds(durationInSeconds: number) {
  return {
    hours: Math.floor(durationInSeconds / 3600),
    minutes: Math.floor(durationInSeconds / 60) % 60,
    seconds: Math.floor(durationInSeconds) % 60,
  };
}

export const clockText = (...fields: number[]) => fields.map(twoDigits).join(':');

const HOUR_IN_MILLISECONDS = 3_600_000;
/** The farthest moment from 1970 that a date can hold. */
const MAX_TIME = 8.64e15;

/** A player's clock, "mm:ss" or "HH:mm:ss", from MILLISECONDS. The hours start again after a day. */
export function formatDuration(milliseconds: number | null | undefined, withHours = false) {
  if (typeof milliseconds !== 'number' || Number.isNaN(milliseconds)) return '00:00';
  if (Math.abs(milliseconds) > MAX_TIME) {
    console.error(new RangeError(`No duration: ${milliseconds} ms`));
    return 'ERROR';
  }
  // A timer that is read a moment after its end stands at zero.
  const {hours, minutes, seconds} = splitSeconds(Math.max(0, milliseconds) / 1000);
  const showHours = withHours || milliseconds >= HOUR_IN_MILLISECONDS;
  return showHours ? clockText(hours % 24, minutes, seconds) : clockText(minutes, seconds);
}
