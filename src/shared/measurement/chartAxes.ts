import {eachDayOfInterval} from 'date-fns';
import {useMemo} from 'react';

import {useLocalisedMonthName} from './useLocalisedMonthName';

/** Three figures for the side of a chart, lowest first. They take in the goal. */
export function getYAxisLabels(values: readonly number[], goal?: number | null): [number, number, number] {
  const figures = goal ? [...values, goal] : values;
  const lowest = Math.min(...figures);
  const highest = Math.max(...figures);
  if (lowest === highest) return [lowest, lowest + 1, lowest + 2];
  return [lowest, (lowest + highest) / 2, highest];
}

/** In a month that is nearly over, the start's label would run into the next one. */
const LAST_LABELED_DAY = 20;

/** Labels for the foot of a chart: where each month begins, in percent of the width. */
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
