import {isAfter} from 'date-fns';

import {Frequency} from '@/api/schemaTypes.generated';
import {formatLocaleNumber} from '@/i18n';

export interface ChartDay {
  /** Local midnight */
  date: Date;
  value: number;
}

export interface ChartGoal {
  frequency: Frequency | null;
  start: string | null;
  /** None while the goal is current. */
  end: string | null;
  target: number | null;
}

const isInForce = ({frequency, start, end}: ChartGoal, day: Date) =>
  frequency === Frequency.Daily && start !== null && !isAfter(start, day) && (end === null || !isAfter(day, end));

/** Each day with its goal: that of the first daily goal in force, else 0. Without a goal any amount is enough. */
export const withDailyGoals = (days: readonly ChartDay[], goals: readonly ChartGoal[]) =>
  days.map(day => {
    const goal = goals.find(one => isInForce(one, day.date))?.target ?? 0;
    return {...day, goal, isGoalMet: goal > 0 ? day.value >= goal : day.value > 0};
  });

const THOUSANDS = ['', 'K', 'M', 'B', 'T'];

/** A number for an axis: 1500 is "1.5K". */
export function compactNumber(value: number) {
  let rest = value;
  let thousands = 0;
  while (rest >= 1000 && thousands < THOUSANDS.length - 1) {
    rest /= 1000;
    thousands += 1;
  }
  return formatLocaleNumber(rest, {maximumFractionDigits: 1}) + THOUSANDS[thousands];
}
