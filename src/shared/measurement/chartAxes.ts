import {eachDayOfInterval} from 'date-fns';
import {useMemo} from 'react';

import {useLocalisedMonthName} from './useLocalisedMonthName';

/** Returns the lowest, middle and highest label, including the goal in the range. */
export function getYAxisLabels(values: readonly number[], goal?: number | null): [number, number, number] {
  const allValues = goal ? [...values, goal] : values;
  const lowest = Math.min(...allValues);
  const highest = Math.max(...allValues);
  if (lowest === highest) return [lowest, lowest + 1, lowest + 2];
  return [lowest, (lowest + highest) / 2, highest];
}

/** Later in the month, the label of the range's start would overlap the next one. */
const LAST_LABELED_DAY = 20;

/** Month labels, positioned in percent of the chart's width. */
export function useXAxisLabels(start: Date | null | undefined, end: Date | null | undefined) {
  const {getMonthName} = useLocalisedMonthName();
  const from = start?.getTime();
  const to = end?.getTime();
  return useMemo(() => {
    if (from === undefined || to === undefined) return undefined;
    const days = eachDayOfInterval({start: from, end: to});
    const labels = days.flatMap((day, index) =>
      index === 0 || day.getDate() === 1
        ? {
            year: day.getFullYear(),
            monthIndex: day.getMonth(),
            monthName: getMonthName(day),
            posXPct: (index / days.length) * 100,
          }
        : [],
    );
    return new Date(from).getDate() > LAST_LABELED_DAY ? labels.slice(1) : labels;
  }, [from, to, getMonthName]);
}
