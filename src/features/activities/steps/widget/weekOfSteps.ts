import {addDays, isAfter, isSameDay} from 'date-fns';

import {Frequency} from '@/api/schemaTypes.generated';

interface Week {
  /** Midnight */
  start: Date;
  stepsOn: (day: Date) => number;
  goal: {frequency: Frequency | null; target: number | null} | null | undefined;
  today: Date;
}

const DAYS_A_WEEK = 7;

/** The days of a week. Only a daily goal can be missed on a day. */
export function getWeekOfSteps({start, stepsOn, goal, today}: Week) {
  const dailyTarget = goal?.frequency === Frequency.Daily ? (goal.target ?? 0) : 0;
  return Array.from({length: DAYS_A_WEEK}, (_, index) => {
    const date = addDays(start, index);
    const steps = stepsOn(date);
    return {
      date,
      steps,
      isGoalMet: steps >= dailyTarget,
      isToday: isSameDay(date, today),
      isAhead: isAfter(date, today),
    };
  });
}
