/*
 * Builds a client's demo body history and answers the queries and mutations on weight,
 * measurements, weight goals and daily intake. Seeded and newly logged values both pass through
 * recordMeasurement, which keeps the client's list newest first. Readers lean on that order: the
 * first entry with a weight gives the current weight, the last one the initial weight. Weight
 * goals run the other way, with the current goal at the end. A changed weight has to be stored and
 * sorted before reachGoal compares it with that goal.
 */
import {clientById, find, ofClient, ownClient, refuse, remove} from '../access';
import {idOf, newId, vary} from '../ids';
import {daysAgo, iso, newestFirst, now, time} from '../moments';
import {picture} from '../pictures';
import type {Measurement, MetricType, ProfileDailyIntake, Resolvers, WeightGoal} from '../resolverTypes.generated';
import type {Client} from '../store';

export type MeasuredMetrics = {[Metric in MetricType]?: number};

export interface BodyRecords {
  /** Newest first */
  measurements: Measurement[];
  /** The last one is the current one. */
  weightGoals: WeightGoal[];
  dailyIntake: ProfileDailyIntake;
}

/** The number under which a measured value travels. */
const METRIC_IDS: MeasuredMetrics = {
  weight: 1,
  chestCircumference: 11,
  glutesCircumference: 12,
  hipCircumference: 13,
  stomachCircumference: 14,
  thighCircumference: 15,
  upperArmCircumference: 16,
  waistCircumference: 17,
};

/**
 * Swaps metric names for their numbers and drops a metric that has none. For example, {weight: 80,
 * fatPercent: 27} becomes {1: 80}, because fatPercent is not in METRIC_IDS.
 */
const byId = (metrics: MeasuredMetrics) =>
  Object.fromEntries(
    Object.entries(metrics).flatMap(([metric, value]) => {
      const id = METRIC_IDS[metric as MetricType];
      return id ? [[id, value]] : [];
    }),
  );

/**
 * Adds a measurement to the client's own list and returns the stored object, not a copy. Details
 * are spread last, so a given id, createdAt or readAt replaces the default; without them the entry
 * is new, unread and measured now.
 */
export function recordMeasurement(
  client: Pick<Client, 'measurements'>,
  metrics: MeasuredMetrics,
  details: Partial<Measurement>,
) {
  const measuredAt = details.measuredAt ?? now();
  const measurement: Measurement = {
    id: newId(),
    metrics: byId(metrics),
    measuredAt,
    weightMeasuredAt: measuredAt,
    createdAt: now(),
    readAt: null,
    ...details,
  };
  client.measurements.push(measurement);
  // Sorting after the push matters for backdated entries, which would otherwise sit in the wrong
  // place and distort the current and initial weight.
  client.measurements.sort(newestFirst(one => one.measuredAt));
  return measurement;
}

const round = (value: number) => Math.round(value * 10) / 10;

/** What a client measured in a week; a little less of everything as time goes on. */
export const measuredIn = (client: string, week: number, startWeight: number, weeks: number): MeasuredMetrics => {
  // Week 0 is the latest week and has the most progress. With 12 weeks, the waist is 84 - 7.2 =
  // 76.8 in week 0 and 84 - 0.6 = 83.4 in week 11.
  const progress = weeks - week;
  return {
    weight: round(startWeight - 0.55 * progress + vary(`${client} weight ${week}`, -0.3, 0.3)),
    fatPercent: round(27 - 0.3 * progress),
    waistCircumference: round(84 - 0.6 * progress),
    hipCircumference: round(102 - 0.4 * progress),
    thighCircumference: round(58 - 0.2 * progress),
  };
};

