/**
 * Chooses evenly spaced ticks in seconds for a duration axis, at most seven and none above its
 * top.
 */
const MINUTE = 60;
const HOUR = 60 * MINUTE;
const TICKS = 7;

export function getDurationTicks(top: number) {
  // Long axes use whole hours: a top of 10 h gives 10 / 7, rounded up to steps of 2 h, with ticks
  // from 0 to 10 h.
  const step =
    top >= 5 * HOUR ? Math.ceil(Math.round(top / HOUR) / TICKS) * HOUR : top > 1.5 * HOUR ? 30 * MINUTE : 15 * MINUTE;
  return Array.from({length: TICKS}, (_, index) => index * step).filter(tick => tick <= top);
}
