import {isAfter} from 'date-fns';

import {Frequency} from '@/api/schemaTypes.generated';
import {formatLocaleNumber} from '@/i18n';

export interface ChartDay {
  date: Date;
  value: number;
}

export interface ChartGoal {
  frequency: Frequency | null;
  start: string | null;
  /** Null for a current goal. */
  end: string | null;
  target: number | null;
}

const isActiveOn = ({frequency, start, end}: ChartGoal, day: Date) =>
  frequency === Frequency.Daily && start !== null && !isAfter(start, day) && (end === null || !isAfter(day, end));

/** Adds each day's goal: the first active daily goal, or 0. Without a goal, any value counts as reached. */
export const withDailyGoals = (days: readonly ChartDay[], goals: readonly ChartGoal[]) =>
  days.map(day => {
    const goal = goals.find(one => isActiveOn(one, day.date))?.target ?? 0;
    return {...day, goal, isGoalMet: goal > 0 ? day.value >= goal : day.value > 0};
  });

const THOUSANDS = ['', 'K', 'M', 'B', 'T'];

export function compactNumber(value: number) {
  let rest = value;
  let thousands = 0;
  while (rest >= 1000 && thousands < THOUSANDS.length - 1) {
    rest /= 1000;
    thousands += 1;
  }
  return formatLocaleNumber(rest, {maximumFractionDigits: 1}) + THOUSANDS[thousands];
}
