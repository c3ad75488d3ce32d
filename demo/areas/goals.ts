/*
 * Sets up sample tracking goals for new clients and handles reading, creating and ending them. A
 * goal is open while its end is empty, and creating one closes the open goal of the same type, so
 * a client has at most one open goal per type. Logs are not stored on goals or streaks: they are
 * worked out on request, from the client's steps and activities or from the streak's length.
 */
import {change, clientById, find, ofClient, ownClient, refuse} from '../access';
import type {Area} from '../area';
import {idOf, newId} from '../ids';
import {daysAgo, iso, isWithin, now} from '../moments';
import type {Newcomer} from '../people';
import type {
  Resolvers,
  Streak,
  TrackingActivityLog,
  TrackingGoalType,
  TrackingGoalWithLogs,
} from '../resolverTypes.generated';
import type {Client} from '../store';

export interface GoalRecords {
  goals: TrackingGoalWithLogs[];
}

/** The latest days that count for a daily goal, one of them saved by a freeze. */
const createStreak = (name: string, length: number): Streak => ({id: idOf(`streak ${name}`), length, celebrated: true});

export function createGoalRecords({id, key, week}: Newcomer): GoalRecords {
  // rest is spread last, so the calories goal can replace the default start and end and begin as
  // an ended goal.
  const goal = (type: TrackingGoalType, rest: Omit<TrackingGoalWithLogs, 'id' | 'type'>): TrackingGoalWithLogs => ({
    id: idOf(`goal ${key} ${type}`),
    profileId: id,
    type,
    createdByClient: type !== 'steps',
    start: daysAgo(30, '00:00'),
    end: null,
    ...rest,
  });
  if (week === 1) return {goals: []};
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
        streak: createStreak(`${key} active`, 3),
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
 * Time and calorie goals take in activities of whatever type, while a running goal needs running
 * activities.
 */
const counts = (type: TrackingGoalType, activity: TrackingActivityLog) =>
  type === 'activeTime' || type === 'caloriesBurned' || type === activity.type;

/**
 * Steps have their own records; other types read the activities. A missing type gives an empty
 * list.
 */
function goalLogs(
  {steps, activities}: Client,
  type: TrackingGoalType | null | undefined,
  from: string | Date,
  to?: string | Date | null,
) {
  if (type === 'steps') {
    return steps
      .filter(({trackedAt}) => isWithin(trackedAt, from, to))
      .map(({trackedAt, count}) => ({trackedAt, stepsCount: count}));
  }
  return activities
    .filter(activity => type && counts(type, activity) && isWithin(activity.trackedAt, from, to))
    .map(({trackedAt, distanceInMeters, durationInSeconds, energyInCalories}) => ({
      trackedAt,
      distanceInMeters,
      durationInSeconds,
      energyInCalories,
    }));
}

/**
 * trackingGoalsWithLogs hides ended goals just when includeEndedGoals is false; leaving the
 * argument out keeps them in.
 */
const resolvers: Resolvers = {
  Profile: {
    trackingGoalsWithLogs: ofClient((client, {from, to, includeEndedGoals}) =>
      client.goals
        .filter(({end}) => includeEndedGoals !== false || !end)
        .map(goal => ({...goal, logs: goalLogs(client, goal.type, from, to)})),
    ),
    trackingGoalsCoach: ofClient(({goals}) =>
      goals
        .filter(({end}) => !end)
        .map(({id, type, frequency, target, displayUnit}) => ({id, type, frequency, target, displayUnit})),
    ),
  },
  Streak: {
    // A length of 6 gives logs from 1 to 6 days ago, with index 2, three days ago, frozen. A
    // length of 2 has no frozen day. The since filter runs last, so it doesn't shift ids or the
    // frozen day.
    logs: ({id, length}, {since}) =>
      Array.from({length: length ?? 0}, (_, index) => ({
        id: idOf(`${id} ${index}`),
        loggedAt: daysAgo(index + 1, '21:00'),
        type: index === 2 ? ('frozen' as const) : ('completed' as const),
      })).filter(({loggedAt}) => isWithin(loggedAt, since)),
  },
  Mutation: {
    trackingGoalCreate: (_, {input: {profileId, start, ...input}}, context) => {
      if (input.target <= 0) refuse('A goal needs a target above 0');
      const client = clientById(context, profileId);
      const current = client.goals.find(({type, end}) => type === input.type && !end);
      // The earlier goal is ended, not removed, so it can still be listed with its logs.
      if (current) current.end = now();
      // input is spread first so that the fields below win. createdByClient is true when the
      // goal's client is the one in the context.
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
      find(ownClient(context).goals, id, 'goal').end = now();
      return {success: true};
    },
    // Goals with a null streak drop out before the lookup by id.
    markStreakAsCelebrated: (_, {id}, context) =>
      change(
        find(
          ownClient(context).goals.flatMap(({streak}) => streak ?? []),
          id,
          'streak',
        ),
        {celebrated: true},
      ),
  },
};

export const goals: Area = {resolvers, shows: ['goals']};
