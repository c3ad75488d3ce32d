/*
 * Keeps a client's activities and step counts, and sums them by type and by day. The sample lists
 * come from the seed and from the client's workouts; the resolvers filter and add them up again on
 * each request, so no totals need updating. Activities are sorted by trackedAt when they are
 * created or synced, because the history cuts off its limit from the front, while step logs are
 * sorted on reading. The two syncs differ: an activity is recognised by its external id, even
 * after deletion, and a step count by its day and source.
 */
import {
  assignDefined,
  findOrThrow,
  removeOrThrow,
  requireClient,
  resolveFromClient,
  throwGraphQLError,
} from '../access';
import {dayOf, daysAgo, iso, isWithin, newestFirst, notInFuture, now, time} from '../dates';
import type {DemoFeature} from '../feature';
import {newId, seededNumber, stableId} from '../ids';
import type {ClientSeed} from '../people';
import type {Resolvers, TrackingActivityLog, TrackingActivityType, TrackingStepLog} from '../resolverTypes.generated';
import type {Client} from '../store';

import {activityOfWorkout, type TrainingRecords} from './training';

export interface ActivityRecords {
  /** Newest first */
  activities: TrackingActivityLog[];
  /**
   * Not in a dependable order, since new logs go to the front whatever their day. One day can have
   * several logs, for example from different sources.
   */
  steps: TrackingStepLog[];
  /** External ids of deleted imports, so that the next sync doesn't restore them. */
  deletedImports: string[];
}

/** A loop with a point every ten seconds and one pause. */
function createRoute(startAt: string, seconds: number, meters: number) {
  // One point per ten seconds: a run of 34 minutes, 2040 seconds, has 204. The angle stops just
  // short of a full circle, so the route ends next to its start. The second sine adds bends to the
  // oval, and the speed swings by 0.3 around the average. Less than ten seconds gives no points.
  const points = Array.from({length: Math.floor(seconds / 10)}, (_, index) => {
    const angle = (index / (seconds / 10)) * 2 * Math.PI;
    return {
      latitude: 55.7005 + 0.0058 * Math.sin(angle) + 0.0007 * Math.sin(angle * 5),
      longitude: 12.5705 + 0.0094 * Math.cos(angle),
      speed: meters / seconds + 0.3 * Math.sin(index / 9),
      timestamp: time(startAt) + index * 10_000,
    };
  });
  // Two segments stand for the time before and after the pause. With an odd number of points, the
  // second one gets the extra point.
  const half = Math.floor(points.length / 2);
  return [points.slice(0, half), points.slice(half)];
}

/**
 * The time of day is the start. Values in the last element replace the defaults set in
 * createActivities, such as the source. The position in this list is part of the activity's id, so
 * add entries at the end to keep the existing ids.
 */
const SESSIONS: [
  type: TrackingActivityType,
  daysAgo: number,
  at: string,
  minutes: number,
  meters: number | null,
  rest?: Pick<TrackingActivityLog, 'comment' | 'customActivityName' | 'source'>,
][] = [
  ['walking', 0, '07:10', 28, 2400],
  ['running', 2, '06:45', 34, 5600, {comment: 'New route along the lake'}],
  ['custom', 3, '17:20', 45, null, {customActivityName: 'Moving boxes'}],
  ['yoga', 4, '20:00', 25, null],
  ['running', 6, '07:00', 31, 5000],
  ['cycling', 8, '16:30', 62, 21_500, {comment: 'Headwind all the way home', source: 'strava'}],
  ['custom', 9, '18:00', 30, null],
  ['running', 11, '06:50', 42, 6900],
  ['swimming', 14, '12:15', 40, 1200],
  ['walking', 16, '18:30', 55, 4600],
  ['running', 18, '07:05', 29, 4700],
  ['hiking', 22, '10:00', 185, 12_300],
  ['cycling', 27, '17:00', 48, 16_200],
  ['padelTennis', 30, '19:00', 90, null],
];

