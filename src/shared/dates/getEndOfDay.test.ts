/*
 * Evaluates `getEndOfDay` in several time zones and compares each result with the expected moment
 * in UTC.
 */
import {evalInTimeZones} from '@testing/evalInTimeZones';

/**
 * New York is back at UTC-5 by the end of 7 November, so midnight is 05:00Z and the day ends a
 * millisecond earlier.
 */
const days = [
  ['America/New_York', '2027-11-07T12:00', '2027-11-08T04:59:59.999Z'],
  ['America/Havana, the day before one that starts at 1:00', '2027-03-13T23:30', '2027-03-14T04:59:59.999Z'],
  ['Africa/Cairo, when the hour from 23:00 is repeated', '2027-10-28T12:00', '2027-10-28T21:59:59.999Z'],
  ['Pacific/Kiritimati, the last day of a year', '2027-12-31T00:00', '2027-12-31T09:59:59.999Z'],
] as const;

it('getEndOfDay returns the last millisecond of a day, even when clocks change', () => {
  // Only the part before the comma is a time zone.
  const questions = days.map(([place, day]) => [place.split(',')[0]!, `getEndOfDay(new Date('${day}'))`] as const);
  const ends = evalInTimeZones(__dirname, "const {getEndOfDay} = require('./getEndOfDay.ts');", questions);
  expect(days.map(([place], index) => [place, ends[index]])).toEqual(days.map(([place, , end]) => [place, end]));
});
