/*
 * Provides the goals of a client, with their streaks and the logs that count towards them. Goals
 * are kept in the client's record, but progress is not: goalLogs works it out from the recorded
 * steps and activities on each query. That query also writes, because countToday first brings the
 * stored streak up to date with today's progress. Goals are ended by setting `end` and stay in the
 * list, so code that wants the current ones has to filter.
 */
import {assignDefined, clientById, findOrThrow, requireClient, resolveFromClient, throwGraphQLError} from '../access';
import {daysAgo, iso, isWithin, now, time} from '../dates';
import type {DemoFeature} from '../feature';
import {newId, stableId} from '../ids';
import type {ClientSeed} from '../people';
import type {
  Resolvers,
  Streak,
  TrackingActivityLog,
  TrackingGoalLog,
  TrackingGoalType,
  TrackingGoalWithLogs,
} from '../resolverTypes.generated';
import type {Client} from '../store';

export interface GoalRecords {
  goals: TrackingGoalWithLogs[];
}

/** A streak up to yesterday, oldest day first. */
const createStreak = (name: string, length: number, frozenDaysAgo?: number): Streak => ({
  id: stableId(`streak ${name}`),
  length,
  celebrated: true,
  logs: Array.from({length}, (_, index) => length - index).map(days => ({
    id: stableId(`streak ${name} ${days}`),
    loggedAt: daysAgo(days, '21:00'),
    type: days === frozenDaysAgo ? ('frozen' as const) : ('completed' as const),
  })),
});

/**
 * Clients in their first week start without goals.
 */
export function createGoalRecords({id, key, week}: ClientSeed): GoalRecords {
  // `rest` comes last, so a goal can replace the default start and end, as the calorie goal does.
  // The id is made from the type, which allows one goal of each type here.
  const goal = (type: TrackingGoalType, rest: Omit<TrackingGoalWithLogs, 'id' | 'type'>): TrackingGoalWithLogs => ({
    id: stableId(`goal ${key} ${type}`),
    profileId: id,
    type,
    createdByClient: type !== 'steps',
    start: daysAgo(30, '00:00'),
    end: null,
    ...rest,
  });
  if (week <= 1) return {goals: []};
  // Targets are in the unit of the logs, not in the displayed one: 12_000 metres are shown as 12
  // km, and 1800 seconds as 30 min. The streak for active time covers the days 3, 2 and 1 before
  // today, with day 2 frozen.
  return {
    goals: [
      goal('steps', {
        frequency: 'daily',
        target: 8000,
        displayUnit: 'steps',
        streak: createStreak(`${key} steps`, 6),
      }),
      goal('running', {
        frequency: 'weekly',
        target: 12_000,
        displayUnit: 'km',
        streak: createStreak(`${key} running`, 2),
      }),
      goal('activeTime', {
        frequency: 'daily',
        target: 1800,
        displayUnit: 'min',
        streak: createStreak(`${key} active`, 3, 2),
      }),
      goal('caloriesBurned', {
        frequency: 'daily',
        target: 300,
        displayUnit: 'kcal',
        start: daysAgo(50, '00:00'),
        end: daysAgo(20, '23:59'),
        streak: null,
      }),
    ],
  };
}

/**
 * Active time and calories add up over activities of every type, while a goal such as running
 * counts only its own.
 */
const counts = (type: TrackingGoalType, activity: TrackingActivityLog) =>
  type === 'activeTime' || type === 'caloriesBurned' || type === activity.type;

function goalLogs(
  {steps, activities}: Client,
  type: TrackingGoalType | null | undefined,
  from: string | Date,
  to?: string | Date | null,
): TrackingGoalLog[] {
  if (type === 'steps') {
    return steps
      .filter(({trackedAt}) => isWithin(trackedAt, from, to))
      .map(({trackedAt, count}) => ({trackedAt, stepsCount: count}));
  }
  // Without a type nothing matches, and the list is empty.
  return activities
    .filter(activity => type && counts(type, activity) && isWithin(activity.trackedAt, from, to))
    .map(({trackedAt, distanceInMeters, durationInSeconds, energyInCalories}) => ({
      trackedAt,
      distanceInMeters,
      durationInSeconds,
      energyInCalories,
    }));
}

