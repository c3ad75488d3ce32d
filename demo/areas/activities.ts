/*
 * Keeps the activities, steps and goals of the demo's clients, and answers the GraphQL queries and
 * mutations about them. `createActivityRecords` makes a client's starting records, which the
 * resolvers then read and change in place, so a mutation shows in the next query. Totals, goal
 * logs and streak days are not stored, but worked out from the records when a query asks.
 * Activities have to stay sorted with the newest first, so the resolvers that add some sort the
 * list again.
 */
import {change, clientById, find, ofClient, ownClient, refuse, remove} from '../access';
import {idOf, newId, vary} from '../ids';
import {dayOf, daysAgo, iso, isWithin, newestFirst, now, time} from '../moments';
import type {
  Resolvers,
  Streak,
  TrackingActivityLog,
  TrackingActivityType,
  TrackingGoalType,
  TrackingGoalWithLogs,
  TrackingStepLog,
} from '../resolverTypes.generated';
import type {Client} from '../store';

import {activityOfWorkout, type LoggedWorkout} from './training';

export interface ActivityRecords {
  /** Newest first */
  activities: TrackingActivityLog[];
  /**
   * Not kept in order: new logs go to the front whatever their day, so `trackingStepHistory` sorts
   * its result. A day can have several logs.
   */
  steps: TrackingStepLog[];
  /**
   * Ended goals stay in the list with their `end` set. At most one goal of each type is without an
   * end.
   */
  goals: TrackingGoalWithLogs[];
}

/** A loop through a park: a point each ten seconds, with one pause. */
function createRoute(startAt: string, seconds: number, meters: number) {
  // A run of 34 minutes has 2040 seconds and so gets 204 points. The angle stops one step short of
  // a full turn, so the first point isn't repeated at the end.
  const points = Array.from({length: Math.floor(seconds / 10)}, (_, index) => {
    const angle = (index / (seconds / 10)) * 2 * Math.PI;
    return {
      latitude: 55.7005 + 0.0058 * Math.sin(angle) + 0.0007 * Math.sin(angle * 5),
      longitude: 12.5705 + 0.0094 * Math.cos(angle),
      speed: meters / seconds + 0.3 * Math.sin(index / 9),
      timestamp: time(startAt) + index * 10_000,
    };
  });
  // The pause is the border between the two parts, here 102 points each. The timestamps run on
  // across it without a gap.
  const half = Math.floor(points.length / 2);
  return [points.slice(0, half), points.slice(half)];
}

/**
 * Days count back from today, so the demo's history always looks recent. A null distance also
 * leaves the pace empty.
 */
const SESSIONS: [
  type: TrackingActivityType,
  daysAgo: number,
  at: string,
  minutes: number,
  meters: number | null,
  comment?: string,
][] = [
  ['walking', 0, '07:10', 28, 2400],
  ['running', 2, '06:45', 34, 5600, 'New route along the lake'],
  ['yoga', 4, '20:00', 25, null],
  ['running', 6, '07:00', 31, 5000],
  ['cycling', 8, '16:30', 62, 21_500, 'Headwind all the way home'],
  ['running', 11, '06:50', 42, 6900],
  ['swimming', 14, '12:15', 40, 1200],
  ['walking', 16, '18:30', 55, 4600],
  ['running', 18, '07:05', 29, 4700],
  ['hiking', 22, '10:00', 185, 12_300],
  ['cycling', 27, '17:00', 48, 16_200],
  ['padelTennis', 30, '19:00', 90, null],
];

/**
 * The start plus the duration gives `createdAt`, as if each session was saved when it ended: 07:10
 * and 28 minutes make 07:38. Only runs with a distance get a route. `avgPace` is in meters per
 * second, so 5600 m in 2040 s is about 2.75. The ids contain the position in `SESSIONS`, so
 * inserting a row changes the ids of the rows after it.
 */
const createActivities = (client: string): TrackingActivityLog[] =>
  SESSIONS.map(([type, days, at, minutes, distanceInMeters, comment], index) => {
    const trackedAt = daysAgo(days, at);
    const durationInSeconds = minutes * 60;
    return {
      id: idOf(`activity ${client} ${index}`),
      type,
      source: type === 'running' ? 'gps' : 'manual',
      trackedAt,
      createdAt: new Date(time(trackedAt) + durationInSeconds * 1000).toISOString(),
      durationInSeconds,
      distanceInMeters,
      energyInCalories: Math.round(minutes * (type === 'running' ? 11 : 6)),
      rating: Math.round(vary(`${client} ${index}`, 3, 5)),
      comment: comment ?? null,
      additionalStats: {
        avgPace: distanceInMeters ? distanceInMeters / durationInSeconds : null,
        intensity: type === 'running' ? 'high' : 'moderate',
      },
      coordinates:
        type === 'running' && distanceInMeters ? createRoute(trackedAt, durationInSeconds, distanceInMeters) : null,
    };
  });