const createActivities = (client: string): TrackingActivityLog[] =>
  SESSIONS.map(([type, days, at, minutes, distanceInMeters, rest], index) => {
    const durationInSeconds = minutes * 60;
    // Limits the end to the present and counts the start back from it, so the duration stays
    // right. At 07:20, today's 28 minute walk from 07:10 would end at 07:38; it is stored as 06:52
    // to 07:20 instead.
    const end = notInFuture(new Date(time(daysAgo(days, at)) + durationInSeconds * 1000).toISOString());
    const trackedAt = new Date(time(end) - durationInSeconds * 1000).toISOString();
    const id = stableId(`activity ${client} ${index}`);
    return {
      id,
      type,
      source: type === 'running' ? 'gps' : 'manual',
      externalId: rest?.source === 'strava' ? `strava-${id}` : null,
      trackedAt,
      createdAt: end,
      durationInSeconds,
      distanceInMeters,
      energyInCalories: Math.round(minutes * (type === 'running' ? 11 : 6)),
      rating: Math.round(seededNumber(`${client} ${index}`, 3, 5)),
      additionalStats: {
        avgPace: getPace({distanceInMeters, durationInSeconds}),
        intensity: type === 'running' ? 'high' : 'moderate',
      },
      ...rest,
    };
  });

/**
 * Takes the workouts because each of them also appears as an activity. A client in week 1 or
 * earlier gets no sample sessions, but still has 60 days of steps.
 */
export function createActivityRecords(
  {key, week}: ClientSeed,
  {workouts}: Pick<TrainingRecords, 'workouts'>,
): ActivityRecords {
  // One factor per client. The seeded number depends on the date alone, so clients share their
  // strong and weak days but differ in level. On the six days of the streak the lowest possible
  // count is 8900 * 0.9 = 8010. Today is reduced to 55 %, as the day is not over.
  const pace = seededNumber(`pace ${key}`, 0.9, 1.1);
  return {
    activities: [...(week <= 1 ? [] : createActivities(key)), ...workouts.map(activityOfWorkout)].sort(
      newestFirst(({trackedAt}) => trackedAt),
    ),
    steps: Array.from({length: 60}, (_, days) => ({
      id: stableId(`steps ${key} ${days}`),
      // The goal has a streak of six days, so reach it on each of them.
      count: Math.round(
        seededNumber(`steps ${dayOf(daysAgo(days))}`, days > 0 && days <= 6 ? 8900 : 5600, 12_400) *
          pace *
          (days === 0 ? 0.55 : 1),
      ),
      source: 'googleFit',
      trackedAt: daysAgo(days, '00:00'),
    })),
    deletedImports: [],
  };
}

/**
 * Missing values count as 0, and an empty list gives 0.
 */
const sum = <Item>(items: readonly Item[], read: (item: Item) => number | null | undefined) =>
  items.reduce((total, item) => total + (read(item) ?? 0), 0);

/**
 * Groups by calendar day and returns pairs of day and items, oldest day first. An item without a
 * date counts as today. Days without items do not appear, so callers get gaps rather than zeros.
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
 * Expects logs that are already limited to this type and the wanted period; it does not filter
 * them itself.
 */
