/** Dates relative to now, as ISO strings, so that the sample data never gets old. */

import {AsyncLocalStorage} from 'node:async_hooks';

const DAY = 24 * 60 * 60 * 1000;

const requestTimeZone = new AsyncLocalStorage<string | undefined>();

/** Runs a request in the client's time zone. Everything else uses the server's. */
export const inTimeZone = <Result>(timeZone: string | undefined, run: () => Result) =>
  requestTimeZone.run(timeZone, run);

const clocks = new Map<string | undefined, Intl.DateTimeFormat>();

/** As "yyyy-MM-dd HH:mm:ss", which is the Swedish format. */
function localTime(moment: string | number | Date) {
  const timeZone = requestTimeZone.getStore();
  let clock = clocks.get(timeZone);
  if (!clock) {
    clock = new Intl.DateTimeFormat('sv-SE', {timeZone, dateStyle: 'short', timeStyle: 'medium'});
    clocks.set(timeZone, clock);
  }
  return clock.format(new Date(moment));
}

/** Converts a local date and time, given as if it were UTC, to the real date. */
function fromLocal(local: number) {
  const offset = (at: number) => Date.parse(`${localTime(at)}Z`) - at;
  return new Date(local - offset(local - offset(local))).toISOString();
}

/** The local day, as "yyyy-MM-dd". */
export const dayOf = (moment: string | number | Date) => localTime(moment).slice(0, 10);

/** Keeps the time of day, even if the clocks change in between. */
export const addDays = (moment: string, days: number) => fromLocal(Date.parse(`${localTime(moment)}Z`) + days * DAY);

/** Caches the dates of the current day: the sample data of many clients has the same ones. */
let today = {timeZone: requestTimeZone.getStore(), date: '', start: 0, end: 0, moments: new Map<string, string>()};

/** A number of days ago, at a time such as "07:30". Negative numbers are in the future. */
export function daysAgo(days: number, time = '12:00') {
  const timeZone = requestTimeZone.getStore();
  const now = Date.now();
  if (timeZone !== today.timeZone || now < today.start || now >= today.end) {
    const date = dayOf(now);
    const start = fromLocal(Date.parse(date));
    today = {timeZone, date, start: Date.parse(start), end: Date.parse(addDays(start, 1)), moments: new Map()};
  }
  const key = `${days} ${time}`;
  let moment = today.moments.get(key);
  if (!moment) {
    moment = fromLocal(Date.parse(`${today.date} ${time}Z`) - days * DAY);
    today.moments.set(key, moment);
  }
  return moment;
}

/** Moves dates that are later today to the last few minutes, in the same order, for things that have already happened. */
export function notInFuture(moment: string) {
  const midnight = time(daysAgo(0, '00:00'));
  if (time(moment) <= Date.now()) return moment;
  return new Date(Math.max(midnight, Date.now() - (midnight + DAY - time(moment)) / 60)).toISOString();
}

/** The API represents a day as midnight UTC. */
export const calendarDay = (days: number) => `${dayOf(daysAgo(days))}T00:00:00.000Z`;

export const minutesAgo = (minutes: number) => new Date(Date.now() - minutes * 60_000).toISOString();
export const now = () => new Date().toISOString();
export const iso = (moment: string | Date) => new Date(moment).toISOString();
export const time = (moment: string | Date | null | undefined) => (moment ? new Date(moment).getTime() : 0);

/** A missing start or end means no limit. */
export const isWithin = (moment: string | null | undefined, from?: string | Date | null, to?: string | Date | null) =>
  time(moment) >= time(from) && (!to || time(moment) <= time(to));

export const newestFirst =
  <T>(moment: (item: T) => string | null | undefined) =>
  (a: T, b: T) => {
    const [first, second] = [moment(a) ?? '', moment(b) ?? ''];
    return first < second ? 1 : first > second ? -1 : 0;
  };