/** The latest days that count for a daily goal, one of them saved by a freeze. */
const createStreak = (name: string, length: number): Streak => ({id: idOf(`streak ${name}`), length, celebrated: true});

export function createActivityRecords(client: string, workouts: LoggedWorkout[]): ActivityRecords {
  // The goal for steps counts as set by the coach, the others as set by the client.
  const goal = (type: TrackingGoalType, rest: Omit<TrackingGoalWithLogs, 'id' | 'type'>): TrackingGoalWithLogs => ({
    id: idOf(`goal ${client} ${type}`),
    profileId: idOf(`client ${client}`),
    type,
    createdByClient: type !== 'steps',
    start: daysAgo(30, '00:00'),
    end: null,
    ...rest,
  });
  // Workouts are merged into the activities and need the sort to end up between them. Step counts
  // are derived from the calendar date, not from the distance to today, so a day's number doesn't
  // depend on when the demo starts. Only today's is cut to 60%, as for a day that isn't over:
  // 10,000 would become 6,000.
  return {
    activities: [...createActivities(client), ...workouts.map(activityOfWorkout)].sort(
      newestFirst(({trackedAt}) => trackedAt),
    ),
    steps: Array.from({length: 60}, (_, days) => ({
      id: idOf(`steps ${client} ${days}`),
      count: Math.round(vary(`steps ${client} ${dayOf(daysAgo(days))}`, 5200, 13_400) * (days === 0 ? 0.6 : 1)),
      source: 'googleFit',
      trackedAt: daysAgo(days, '00:00'),
    })),
    goals: [
      goal('steps', {
        frequency: 'daily',
        target: 8000,
        displayUnit: 'steps',
        streak: createStreak(`${client} steps`, 6),
      }),
      goal('running', {
        frequency: 'weekly',
        target: 10_000,
        displayUnit: 'km',
        streak: createStreak(`${client} running`, 2),
      }),
      goal('activeTime', {
        frequency: 'daily',
        target: 1800,
        displayUnit: 'min',
        streak: createStreak(`${client} active`, 3),
      }),
    ],
  };
}

/**
 * Goals for active time or calories count activities of every type, others only their own type. A
 * run counts towards `running` and `activeTime`, but not towards `cycling`.
 */
const counts = (type: TrackingGoalType, activity: TrackingActivityLog) =>
  type === 'activeTime' || type === 'caloriesBurned' || type === activity.type;

/**
 * Steps come from their own list and carry only `stepsCount`; other goals read the activities. A
 * goal without a type gets no logs.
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
 * Missing values count as 0, and so does an empty list.
 */
const sum = <Item>(items: readonly Item[], read: (item: Item) => number | null | undefined) =>
  items.reduce((total, item) => total + (read(item) ?? 0), 0);

/**
 * An entry without a time counts as today's. Days without entries are left out, not filled with
 * zeros.
 */
function byDay<Item extends {trackedAt?: string | null}>(items: readonly Item[]) {
  const days = new Map<string, Item[]>();
  for (const item of items) {
    const day = dayOf(item.trackedAt ?? now());
    days.set(day, [...(days.get(day) ?? []), item]);
  }
  return [...days].sort(([a], [b]) => a.localeCompare(b));
}

/**
 * Expects logs that are already limited to this type and the wanted period; it doesn't filter them
 * itself.
 */
const kpis = (client: Client, type: TrackingActivityType, logs: TrackingActivityLog[]) => ({
  id: idOf(`kpis ${client.id} ${type}`),
  type,
  sessions: logs.length,
  durationInSeconds: sum(logs, ({durationInSeconds}) => durationInSeconds),
  distanceInMeters: sum(logs, ({distanceInMeters}) => distanceInMeters),
  energyInCalories: sum(logs, ({energyInCalories}) => energyInCalories),
  aggregatedLogs: byDay(logs).map(([trackedPeriod, ofDay]) => ({
    trackedPeriod,
    durationInSeconds: sum(ofDay, ({durationInSeconds}) => durationInSeconds),
    distanceInMeters: sum(ofDay, ({distanceInMeters}) => distanceInMeters),
  })),
});

