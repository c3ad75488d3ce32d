/** Moments relative to now, so that the sample data never grows old. All are ISO texts, in the server's time zone. */

const pad = (part: number) => String(part).padStart(2, '0');

/** Today's moments: the sample data of many clients asks for the same ones. */
let known = {from: 0, to: 0, moments: new Map<string, string>()};

/** That many days ago at a time such as "07:30"; a negative number lies ahead. */
export function daysAgo(days: number, time = '12:00') {
  const now = Date.now();
  if (now < known.from || now >= known.to) {
    const from = new Date(now).setHours(0, 0, 0, 0);
    known = {from, to: new Date(from).setDate(new Date(from).getDate() + 1), moments: new Map()};
  }
  const key = `${days} ${time}`;
  let moment = known.moments.get(key);
  if (!moment) {
    const [hours = 12, minutes = 0] = time.split(':').map(Number);
    const date = new Date(known.from);
    date.setDate(date.getDate() - days);
    date.setHours(hours, minutes, 0, 0);
    moment = date.toISOString();
    known.moments.set(key, moment);
  }
  return moment;
}

const DAY = 24 * 60 * 60 * 1000;

/** What has happened cannot lie ahead of now: later hours of today move into the last minutes, in their order. */
export function past(moment: string) {
  const midnight = time(daysAgo(0, '00:00'));
  if (time(moment) <= Date.now()) return moment;
  return new Date(Math.max(midnight, Date.now() - (midnight + DAY - time(moment)) / 60)).toISOString();
}

const clocks = new Map<string, Intl.DateTimeFormat>();

/** Swedes write their days as the schema does. */
function clockOf(timeZone: string) {
  const clock = clocks.get(timeZone) ?? new Intl.DateTimeFormat('sv-SE', {timeZone});
  clocks.set(timeZone, clock);
  return clock;
}

/** The calendar day "yyyy-MM-dd" on which a moment falls, here or where the client is. */
export function dayOf(moment: string | Date, timeZone?: string) {
  const date = new Date(moment);
  if (timeZone) return clockOf(timeZone).format(date);
  return `${date.getFullYear()}-${pad(date.getMonth() + 1)}-${pad(date.getDate())}`;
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