export function createBodyRecords(
  client: string,
  weeks: number,
  startWeight: number,
  responseId: (week: number) => string,
): BodyRecords {
  const records: BodyRecords = {
    measurements: [],
    weightGoals: [],
    dailyIntake: {id: idOf(`intake ${client}`), kcal: 1950},
  };
  // Each turn adds two entries, a full check-in and a weight-only log. They may be added from new
  // to old, since recordMeasurement sorts the list itself.
  for (let week = 0; week < weeks; week++) {
    const measuredAt = daysAgo(2 + week * 7, '09:20');
    const side = (view: string) => picture('body', `${client} ${view} ${week}`);
    // Only the check-in of week 0 stays unread, and only even weeks carry pictures. The
    // coachFormResponseId is what later marks an entry as a check-in.
    recordMeasurement(records, measuredIn(client, week, startWeight, weeks), {
      id: idOf(`measurement ${client} ${week}`),
      measuredAt,
      createdAt: measuredAt,
      readAt: week === 0 ? null : measuredAt,
      coachFormResponseId: responseId(week),
      note: week === 0 ? 'More energy in the afternoons.' : null,
      bodySnapshot:
        week % 2 === 0
          ? {
              id: idOf(`snapshot ${client} ${week}`),
              takenAt: measuredAt,
              front: side('front'),
              side: side('side'),
              back: side('back'),
            }
          : null,
    });
    // Lands between two check-ins: week 0 has its check-in 2 days ago and this log 5 days ago,
    // while the check-in of week 1 is 9 days ago.
    const between = daysAgo(5 + week * 7, '07:00');
    const weight = round((measuredIn(client, week, startWeight, weeks).weight ?? startWeight) + 0.3);
    recordMeasurement(
      records,
      {weight},
      {id: idOf(`manual ${client} ${week}`), measuredAt: between, createdAt: between, readAt: between},
    );
  }
  // Already completed and celebrated. A start weight of 80 gives a target of 78.5, passed at 78.4.
  const milestone: WeightGoal = {
    id: idOf(`milestone ${client}`),
    type: 'deficit',
    targetInKilograms: startWeight - 1.5,
    completedInKilograms: startWeight - 1.6,
    completedAt: daysAgo(12),
    celebratedAt: daysAgo(12),
    isMilestone: true,
  };
  const goal: WeightGoal = {
    id: idOf(`weight goal ${client}`),
    type: 'deficit',
    targetInKilograms: startWeight - 7,
    isMilestone: false,
    previousWeightGoal: milestone,
  };
  // The list gets a copy of the milestone that points forward, while the goal points back to the
  // plain one. This way the two objects do not form a cycle. The open goal must stay last to count
  // as current.
  records.weightGoals = [{...milestone, nextWeightGoal: goal}, goal];
  return records;
}

/**
 * Entries without a weight under number 1 are skipped, and the newest-first order is kept.
 */
const weights = ({measurements}: Client) => measurements.filter(({metrics}) => metrics?.[1]);
export const currentWeight = (client: Client) => weights(client)[0]?.metrics?.[1] ?? null;
/**
 * Works on a copy, so the current weight is computed for each answer and never stored on the goal.
 */
const withWeight = (client: Client, goal: WeightGoal | null | undefined) =>
  goal ? {...goal, currentWeight: currentWeight(client)} : null;

/** A goal counts as reached at the first weight on its far side. */
function reachGoal(client: Client) {
  const goal = client.weightGoals.at(-1);
  // The newest weight decides, not the one just logged. A backdated entry below the target does
  // not complete the goal while a newer, higher weight exists.
  const weight = currentWeight(client);
  // A completed goal is left as it is, so later weights do not move its completion date.
  if (!goal || goal.completedAt || !weight || !goal.targetInKilograms) return;
  const isReached = goal.type === 'surplus' ? weight >= goal.targetInKilograms : weight <= goal.targetInKilograms;
  if (isReached) Object.assign(goal, {completedAt: now(), completedInKilograms: weight});
}

/**
 * Both limits are allowed values: 30 and 600 pass, 29.9 does not. Dates up to 24 hours ahead are
 * accepted.
 */
const checkWeight = (weight: number, date: string | Date) => {
  if (weight < 30 || weight > 600) refuse('A weight lies between 30 and 600 kg');
  if (time(date) > Date.now() + 24 * 60 * 60 * 1000) refuse('A weight cannot be measured in the future');
};

