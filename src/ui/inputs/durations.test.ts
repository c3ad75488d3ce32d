/*
 * Checks that a duration survives being stored as a local time of day, and where it doesn't: 25 h
 * wraps past midnight and comes back as 1.
 */
import {dateToDuration, durationToDate, type DurationUnit} from './durations';

it.each<[number, DurationUnit, string, number]>([
  [90, 'min', '01:30:00', 90],
  [90, 's', '00:01:30', 90],
  [1.5, 'h', '01:30:00', 1.5],
  [25, 'h', '01:00:00', 1],
  [0, 's', '00:00:00', 0],
])('converts %d %s to the time %s and back', (value, unit, time, back) => {
  const date = durationToDate(value, unit);
  expect(date.toTimeString().slice(0, 8)).toBe(time);
  expect(dateToDuration(date, unit)).toBe(back);
});
