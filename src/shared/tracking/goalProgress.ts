import {eachWeekOfInterval, isSameWeek, type Locale, startOfDay, startOfWeek} from 'date-fns';

import type {TrackingGoalItem_TrackingGoalWithLogsFragment} from '@/api/operations/goals/TrackingGoals.generated';
import {Frequency, TrackingGoalDisplayUnitType} from '@/api/schemaTypes.generated';

type TrackingGoal = Pick<
  TrackingGoalItem_TrackingGoalWithLogsFragment,
  'displayUnit' | 'frequency' | 'logs' | 'start' | 'target'
>;
type TrackingGoalLog = NonNullable<TrackingGoal['logs']>[number];
type DisplayUnit = TrackingGoal['displayUnit'];

export const TrackingGoalProgressStatus = {
  Completed: 'completed',
  PartiallyCompleted: 'partiallyCompleted',
  NotStarted: 'notStarted',
} as const;
export type TrackingGoalProgressStatus = (typeof TrackingGoalProgressStatus)[keyof typeof TrackingGoalProgressStatus];

interface GoalProgress {
  /** Use this, not the percentage, to tell if the goal is reached: 99.5% rounds to 100. */
  status: TrackingGoalProgressStatus;
  /** A whole number, which can exceed 100. */
  completePercentage: number;
  /** In metres, seconds, kilocalories or steps, regardless of the display unit. Undefined if it can't be calculated. */
  value: number | undefined;
}

interface DayProgress extends GoalProgress {
  date: Date;
  value: number;
}

interface WeekProgress {
  status: TrackingGoalProgressStatus;
  /** Only days with logs, in log order. */
  days: DayProgress[];
}

const {Completed, PartiallyCompleted, NotStarted} = TrackingGoalProgressStatus;

const logFields: Record<NonNullable<DisplayUnit>, Exclude<keyof TrackingGoalLog, '__typename' | 'trackedAt'>> = {
  [TrackingGoalDisplayUnitType.M]: 'distanceInMeters',
  [TrackingGoalDisplayUnitType.Km]: 'distanceInMeters',
  [TrackingGoalDisplayUnitType.Mi]: 'distanceInMeters',
  [TrackingGoalDisplayUnitType.S]: 'durationInSeconds',
  [TrackingGoalDisplayUnitType.Min]: 'durationInSeconds',
  [TrackingGoalDisplayUnitType.H]: 'durationInSeconds',
  [TrackingGoalDisplayUnitType.Kcal]: 'energyInCalories',
  [TrackingGoalDisplayUnitType.Steps]: 'stepsCount',
};

/** The server may send units that this version doesn't know. */
const isCountable = (displayUnit: DisplayUnit) => displayUnit !== null && displayUnit in logFields;

/** Returns the value that counts towards the goal, without converting it to the display unit. */
export function mapGoalUnitToLogMetricValue(log: TrackingGoalLog, displayUnit: DisplayUnit) {
  const field = displayUnit && logFields[displayUnit];
  if (!field) throw new Error(`Unsupported goal unit: ${displayUnit}`);
  return log[field];
}

/** If only the target failed to load, the goal must not count as reached. */
const UNKNOWN_TARGET = Infinity;

/** Rounds half up, including halves that floating-point arithmetic makes slightly smaller. */
const toHundredths = (value: number) => Math.round(100 * (value + Number.EPSILON));

export function getGoalProgressValue(log: TrackingGoalLog, displayUnit: DisplayUnit) {
  const value = mapGoalUnitToLogMetricValue(log, displayUnit);
  return value ? toHundredths(value) / 100 : value;
}

const getProgressCompletionPercentage = (value: number, target: number) =>
  target === 0 ? 0 : toHundredths(value / target);

/** In metres. Miles are converted and rounded, so their sum can be slightly below the target. */
const TOLERANCE = 0.5;
const isReached = (value: number, target: number) => value >= target - TOLERANCE;

const sumValues = (items: readonly {value: number}[]) => items.reduce((sum, {value}) => sum + value, 0);

function getDayProgress(date: Date, value: number, target: number): DayProgress {
  const status = value === 0 ? NotStarted : isReached(value, target) ? Completed : PartiallyCompleted;
  return {date, value, status, completePercentage: getProgressCompletionPercentage(value, target)};
}

function getGoalProgressByDay({logs, displayUnit, start, target}: TrackingGoal, from: Date, to: Date) {
  const earliest = Math.max(from.getTime(), start ? new Date(start).getTime() : -Infinity);
  const values = new Map<number, number>();
  for (const log of logs ?? []) {
    const time = log.trackedAt ? new Date(log.trackedAt).getTime() : NaN;
    if (!(time >= earliest && time <= to.getTime())) continue;
    const day = startOfDay(time).getTime();
    values.set(day, (values.get(day) ?? 0) + (getGoalProgressValue(log, displayUnit) ?? 0));
  }
  return Array.from(values, ([day, value]) => getDayProgress(new Date(day), value, target ?? UNKNOWN_TARGET));
}

/** A daily goal's week is complete if all seven days are, a weekly goal's if the sum reaches the target. */
function getWeeklyGoalProgressStatus({frequency, target}: TrackingGoal, days: readonly DayProgress[]) {
  if (days.every(({status}) => status === NotStarted)) return NotStarted;
  if (frequency === Frequency.Weekly)
    return isReached(sumValues(days), target ?? UNKNOWN_TARGET) ? Completed : PartiallyCompleted;
  return days.length === 7 && days.every(({status}) => status === Completed) ? Completed : PartiallyCompleted;
}

interface ProgressByWeekOptions {
  trackingGoal: TrackingGoal;
  from: Date;
  to: Date;
  /** Determines the first day of the week. */
  locale: Locale;
}

/** Includes the weeks of `from` and `to`. Empty for a goal without logs. */
export function getGoalProgressByWeek({trackingGoal, from, to, locale}: ProgressByWeekOptions): WeekProgress[] {
  const {logs, displayUnit} = trackingGoal;
  if (!logs?.length || !isCountable(displayUnit)) return [];
  const days = getGoalProgressByDay(trackingGoal, from, to);
  return eachWeekOfInterval({start: from, end: to}, {locale}).map(week => {
    const daysOfWeek = days.filter(({date}) => isSameWeek(date, week, {locale}));
    return {status: getWeeklyGoalProgressStatus(trackingGoal, daysOfWeek), days: daysOfWeek};
  });
}

/** Progress on the day or in the week of `date`, counting logs up to `to`. */
export function getGoalProgress(trackingGoal: TrackingGoal, date: Date, to: Date, locale: Locale): GoalProgress {
  const {frequency, logs, displayUnit} = trackingGoal;
  // Any of these can be missing in a partial response.
  if (!frequency || !logs || !isCountable(displayUnit)) {
    return {status: NotStarted, completePercentage: 0, value: undefined};
  }
  const isWeekly = frequency === Frequency.Weekly;
  const from = isWeekly ? startOfWeek(date, {locale}) : startOfDay(date);
  const [week] = getGoalProgressByWeek({trackingGoal, from, to, locale});
  const [firstDay] = week?.days ?? [];
  if (!week || !firstDay) return {status: NotStarted, completePercentage: 0, value: 0};
  if (!isWeekly) return firstDay;
  const value = sumValues(week.days);
  return {
    status: week.status,
    completePercentage: getProgressCompletionPercentage(value, trackingGoal.target ?? UNKNOWN_TARGET),
    value,
  };
}