const kpis = (client: Client, type: TrackingActivityType, logs: TrackingActivityLog[]) => ({
  id: stableId(`kpis ${client.id} ${type}`),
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

/** In metres per second. */
const getPace = ({distanceInMeters, durationInSeconds}: Partial<TrackingActivityLog>) =>
  distanceInMeters && durationInSeconds ? distanceInMeters / durationInSeconds : null;

/**
 * Null, undefined and 0 pass. Callers run this before they change anything, so a refused input
 * leaves the records as they were.
 */
const checkAmounts = (amounts: (number | null | undefined)[]) => {
  if (amounts.some(amount => (amount ?? 0) < 0)) throwGraphQLError('An amount cannot be negative');
};

/** Phones sync the same day several times: the latest count replaces the earlier one. */
function storeSteps(client: Client, trackedAt: string, count: number, source: TrackingStepLog['source']) {
  // The source has to match as well, so counts from two sources on one day stay separate logs.
  // After 3000 steps at noon and 5200 in the evening from the same source, the day has one log
  // with 5200, which keeps its id and its first time.
  const known = client.steps.find(log => log.source === source && dayOf(log.trackedAt ?? now()) === dayOf(trackedAt));
  if (known) return assignDefined(known, {count});
  const log = {id: newId(), count, source, trackedAt};
  client.steps.unshift(log);
  return log;
}

const resolvers: Resolvers = {
  TrackingActivityLog: {
    /** Generates the routes of sample runs on demand. */
    coordinates: ({coordinates, source, trackedAt, durationInSeconds, distanceInMeters}) =>
      coordinates === undefined && source === 'gps' && trackedAt && durationInSeconds && distanceInMeters
        ? createRoute(trackedAt, durationInSeconds, distanceInMeters)
        : (coordinates ?? null),
  },
  Profile: {
    trackingActivityLog: resolveFromClient(
      (client, {id}: {id: string}) => client.activities.find(activity => activity.id === id) ?? null,
    ),
    trackingActivityHistory: resolveFromClient((client, {since, to, byDate, limit}) =>
      client.activities
        .filter(activity => isWithin(activity[byDate ?? 'trackedAt'], since, to))
        .slice(0, limit ?? undefined),
    ),
    trackingActivitiesKPIs: resolveFromClient((client, {input}) => {
      const logs = client.activities.filter(({trackedAt}) => isWithin(trackedAt, input?.startAt, input?.endAt));
      // A requested type gets an entry even if it has no logs, with zero sessions. Otherwise there
      // is one entry for each type within the period, in the order of first appearance: running,
      // walking, running gives two.
      const types = input?.type ? [input.type] : [...new Set(logs.flatMap(({type}) => type ?? []))];
      return types.map(type =>
        kpis(
          client,
          type,
          logs.filter(log => log.type === type),
        ),
      );
    }),
    trackingStepKPIs: resolveFromClient((client, {input: {startAt, endAt}}) => {
      const logs = client.steps.filter(({trackedAt}) => isWithin(trackedAt, startAt, endAt));
      // The average ignores the requested period: it divides all steps by the number of days that
      // have a log. Three logs on two days with 18,000 steps in total give 9000. Math.max keeps an
      // empty list from dividing by zero. Both bounds are part of the id, which tells the results
      // of different periods apart.
      return {
        id: stableId(`steps ${client.id} ${iso(startAt ?? 0)} ${iso(endAt ?? 0)}`),
        count: sum(logs, ({count}) => count),
        totalAverageCount: sum(client.steps, ({count}) => count) / Math.max(1, byDay(client.steps).length),
        aggregatedLogs: byDay(logs).map(([trackedPeriod, ofDay]) => ({
          trackedPeriod,
          count: sum(ofDay, ({count}) => count),
        })),
      };
    }),
    trackingStepHistory: resolveFromClient((client, {since, to}) =>
      client.steps
        .filter(({trackedAt}) => isWithin(trackedAt, since, to))
        .sort(newestFirst(({trackedAt}) => trackedAt)),
    ),
  },
  Mutation: {
    trackingActivityLogCreate: (_, {input: {coordinates, additionalStats, trackedAt, ...input}}, context) => {
      checkAmounts([input.durationInSeconds, input.distanceInMeters, input.energyInCalories]);
      const client = requireClient(context);
      // Coordinates that were not sent are stored as null, not undefined, because the coordinates
      // resolver makes up a route for a GPS log where they are undefined. A pace in
      // additionalStats wins over the computed one.
      const trackingActivityLog: TrackingActivityLog = {
        ...input,
        id: newId(),
        trackedAt: iso(trackedAt),
        createdAt: now(),
        additionalStats: {avgPace: getPace(input), ...additionalStats},
        coordinates: coordinates ?? null,
      };
      client.activities.unshift(trackingActivityLog);
      // A log can be entered for an earlier day, so the front is not necessarily its place.
      client.activities.sort(newestFirst(log => log.trackedAt));
      return {trackingActivityLog};
    },
    trackingActivityLogUpdate: (_, {input: {id, additionalStats, trackedAt, ...changes}}, context) => {
      checkAmounts([changes.durationInSeconds, changes.distanceInMeters, changes.energyInCalories]);
      const log = findOrThrow(requireClient(context).activities, id, 'activity');
      assignDefined(log, {...changes, trackedAt: trackedAt ? iso(trackedAt) : undefined});
      // Runs after the assignment, because getPace reads the changed log: 5000 m in 1800 s is
      // 2.78, and a correction to 6000 m makes it 3.33. Without a distance or duration the former
      // pace stays. A pace sent by the app comes last and wins.
      log.additionalStats = {
        ...log.additionalStats,
        avgPace: getPace(log) ?? log.additionalStats?.avgPace,
        ...additionalStats,
      };
      return {trackingActivityLog: log};
    },
    trackingActivityLogArchive: (_, {id}, context) => {
      const client = requireClient(context);
      const trackingActivityLog = removeOrThrow(client.activities, id, 'activity');
      // Without this, the next sync would find the external id unknown and add the activity again.
      if (trackingActivityLog.externalId) client.deletedImports.push(trackingActivityLog.externalId);
      return {trackingActivityLog};
    },
    trackingActivityLogSync: (_, {input: {logs}}, context) => {
      const client = requireClient(context);
      // Holds the ids of present and deleted imports. A log that is already known is skipped as a
      // whole, so later changes at its source don't overwrite the stored one.
      const known = new Set([...client.deletedImports, ...client.activities.map(({externalId}) => externalId)]);
      const added = logs.filter(({externalId}) => !known.has(externalId));
      client.activities.push(
        ...added.map(log => ({...log, id: newId(), trackedAt: iso(log.trackedAt), createdAt: now()})),
      );
      client.activities.sort(newestFirst(log => log.trackedAt));
      // Reports what was new, not what was sent: five logs with three known ones give 2.
      return {trackingActivityLogsAdded: added.length};
    },
    // Adds a separate log even if the day already has one, unlike the sync, so both counts go into
    // the day's total.
    trackingStepLogCreate: (_, {input: {count, source, trackedAt}}, context) => {
      checkAmounts([count]);
      const trackingStepLog = {id: newId(), count, source, trackedAt: iso(trackedAt)};
      requireClient(context).steps.unshift(trackingStepLog);
      return {trackingStepLog};
    },
    trackingStepLogUpdate: (_, {input: {id, count, trackedAt}}, context) => {
      checkAmounts([count]);
      return {
        trackingStepLog: assignDefined(findOrThrow(requireClient(context).steps, id, 'step log'), {
          count,
          trackedAt: trackedAt ? iso(trackedAt) : undefined,
        }),
      };
    },
    trackingStepLogArchive: (_, {id}, context) => ({
      trackingStepLog: removeOrThrow(requireClient(context).steps, id, 'step log'),
    }),
    // Entries are stored one after another, so if a day occurs twice in the input, its last count
    // stays.
    trackingStepLogSync: (_, {input: {dailyStepLogs, source}}, context) => ({
      trackingStepLogs: dailyStepLogs.map(({count, trackedAt}) =>
        storeSteps(requireClient(context), iso(trackedAt), count, source),
      ),
    }),
  },
};

export const activities: DemoFeature = {resolvers, widgets: ['activityList', 'steps', 'healthIntegrationBanner']};
