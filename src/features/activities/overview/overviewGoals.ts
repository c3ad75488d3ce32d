import {Frequency, TrackingGoalDisplayUnitType} from '@/api/schemaTypes.generated';

interface Goal {
  type: string | null;
  frequency: Frequency | null;
  displayUnit: TrackingGoalDisplayUnitType | null;
  start: string | null;
  /** Null for a current goal. */
  end: string | null;
}

const TIME_UNITS = new Set<unknown>([TrackingGoalDisplayUnitType.Min, TrackingGoalDisplayUnitType.H]);

/** Sorts after any end date. */
const NO_END = '9999';

/** Current goal first, then the most recent. An edited goal may start before the one it replaced. */
export const getGoalsOfType = <AnyGoal extends Pick<Goal, 'type' | 'start' | 'end'>>(
  goals: readonly AnyGoal[] | null | undefined,
  type: string,
) =>
  (goals ?? [])
    .filter(goal => goal.type === type)
    .sort((a, b) => (b.end ?? NO_END).localeCompare(a.end ?? NO_END) || (b.start ?? '').localeCompare(a.start ?? ''));

/** Expects goals sorted by `getGoalsOfType`. */
export function getOverviewGoals<AnyGoal extends Goal>(goals: readonly AnyGoal[]) {
  const dailyGoals = goals.filter(({frequency}) => frequency === Frequency.Daily);
  const weeklyGoal = goals.find(({frequency}) => frequency === Frequency.Weekly);
  const hasTimeUnit = ({displayUnit}: Goal) => TIME_UNITS.has(displayUnit);
  const mainGoal = dailyGoals[0] ?? weeklyGoal;
  const showsDuration = mainGoal !== undefined && hasTimeUnit(mainGoal);
  return {
    weeklyGoal,
    showsDuration,
    /** Leaves out goals with other units: distances don't fit on a time axis, and vice versa. */
    chartedGoals: dailyGoals.filter(goal => hasTimeUnit(goal) === showsDuration),
  };
}
