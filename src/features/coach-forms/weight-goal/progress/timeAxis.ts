import {addMonths, differenceInCalendarMonths, eachMonthOfInterval, max, min, subMonths} from 'date-fns';

interface TimeRange {
  start: Date;
  end: Date;
}

/** What a chart shows: everything while it is little, then the last four months. Ahead there is room for what comes. */
export function getTimeRange(dates: Date[], now: Date): TimeRange {
  const first = dates.length > 0 ? min(dates) : now;
  const last = dates.length > 0 ? max(dates) : now;
  const months = differenceInCalendarMonths(last, first);
  if (months < 1) return {start: first, end: addMonths(last, 3)};
  return {start: months < 4 ? first : subMonths(last, 4), end: addMonths(last, 2)};
}

const LAST_DAY_WITH_ROOM = 15;

/** Where each month begins; the start stands for its own month while there is room before the next one. */
export function getMonthTicks({start, end}: TimeRange) {
  const months = eachMonthOfInterval({start, end}).slice(1);
  return start.getDate() <= LAST_DAY_WITH_ROOM ? [start, ...months] : months;
}
