import {Frequency, TrackingGoalDisplayUnitType} from '@/api/schemaTypes.generated';

interface Goal {
  type: string | null;
  frequency: Frequency | null;
  displayUnit: TrackingGoalDisplayUnitType | null;
  start: string | null;
  /** None while the goal is current. */
  end: string | null;
}

const TIME_UNITS = new Set<unknown>([TrackingGoalDisplayUnitType.Min, TrackingGoalDisplayUnitType.H]);

/** After every end that there is. */
const OPEN_END = '9999';

/** The current one first, then the latest. After a change, the new goal may have started before the old one. */
export const getGoalsOfType = <AnyGoal extends Pick<Goal, 'type' | 'start' | 'end'>>(
  goals: readonly AnyGoal[] | null | undefined,
  type: string,
) =>
  (goals ?? [])
    .filter(goal => goal.type === type)
    .sort(
      (a, b) => (b.end ?? OPEN_END).localeCompare(a.end ?? OPEN_END) || (b.start ?? '').localeCompare(a.start ?? ''),
    );

/** What an overview shows of its goals, given as `getGoalsOfType` sorts them. */
export function readGoals<AnyGoal extends Goal>(goals: readonly AnyGoal[]) {
  const dailyGoals = goals.filter(({frequency}) => frequency === Frequency.Daily);
  const weeklyGoal = goals.find(({frequency}) => frequency === Frequency.Weekly);
  const countsTime = ({displayUnit}: Goal) => TIME_UNITS.has(displayUnit);
  const leadingGoal = dailyGoals[0] ?? weeklyGoal;
  const isTimeCharted = leadingGoal !== undefined && countsTime(leadingGoal);
  return {
    weeklyGoal,
    isTimeCharted,
    /** An earlier goal of the other kind is no line on this scale: its target is in metres, or in seconds. */
    chartedGoals: dailyGoals.filter(goal => countsTime(goal) === isTimeCharted),
  };
}
