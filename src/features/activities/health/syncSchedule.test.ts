/*
 * Checks when a sync is due and from which day it reads. The first part compares plain dates. The
 * second evaluates code in several time zones, because the start of a day depends on the zone of
 * the process.
 */
import {evalInTimeZones} from '@testing/evalInTimeZones';

import {isSyncDue} from './syncSchedule';

const now = new Date('2027-01-01T12:00:00Z');
const ago = (seconds: number) => new Date(now.getTime() - seconds * 1000);

// Both waits end exactly on the limit: 60 seconds after a start and 600 after a success are
// already due.
it.each([
  ['is due the first time', null, null, true],
  ["isn't due 59 seconds after a start", ago(59), null, false],
  ['is due a minute after a failed start', ago(60), null, true],
  ["isn't due 9:59 minutes after a sync", ago(610), ago(599), false],
  ['is due 10 minutes after a sync', ago(610), ago(600), true],
])('%s', (_, lastStart, lastSync, isDue) => expect(isSyncDue(now, lastStart, lastSync)).toBe(isDue));

/**
 * Builds source code instead of a date, to be evaluated in the zone of each row.
 */
const startDay = (at: string, lastSync?: string) =>
  `getSyncStartDay(new Date('${at}'), ${lastSync ? `new Date('${lastSync}')` : null}).toISOString()`;
const midnightOf = (day: string) => `toDailyStepLogs([{day: '${day}', count: 1}])[0].trackedAt`;

/**
 * Expected starts are in UTC. In the Copenhagen row after midnight, 23:10Z is already 00:10 on 1
 * February, so two days earlier is 30 January, which starts at 23:00Z on the 29th. In Cairo, the
 * clock skips from 0:00 to 1:00 on that day, so it starts at 22:00Z.
 */
const days = [
  ['30 days ago for the first sync', 'UTC', startDay('2027-01-31T12:00Z'), '2027-01-01T00:00'],
  ['two days before the last sync', 'UTC', startDay('2027-01-31T12:00Z', '2027-01-20T23:59Z'), '2027-01-18T00:00'],
  ['just after midnight', 'Europe/Copenhagen', startDay('2027-01-31T23:30Z', '2027-01-31T23:10Z'), '2027-01-29T23:00'],
  [
    'across the start of daylight saving time',
    'Europe/Copenhagen',
    startDay('2027-03-29T10:00Z', '2027-03-29T09:00Z'),
    '2027-03-26T23:00',
  ],
  [
    'across the end of daylight saving time',
    'America/New_York',
    startDay('2026-11-02T15:00Z', '2026-11-02T14:00Z'),
    '2026-10-31T04:00',
  ],
  ['steps east of Greenwich', 'Asia/Kolkata', midnightOf('2024-05-01'), '2024-04-30T18:30'],
  ['steps west of Greenwich', 'America/New_York', midnightOf('2024-05-01'), '2024-05-01T04:00'],
  ['steps of a day that starts at 1:00', 'Africa/Cairo', midnightOf('2024-04-26'), '2024-04-25T22:00'],
] as const;

it("starts at midnight in the phone's time zone", () => {
  const code = `
    const {getSyncStartDay} = require('./syncSchedule.ts');
    const {toDailyStepLogs} = require('./healthLogs.ts');`;
  const questions = days.map(([, zone, question]) => [zone, question] as const);
  // Cuts the ISO string after the minutes, the precision of the table.
  const answers = evalInTimeZones(__dirname, code, questions).map(answer => String(answer).slice(0, 16));
  // Compares names along with answers, so a failure shows which case is off.
  expect(days.map(([name], index) => [name, answers[index]])).toEqual(days.map(([name, , , start]) => [name, start]));
});
