/** Moments relative to now, so that the sample data never ages. All are ISO texts. */

import {AsyncLocalStorage} from 'node:async_hooks';

const DAY = 24 * 60 * 60 * 1000;

const requestTimeZone = new AsyncLocalStorage<string | undefined>();

/** While a request is answered, days begin and end where the client is; otherwise in the server's time zone. */
export const inTimeZone = <Result>(timeZone: string | undefined, answer: () => Result) =>
  requestTimeZone.run(timeZone, answer);

const clocks = new Map<string | undefined, Intl.DateTimeFormat>();

/** As "yyyy-MM-dd HH:mm:ss", the Swedish format. */
function localTime(moment: string | number | Date) {
  const timeZone = requestTimeZone.getStore();
  let clock = clocks.get(timeZone);
  if (!clock) {
    clock = new Intl.DateTimeFormat('sv-SE', {timeZone, dateStyle: 'short', timeStyle: 'medium'});
    clocks.set(timeZone, clock);
  }
  return clock.format(new Date(moment));
}

/** The moment at which the local date and time are those that `local` has in UTC. */
function fromLocal(local: number) {
  const offset = (at: number) => Date.parse(`${localTime(at)}Z`) - at;
  return new Date(local - offset(local - offset(local))).toISOString();
}

/** The calendar day "yyyy-MM-dd" on which a moment falls. */
export const dayOf = (moment: string | number | Date) => localTime(moment).slice(0, 10);

/** The same time of day some calendar days later, even if the clocks change in between. */
export const addDays = (moment: string, days: number) => fromLocal(Date.parse(`${localTime(moment)}Z`) + days * DAY);

/** The current day, with the moments already computed: many clients' sample data has the same ones. */
let today = {timeZone: requestTimeZone.getStore(), date: '', start: 0, end: 0, moments: new Map<string, string>()};

/** That many days ago at a time such as "07:30"; a negative number lies ahead. */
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

/** What has happened cannot lie ahead of now: later hours of today move into the last minutes, in their order. */
export function past(moment: string) {
  const midnight = time(daysAgo(0, '00:00'));
  if (time(moment) <= Date.now()) return moment;
  return new Date(Math.max(midnight, Date.now() - (midnight + DAY - time(moment)) / 60)).toISOString();
}

/** A calendar day travels as midnight UTC. */
export const calendarDay = (days: number) => `${dayOf(daysAgo(days))}T00:00:00.000Z`;

export const minutesAgo = (minutes: number) => new Date(Date.now() - minutes * 60_000).toISOString();
export const now = () => new Date().toISOString();
export const iso = (moment: string | Date) => new Date(moment).toISOString();
export const time = (moment: string | Date | null | undefined) => (moment ? new Date(moment).getTime() : 0);

/** Whether a moment lies between two others; a missing end is open. */
export const isWithin = (moment: string | null | undefined, from?: string | Date | null, to?: string | Date | null) =>
  time(moment) >= time(from) && (!to || time(moment) <= time(to));

export const newestFirst =
  <T>(moment: (item: T) => string | null | undefined) =>
  (a: T, b: T) => {
    const [first, second] = [moment(a) ?? '', moment(b) ?? ''];
    return first < second ? 1 : first > second ? -1 : 0;
  };
