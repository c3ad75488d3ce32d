/*
 * Turns a start date, a step lookup and a goal into seven consecutive days for display.
 */
import {addDays, isAfter, isSameDay} from 'date-fns';

import {Frequency} from '@/api/schemaTypes.generated';

interface Week {
  start: Date;
  stepsOn: (day: Date) => number;
  goal: {frequency: Frequency | null; target: number | null} | null | undefined;
  today: Date;
}

const DAYS_PER_WEEK = 7;

/** Weekly goals don't apply to single days, so every day counts as reached. */
export function getWeekOfSteps({start, stepsOn, goal, today}: Week) {
  // A target of 0 is met even by a day without steps. It also applies without a goal, or if a
  // daily goal has no target.
  const dailyTarget = goal?.frequency === Frequency.Daily ? (goal.target ?? 0) : 0;
  return Array.from({length: DAYS_PER_WEEK}, (_, index) => {
    const date = addDays(start, index);
    const steps = stepsOn(date);
    return {
      date,
      steps,
      isGoalMet: steps >= dailyTarget,
      isToday: isSameDay(date, today),
      isFuture: isAfter(date, today),
    };
  });
}