function isReachedToday(client: Client, {type, target, displayUnit}: TrackingGoalWithLogs) {
  const amount = ({stepsCount, energyInCalories, distanceInMeters, durationInSeconds}: TrackingGoalLog) => {
    if (displayUnit === 'steps') return stepsCount;
    if (displayUnit === 'kcal') return energyInCalories;
    // Covers 'm' and 'km' by their last letter. 'mi' has to be named, and 'min' ends in 'n', so it
    // falls through to the duration.
    return displayUnit?.endsWith('m') || displayUnit === 'mi' ? distanceInMeters : durationInSeconds;
  };
  // Missing amounts count as 0. Two activities of 900 seconds give 1800 and reach a target of
  // 1800.
  const done = goalLogs(client, type, daysAgo(0, '00:00')).reduce((sum, log) => sum + (amount(log) ?? 0), 0);
  // Half a metre of tolerance, because miles are converted and rounded.
  return Boolean(target) && done >= (target ?? 0) - 0.5;
}

/** Adds today to the goal's streak once the goal is reached, or removes it if a log was deleted. */
function countToday(client: Client, goal: TrackingGoalWithLogs) {
  const {streak, frequency, end} = goal;
  // Weekly and ended goals keep their streak as it is. Goals from trackingGoalCreate have none.
  if (!streak || frequency !== 'daily' || end) return;
  // Logs are ordered from oldest to newest, so checking the last one is enough.
  const hasToday = time(streak.logs?.at(-1)?.loggedAt) >= time(daysAgo(0, '00:00'));
  const isReached = isReachedToday(client, goal);
  // Makes repeated queries harmless: without it, each one would count today again and reset
  // `celebrated`.
  if (hasToday === isReached) return;
  if (hasToday) {
    streak.length = (streak.length ?? 1) - 1;
    streak.celebrated = true;
    streak.logs = streak.logs?.slice(0, -1) ?? null;
    return;
  }
  // A streak of 6 becomes 7 and waits to be celebrated until markStreakAsCelebrated is called.
  streak.length = (streak.length ?? 0) + 1;
  streak.celebrated = false;
  streak.logs = [...(streak.logs ?? []), {id: newId(), loggedAt: now(), type: 'completed'}];
}

const resolvers: Resolvers = {
  Profile: {
    trackingGoalsWithLogs: resolveFromClient((client, {from, to, includeEndedGoals}) =>
      client.goals
        .filter(({end}) => includeEndedGoals !== false || !end)
        .map(goal => {
          countToday(client, goal);
          // The range limits only the logs, which go on a copy; the streak depends on today alone.
          return {...goal, logs: goalLogs(client, goal.type, from, to)};
        }),
    ),
    trackingGoalsCoach: resolveFromClient(({goals}) =>
      goals
        .filter(({end}) => !end)
        .map(({id, type, frequency, target, displayUnit}) => ({id, type, frequency, target, displayUnit})),
    ),
  },
  Streak: {
    logs: ({logs}, {since}) => logs?.filter(({loggedAt}) => time(loggedAt) >= time(since)) ?? null,
  },
  Mutation: {
    trackingGoalCreate: (_, {input: {profileId, start, ...input}}, context) => {
      if (input.target <= 0) throwGraphQLError('A goal needs a target above 0');
      const client = clientById(context, profileId);
      const current = client.goals.find(({type, end}) => type === input.type && !end);
      // Keeps at most one open goal per type by ending the previous one. The target is checked
      // before this, so a rejected input leaves the old goal running.
      if (current) current.end = now();
      // The input is spread first, so that it can't override the fields set here.
      client.goals.push({
        ...input,
        id: newId(),
        profileId: client.id,
        createdByClient: client === context.client,
        start: iso(start),
        end: null,
        streak: null,
      });
      return {success: true};
    },
    trackingGoalArchive: (_, {id}, context) => {
      findOrThrow(requireClient(context).goals, id, 'goal').end = now();
      return {success: true};
    },
    markStreakAsCelebrated: (_, {id}, context) =>
      assignDefined(
        findOrThrow(
          requireClient(context).goals.flatMap(({streak}) => streak ?? []),
          id,
          'streak',
        ),
        {celebrated: true},
      ),
  },
};

export const goals: DemoFeature = {resolvers, widgets: ['goals']};
