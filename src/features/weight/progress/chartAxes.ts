import {scaleLinear} from 'd3-scale';
import {addMonths, differenceInCalendarMonths, eachMonthOfInterval, max, min, subMonths} from 'date-fns';

interface TimeRange {
  start: Date;
  end: Date;
}

/** The whole period if it's shorter than four months, otherwise the last four. Leaves space for future data. */
export function getTimeRange(dates: Date[], now: Date): TimeRange {
  const first = dates.length > 0 ? min(dates) : now;
  const last = dates.length > 0 ? max(dates) : now;
  const months = differenceInCalendarMonths(last, first);
  if (months < 1) return {start: first, end: addMonths(last, 3)};
  return {start: months < 4 ? first : subMonths(last, 4), end: addMonths(last, 2)};
}

const LAST_LABELED_DAY = 15;

/** The start of each month. Includes the start of the range, unless its label would overlap the next one. */
export function getMonthTicks({start, end}: TimeRange) {
  const months = eachMonthOfInterval({start, end}).slice(1);
  return start.getDate() <= LAST_LABELED_DAY ? [start, ...months] : months;
}

const MAX_LINES = 6;

/** Returns the range of the y-axis, rounded to half units, and the values of its grid lines. */
export function getValueRange(values: readonly number[]) {
  const [lowest, highest] = [Math.min(...values), Math.max(...values)];
  const first = values[0] ?? 0;
  const range = lowest < highest ? [Math.floor(lowest * 2) / 2, Math.ceil(highest * 2) / 2] : [first - 5, first + 5];
  const halves = (range[1]! - range[0]!) * 2;
  return {range, lines: scaleLinear(range, range).ticks(Math.min(halves, MAX_LINES))};
}