export const body: Resolvers = {
  Profile: {
    initialWeight: ofClient(client => weights(client).at(-1)?.metrics?.[1] ?? null),
    weightGoal: ofClient((client, {id}) =>
      withWeight(client, id ? find(client.weightGoals, id, 'weight goal') : client.weightGoals.at(-1)),
    ),
    weightGoalOverall: ofClient(client => withWeight(client, client.weightGoals.at(-1))),
    metricHistory: ofClient(client =>
      weights(client).map(({id, metrics, measuredAt, coachFormResponseId}) => ({
        id,
        value: String(metrics?.[1]),
        measuredAt,
        source: coachFormResponseId ? ('checkIn' as const) : ('manualLog' as const),
        coachFormResponseId,
      })),
    ),
    measurementHistory: ofClient(({measurements}, {last}) =>
      measurements.filter(({coachFormResponseId}) => coachFormResponseId).slice(0, last ?? undefined),
    ),
    measurementHistoryWithPagination: ofClient(({measurements}, {input}) => {
      // Manual logs are left out before paging, so offset, total and firstMeasurementId count
      // check-ins only. The last one in the list is the oldest, hence the first measurement.
      const checkIns = measurements.filter(({coachFormResponseId}) => coachFormResponseId);
      const offset = input?.offset ?? 0;
      return {
        measurements: checkIns.slice(offset, offset + (input?.limit ?? 10)),
        firstMeasurementId: checkIns.at(-1)?.id,
        total: checkIns.length,
      };
    }),
    energyHistory: ofClient(({dailyIntake}) =>
      [0, 14, 28].map(days => ({date: daysAgo(days), energy: (dailyIntake.kcal ?? 2000) + days * 5})),
    ),
    dailyIntake: ofClient(({dailyIntake}) => dailyIntake),
    recommendedDailyIntake: ofClient(() => 1950),
  },
  Mutation: {
    weightGoalCreate: (_, {input: {targetInKilograms}}, context) => {
      const client = ownClient(context);
      // Without any logged weight the target stands in for it, which makes the type 'maintenance'.
      const weight = currentWeight(client) ?? targetInKilograms;
      if (targetInKilograms < 30 || targetInKilograms > 600) refuse('A weight lies between 30 and 600 kg');
      // At a current weight of 80, a target of 75 is a deficit and 85 a surplus.
      const type = targetInKilograms < weight ? 'deficit' : targetInKilograms > weight ? 'surplus' : 'maintenance';
      const goal: WeightGoal = {id: newId(), type, targetInKilograms, isMilestone: false};
      // Appending makes this the current goal; earlier goals stay in the list.
      client.weightGoals.push(goal);
      return withWeight(client, goal);
    },
    weightGoalCelebrate: (_, {id}, context) =>
      Object.assign(find(ownClient(context).weightGoals, id, 'weight goal'), {celebratedAt: now()}),
    createWeightMeasurement: (_, {input: {weight, date}}, context) => {
      checkWeight(weight, date);
      const client = ownClient(context);
      const {id} = recordMeasurement(client, {weight}, {measuredAt: iso(date)});
      reachGoal(client);
      return {answerId: id, weight, date: iso(date)};
    },
    // Replaces only the weight under number 1, so other values of a check-in survive the edit.
    updateWeightMeasurement: (_, {answerId, input: {weight, date}}, context) => {
      checkWeight(weight, date);
      const client = ownClient(context);
      const measurement = find(client.measurements, answerId, 'measurement');
      Object.assign(measurement, {
        metrics: {...measurement.metrics, 1: weight},
        measuredAt: iso(date),
        weightMeasuredAt: iso(date),
      });
      // The date may have changed, so the list is sorted again before reachGoal reads the newest
      // weight.
      client.measurements.sort(newestFirst(one => one.measuredAt));
      reachGoal(client);
      return {answerId, weight, date: iso(date)};
    },
    // Removes the whole entry, along with any other metrics in it. A goal that was completed by
    // this weight stays completed.
    deleteWeightMeasurement: (_, {answerId}, context) =>
      !!remove(ownClient(context).measurements, answerId, 'measurement'),
    updateProfileDailyIntake: (_, {input: {profileId, kcal}}, context) => {
      if (kcal <= 0) refuse('The daily intake lies above 0');
      return Object.assign(clientById(context, profileId).dailyIntake, {kcal});
    },
  },
};