/**
 * Missing amounts and 0 pass. Mutations call this before they touch a record, so a refused input
 * changes nothing.
 */
const checkAmounts = (amounts: (number | null | undefined)[]) => {
  if (amounts.some(amount => (amount ?? 0) < 0)) refuse('An amount cannot be negative');
};

/** Phones report a day again and again; its number replaces the one on record. */
function storeSteps(client: Client, trackedAt: string, count: number, source: TrackingStepLog['source']) {
  // The source has to match too: a day reported by two sources keeps one log for each.
  const known = client.steps.find(log => log.source === source && dayOf(log.trackedAt ?? now()) === dayOf(trackedAt));
  if (known) return change(known, {count});
  const log = {id: newId(), count, source, trackedAt};
  client.steps.unshift(log);
  return log;
}

export const activities: Resolvers = {
  Profile: {
    trackingActivityLog: ofClient((client, {id}: {id: string}) => find(client.activities, id, 'activity')),
    trackingActivityHistory: ofClient((client, {since, to, byDate, limit}) =>
      client.activities
        .filter(activity => isWithin(activity[byDate ?? 'trackedAt'], since, to))
        .slice(0, limit ?? undefined),
    ),
    trackingActivitiesKPIs: ofClient((client, {input}) => {
      const logs = client.activities.filter(({trackedAt}) => isWithin(trackedAt, input?.startAt, input?.endAt));
      // A requested type gets an entry even without sessions, with totals of 0. Otherwise only
      // types that occur in the period are listed.
      const types = input?.type ? [input.type] : [...new Set(logs.flatMap(({type}) => type ?? []))];
      return types.map(type =>
        kpis(
          client,
          type,
          logs.filter(log => log.type === type),
        ),
      );
    }),
    trackingStepKPIs: ofClient((client, {input: {startAt, endAt}}) => {
      const logs = client.steps.filter(({trackedAt}) => isWithin(trackedAt, startAt, endAt));
      // `count` covers the period, but `totalAverageCount` covers all steps on record. It divides
      // by days, not logs: 3000 and 5000 on the same day average 8000. `Math.max` prevents 0 / 0
      // for a client without steps. The period is part of the id, because Apollo Client merges
      // objects that share type and id.
      return {
        id: idOf(`steps ${client.id} ${iso(startAt ?? 0)} ${iso(endAt ?? 0)}`),
        count: sum(logs, ({count}) => count),
        totalAverageCount: sum(client.steps, ({count}) => count) / Math.max(1, byDay(client.steps).length),
        aggregatedLogs: byDay(logs).map(([trackedPeriod, ofDay]) => ({
          trackedPeriod,
          count: sum(ofDay, ({count}) => count),
        })),
      };
    }),
    trackingStepHistory: ofClient((client, {since, to}) =>
      client.steps
        .filter(({trackedAt}) => isWithin(trackedAt, since, to))
        .sort(newestFirst(({trackedAt}) => trackedAt)),
    ),
    trackingGoalsWithLogs: ofClient((client, {from, to, includeEndedGoals}) =>
      client.goals
        .filter(({end}) => includeEndedGoals || !end)
        .map(goal => ({...goal, logs: goalLogs(client, goal.type, from, to)})),
    ),
    trackingGoalsCoach: ofClient(({goals}) =>
      goals
        .filter(({end}) => !end)
        .map(({id, type, frequency, target, displayUnit}) => ({id, type, frequency, target, displayUnit})),
    ),
  },
  Streak: {
    // Built from the length alone, going back from yesterday. A length of 6 gives the last six
    // days, with the third one frozen; a length of 2 has no frozen day.
    logs: ({id, length}, {since}) =>
      Array.from({length: length ?? 0}, (_, index) => ({
        id: idOf(`${id} ${index}`),
        loggedAt: daysAgo(index + 1, '21:00'),
        type: index === 2 ? ('frozen' as const) : ('completed' as const),
      })).filter(({loggedAt}) => isWithin(loggedAt, since)),
  },
  Mutation: {
    trackingActivityLogCreate: (_, {input: {coordinates, additionalStats, trackedAt, ...input}}, context) => {
      checkAmounts([input.durationInSeconds, input.distanceInMeters, input.energyInCalories]);
      const client = ownClient(context);
      const {distanceInMeters, durationInSeconds} = input;
      // `additionalStats` comes after the computed pace, so a pace sent by the app wins. Distance
      // and duration both have to be above 0 for a computed one.
      const trackingActivityLog: TrackingActivityLog = {
        ...input,
        id: newId(),
        trackedAt: iso(trackedAt),
        createdAt: now(),
        additionalStats: {
          avgPace: distanceInMeters && durationInSeconds ? distanceInMeters / durationInSeconds : null,
          ...additionalStats,
        },
        coordinates: coordinates ?? null,
      };
      client.activities.unshift(trackingActivityLog);
      // An activity may be entered for an earlier day. `trackingActivityHistory` cuts its limit
      // off the front of the list, so a wrong order would return the wrong entries.
      client.activities.sort(newestFirst(log => log.trackedAt));
      return {trackingActivityLog};
    },
    trackingActivityLogUpdate: (_, {input: {id, additionalStats, trackedAt, ...changes}}, context) => {
      checkAmounts([changes.durationInSeconds, changes.distanceInMeters, changes.energyInCalories]);
      const log = find(ownClient(context).activities, id, 'activity');
      change(log, {...changes, trackedAt: trackedAt ? iso(trackedAt) : undefined});
      // Merged key by key, so that a change to one value keeps the others.
      log.additionalStats = {...log.additionalStats, ...additionalStats};
      return {trackingActivityLog: log};
    },
    trackingActivityLogArchive: (_, {id}, context) => ({
      trackingActivityLog: remove(ownClient(context).activities, id, 'activity'),
    }),
    trackingActivityLogSync: (_, {input: {logs}}, context) => {
      const client = ownClient(context);
      const known = new Set(client.activities.map(({externalId}) => externalId));
      // Activities that are already on record are skipped, not updated. If two of five are known,
      // three are added and the answer is 3.
      const added = logs.filter(({externalId}) => !known.has(externalId));
      client.activities.push(
        ...added.map(log => ({...log, id: newId(), trackedAt: iso(log.trackedAt), createdAt: now()})),
      );
      client.activities.sort(newestFirst(log => log.trackedAt));
      return {trackingActivityLogsAdded: added.length};
    },
    trackingStepLogCreate: (_, {input: {count, source, trackedAt}}, context) => {
      checkAmounts([count]);
      // Adds a log even if the day already has one, unlike the sync below. The totals by day then
      // add them up.
      const trackingStepLog = {id: newId(), count, source, trackedAt: iso(trackedAt)};
      ownClient(context).steps.unshift(trackingStepLog);
      return {trackingStepLog};
    },
    trackingStepLogUpdate: (_, {input: {id, count, trackedAt}}, context) => {
      checkAmounts([count]);
      return {
        trackingStepLog: change(find(ownClient(context).steps, id, 'step log'), {
          count,
          trackedAt: trackedAt ? iso(trackedAt) : undefined,
        }),
      };
    },
    trackingStepLogArchive: (_, {id}, context) => ({trackingStepLog: remove(ownClient(context).steps, id, 'step log')}),
    // Logs are stored one after the other, so a day that occurs twice ends with its last count:
    // 3000 and then 4200 leave 4200.
    trackingStepLogSync: (_, {input: {dailyStepLogs, source}}, context) => ({
      trackingStepLogs: dailyStepLogs.map(({count, trackedAt}) =>
        storeSteps(ownClient(context), iso(trackedAt), count, source),
      ),
    }),
    trackingGoalCreate: (_, {input: {profileId, start, ...input}}, context) => {
      if (input.target <= 0) refuse('A goal needs a target above 0');
      // Allows a coach to set a goal for a client; without a profile id it is the signed-in
      // client's own.
      const client = clientById(context, profileId);
      const current = client.goals.find(({type, end}) => type === input.type && !end);
      // The new goal replaces the running one of its type. The old one is ended rather than
      // removed, so `includeEndedGoals` can still show it.
      if (current) current.end = now();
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
      // Only ends the goal, which hides it from the coach's list and, unless ended goals are
      // requested, from the client's.
      find(ownClient(context).goals, id, 'goal').end = now();
      return {success: true};
    },
    // Streaks have no list of their own, so this searches the client's goals, leaving out those
    // without a streak.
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
