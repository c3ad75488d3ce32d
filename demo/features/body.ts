/*
 * Seeds the body data of a demo client and serves it through GraphQL: measurements, weight goals
 * and daily intake. Seeding runs from checkIns through generateMetrics to createBodyRecords, and
 * the resolvers later read and change those records in place. Measurements stay newest first and
 * the current goal stays last, because currentWeight, reachGoal and the histories pick by
 * position. A new or edited weight is therefore sorted in before reachGoal compares it with the
 * goal.
 */
import {SystemMeasurementMetric as Metric} from '../../src/shared/measurement/systemMetrics';
import {clientById, findOrThrow, removeOrThrow, requireClient, resolveFromClient, throwGraphQLError} from '../access';
import {daysAgo, iso, newestFirst, now, time} from '../dates';
import type {DemoFeature} from '../feature';
import {newId, seededNumber, stableId} from '../ids';
import type {ClientSeed} from '../people';
import {imageFile} from '../pictures';
import type {Measurement, MetricType, ProfileDailyIntake, Resolvers, WeightGoal} from '../resolverTypes.generated';
import type {Client} from '../store';

/**
 * An absent key means not measured. Callers use these readable names; createMeasurement swaps them
 * for the metric ids that a Measurement stores.
 */
export type MeasuredMetrics = {[Type in MetricType]?: number};

export interface BodyRecords {
  /** Newest first */
  measurements: Measurement[];
  /** The last one is the current one. */
  weightGoals: WeightGoal[];
  dailyIntake: ProfileDailyIntake;
}

/**
 * byId drops a metric that has no entry here, so a new MetricType needs a line before its values
 * are kept.
 */
const METRIC_IDS: MeasuredMetrics = {
  weight: Metric.Weight,
  fatPercent: Metric.BodyFat,
  thighCircumference: Metric.ThighCirc,
  stomachCircumference: Metric.StomachCirc,
  chestCircumference: Metric.ChestCirc,
  upperArmCircumference: Metric.UpperArmCirc,
  waistCircumference: Metric.WaistCirc,
  hipCircumference: Metric.HipCirc,
  glutesCircumference: Metric.GlutesCirc,
};

const byId = (metrics: MeasuredMetrics) =>
  Object.fromEntries(
    Object.entries(metrics).flatMap(([metric, value]) => {
      const id = METRIC_IDS[metric as MetricType];
      return id ? [[id, value]] : [];
    }),
  );

/**
 * The rest is spread last, so it can replace any default, including the id. A readAt of null marks
 * the measurement as unread.
 */
const createMeasurement = (metrics: MeasuredMetrics, measuredAt: string, rest: Partial<Measurement>): Measurement => ({
  id: newId(),
  metrics: byId(metrics),
  measuredAt,
  weightMeasuredAt: metrics.weight ? measuredAt : null,
  createdAt: measuredAt,
  readAt: null,
  ...rest,
});

const round = (value: number) => Math.round(value * 10) / 10;
/**
 * Week 8 gives 78 + 3 = 81 kg. The generated weights and the goals both start from this value,
 * which keeps them consistent.
 */
const startWeight = ({week}: ClientSeed) => 78 + (week % 5);

/** A check-in for every full week behind the client, newest first; the latest one can be overdue. */
export function checkIns({key, week, ofWeeks = 12, isCheckInDue, checksInOften}: ClientSeed) {
  // Days since the latest check-in. Past the end of the period the check-ins move back: week 14 of
  // 12 gives 2 + 2 * 7 = 16.
  const latest = (isCheckInDue ? 9 : 2) + Math.max(week - ofWeeks, 0) * 7;
  // A fraction in weeksAgo ends up in the id, so two check-ins on one day still get different ids.
  // The days are floored: 3.5 weeks is 24 days before the latest one.
  const checkIn = (weeksAgo: number, time = '09:20') => ({
    weeksAgo,
    responseId: stableId(`response ${key} ${weeksAgo}`),
    at: daysAgo(latest + Math.floor(weeksAgo * 7), time),
  });
  // Week 5 gives weeksAgo 0 to 3, which is 2, 9, 16 and 23 days ago if no check-in is due. Week 1
  // gives none.
  const all = Array.from({length: Math.max(Math.min(week - 1, ofWeeks), 0)}, (_, weeksAgo) => checkIn(weeksAgo));
  if (!checksInOften) return all;
  const more = all.filter(({weeksAgo}) => weeksAgo % 6 === 3).map(({weeksAgo}) => checkIn(weeksAgo + 0.5, '20:10'));
  // Two check-ins on one day
  return [...all, ...more, checkIn(1.01, '07:15')].sort(newestFirst(({at}) => at));
}

/** The client's measurements at that time, slowly decreasing. */
export function generateMetrics(seed: ClientSeed, weeksAgo: number): MeasuredMetrics {
  const {week, leavesOut = {}} = seed;
  const weeksIn = week - 1 - weeksAgo;
  // Stop decreasing after 16 weeks.
  const progress = weeksIn * Math.min(1, 16 / week);
  // In week 8 the latest check-in has a progress of 7, so the weight is 81 - 3.85 = 77.15 before
  // the seeded offset and the rounding.
  const metrics: MeasuredMetrics = {
    weight: round(startWeight(seed) - 0.55 * progress + seededNumber(`${seed.key} weight ${weeksAgo}`, -0.3, 0.3)),
    fatPercent: round(27 - 0.3 * progress),
    waistCircumference: round(84 - 0.6 * progress),
    hipCircumference: round(102 - 0.4 * progress),
    thighCircumference: round(58 - 0.2 * progress),
  };
  for (const [metric, checkInsWithout] of Object.entries(leavesOut)) {
    // The positions count from the start: a check-in with weeksIn 1 has position 0. Deleting the
    // key, rather than setting null, keeps the metric out of the stored record.
    if (checkInsWithout === 'always' || checkInsWithout.includes(weeksIn - 1)) delete metrics[metric as MetricType];
  }
  return metrics;
}

/**
 * The ids come from stableId and the client's key, replacing the newId default of
 * createMeasurement. The intake is calculated at the end because it reads the sorted measurements
 * and the final goals.
 */
export function createBodyRecords(seed: ClientSeed): BodyRecords {
  const {key, week, leavesOut, isNew} = seed;
  const first = startWeight(seed);
  const measurements = checkIns(seed).flatMap(({weeksAgo, responseId, at}) => {
    const metrics = generateMetrics(seed, weeksAgo);
    const side = (view: string) => imageFile('body', `${key} ${view} ${weeksAgo}`);
    // Days 12, 19 and 26 fall between check-ins that are 9, 16, 23 and 30 days old. These logs are
    // not generated in date order, hence the sort further down.
    const between = daysAgo(12 + weeksAgo * 7, '07:00');
    // The coachFormResponseId is what makes this a check-in; the resolvers treat measurements
    // without one as manual logs. In odd weeks the latest check-in stays unread.
    const checkIn = [
      createMeasurement(metrics, at, {
        id: stableId(`measurement ${key} ${weeksAgo}`),
        readAt: weeksAgo === 0 && week % 2 === 1 ? null : at,
        coachFormResponseId: responseId,
        note: weeksAgo === 0 ? 'More energy in the afternoons.' : null,
        bodySnapshot:
          weeksAgo % 2 === 0
            ? {
                id: stableId(`snapshot ${key} ${weeksAgo}`),
                takenAt: at,
                front: side('front'),
                side: side('side'),
                back: side('back'),
              }
            : null,
      }),
    ];
    // Leaving out the weight, even for a single check-in, also turns off the manual logs, which
    // would otherwise fill the gap.
    if (leavesOut?.weight) return checkIn;
    return [
      ...checkIn,
      // Logged between two check-ins
      createMeasurement({weight: round((metrics.weight ?? first) + 0.3)}, between, {
        id: stableId(`manual ${key} ${weeksAgo}`),
        readAt: between,
      }),
    ];
  });
  const goal: WeightGoal = {
    id: stableId(`weight goal ${key}`),
    type: 'deficit',
    targetInKilograms: first - 7,
    isMilestone: false,
  };
  const records: BodyRecords = {
    measurements: measurements.sort(newestFirst(({measuredAt}) => measuredAt)),
    // New clients set their goal after the onboarding.
    weightGoals: isNew ? [] : [goal],
    dailyIntake: {id: stableId(`intake ${key}`)},
  };
  // An earlier goal that has been completed.
  if (week > 4) {
    const milestone: WeightGoal = {
      id: stableId(`milestone ${key}`),
      type: 'deficit',
      targetInKilograms: first - 1.5,
      completedInKilograms: first - 1.6,
      completedAt: daysAgo(9),
      celebratedAt: daysAgo(9),
      isMilestone: true,
    };
    // The current goal has to come last. The milestone points to the same goal object, so a later
    // completion by reachGoal shows up there too.
    records.weightGoals = [{...milestone, nextWeightGoal: goal}, goal];
  }
  records.dailyIntake.kcal = recommendedIntake(records);
  return records;
}

/**
 * Filtering keeps the order, so the first entry holds the current weight and the last one the
 * initial weight. A weight of 0 counts as missing.
 */
const weights = ({measurements}: Pick<BodyRecords, 'measurements'>) =>
  measurements.filter(({metrics}) => metrics?.[Metric.Weight]);
const currentWeight = (client: Pick<BodyRecords, 'measurements'>) =>
  weights(client)[0]?.metrics?.[Metric.Weight] ?? null;

/** Fills in the previous weight if the measurement has none. */
function withPreviousWeight(client: Client, measurement: Measurement): Measurement {
  if (measurement.metrics?.[Metric.Weight]) return measurement;
  // The list is newest first, so the first match is the closest earlier weight. The filled-in
  // result is a copy, and the stored measurement keeps its gap.
  const previous = weights(client).find(({measuredAt}) => time(measuredAt) < time(measurement.measuredAt));
  if (!previous) return measurement;
  return {
    ...measurement,
    metrics: {...measurement.metrics, [Metric.Weight]: previous.metrics![Metric.Weight]!},
    weightMeasuredAt: previous.measuredAt,
  };
}

const ENERGY_SHARES = {deficit: 0.85, maintenance: 1, surplus: 1.1};

/** 30 kcal per kilogram, adjusted for the weight goal */
function recommendedIntake(client: Pick<BodyRecords, 'measurements' | 'weightGoals'>) {
  const share = ENERGY_SHARES[client.weightGoals.at(-1)?.type ?? 'maintenance'];
  // Rounded to tens: 77.2 kg with a deficit is 77.2 * 30 * 0.85 = 1968.6, so 1970. Without a
  // weight 75 kg is assumed, and without a goal the share is 1.
  return Math.round(((currentWeight(client) ?? 75) * 30 * share) / 10) * 10;
}

/**
 * The current weight is worked out on reading and put on a copy, so the stored goal cannot hold an
 * outdated one.
 */
const withWeight = (client: Client, goal: WeightGoal | null | undefined) =>
  goal ? {...goal, currentWeight: currentWeight(client)} : null;

/** Completes the weight goal if the latest weight has reached or passed it. */
function reachGoal(client: Client) {
  const goal = client.weightGoals.at(-1);
  const weight = currentWeight(client);
  if (!goal || goal.completedAt || !weight || !goal.targetInKilograms) return;
  // Hitting the target exactly counts: a deficit goal of 74 is reached at 74, and so is a surplus
  // goal of 74.
  const isReached = goal.type === 'surplus' ? weight >= goal.targetInKilograms : weight <= goal.targetInKilograms;
  if (isReached) Object.assign(goal, {completedAt: now(), completedInKilograms: weight});
}

/** Adds a measurement, which may complete the weight goal. */
export function measure(client: Client, metrics: MeasuredMetrics, measuredAt: string, rest: Partial<Measurement> = {}) {
  const measurement = createMeasurement(metrics, measuredAt, {createdAt: now(), ...rest});
  // Add it before sorting, so that it comes first among measurements with the same date.
  client.measurements.unshift(measurement);
  // A backdated measurement moves down here, so reachGoal still judges the newest weight. The sort
  // is stable, which is why the unshift decides ties.
  client.measurements.sort(newestFirst(one => one.measuredAt));
  reachGoal(client);
  return measurement;
}

const checkWeight = (weight: number, date: string | Date) => {
  if (weight < 30 || weight > 600) throwGraphQLError('The weight must be between 30 and 600 kg');
  // Dates up to 24 hours ahead pass, so a local day that has already begun elsewhere is not
  // refused.
  if (time(date) > Date.now() + 24 * 60 * 60 * 1000) throwGraphQLError('A weight cannot be measured in the future');
};

const resolvers: Resolvers = {
  Profile: {
    initialWeight: resolveFromClient(client => weights(client).at(-1)?.metrics?.[Metric.Weight] ?? null),
    weightGoal: resolveFromClient((client, {id}) =>
      withWeight(client, id ? findOrThrow(client.weightGoals, id, 'weight goal') : client.weightGoals.at(-1)),
    ),
    weightGoalOverall: resolveFromClient(client => withWeight(client, client.weightGoals.at(-1))),
    metricHistory: resolveFromClient(client =>
      weights(client).map(({id, metrics, measuredAt, coachFormResponseId}) => ({
        id,
        value: String(metrics?.[Metric.Weight]),
        measuredAt,
        source: coachFormResponseId ? ('checkIn' as const) : ('manualLog' as const),
        coachFormResponseId,
      })),
    ),
    measurementHistory: resolveFromClient((client, {last, fillWithPreviousWeight}) =>
      client.measurements
        .filter(({coachFormResponseId}) => coachFormResponseId)
        .slice(0, last ?? undefined)
        .map(measurement => (fillWithPreviousWeight ? withPreviousWeight(client, measurement) : measurement)),
    ),
    measurementHistoryWithPagination: resolveFromClient(({measurements}, {input}) => {
      const checkIns = measurements.filter(({coachFormResponseId}) => coachFormResponseId);
      const offset = input?.offset ?? 0;
      // The total and the oldest id describe the whole list, not the page: offset 10 of 12
      // check-ins returns 2 measurements and a total of 12.
      return {
        measurements: checkIns.slice(offset, offset + (input?.limit ?? 10)),
        firstMeasurementId: checkIns.at(-1)?.id,
        total: checkIns.length,
      };
    }),
    energyHistory: resolveFromClient(({dailyIntake}) =>
      // The latest entry equals the current intake.
      [14, 28, 42].map((days, index) => ({date: daysAgo(days), energy: (dailyIntake.kcal ?? 2000) + index * 70})),
    ),
    dailyIntake: resolveFromClient(({dailyIntake}) => dailyIntake),
    recommendedDailyIntake: resolveFromClient(recommendedIntake),
  },
  Mutation: {
    weightGoalCreate: (_, {input: {targetInKilograms}}, context) => {
      const client = requireClient(context);
      // Without a weight the target is compared with itself, so the goal becomes maintenance.
      const weight = currentWeight(client) ?? targetInKilograms;
      if (targetInKilograms < 30 || targetInKilograms > 600)
        throwGraphQLError('The weight must be between 30 and 600 kg');
      const type = targetInKilograms < weight ? 'deficit' : targetInKilograms > weight ? 'surplus' : 'maintenance';
      const goal: WeightGoal = {id: newId(), type, targetInKilograms, isMilestone: false};
      // Being last makes it the current goal, while earlier ones can still be found by id. The
      // stored dailyIntake is left as it was, but recommendedDailyIntake follows at once.
      client.weightGoals.push(goal);
      return withWeight(client, goal);
    },
    weightGoalCelebrate: (_, {id}, context) =>
      Object.assign(findOrThrow(requireClient(context).weightGoals, id, 'weight goal'), {celebratedAt: now()}),
    createWeightMeasurement: (_, {input: {weight, date}}, context) => {
      checkWeight(weight, date);
      // The answerId is the measurement's own id, which the update and delete mutations expect
      // back.
      const {id} = measure(requireClient(context), {weight}, iso(date));
      return {answerId: id, weight, date: iso(date)};
    },
    updateWeightMeasurement: (_, {answerId, input: {weight, date}}, context) => {
      checkWeight(weight, date);
      const client = requireClient(context);
      const measurement = findOrThrow(client.measurements, answerId, 'measurement');
      Object.assign(measurement, {
        metrics: {...measurement.metrics, [Metric.Weight]: weight},
        measuredAt: iso(date),
        weightMeasuredAt: iso(date),
      });
      // The new date can change the position, and reachGoal reads the first weight, so sorting
      // comes first.
      client.measurements.sort(newestFirst(one => one.measuredAt));
      reachGoal(client);
      return {answerId, weight, date: iso(date)};
    },
    deleteWeightMeasurement: (_, {answerId}, context) =>
      !!removeOrThrow(requireClient(context).measurements, answerId, 'measurement'),
    updateProfileDailyIntake: (_, {input: {profileId, kcal}}, context) => {
      // Zero and negative values are refused, while null or a missing value passes and falls back
      // to the recommendation below.
      if (typeof kcal === 'number' && kcal <= 0) throwGraphQLError('The daily intake must be above 0');
      const client = clientById(context, profileId);
      // By default, calculate it from the goal.
      return Object.assign(client.dailyIntake, {kcal: kcal ?? recommendedIntake(client)});
    },
  },
};

export const body: DemoFeature = {resolvers, widgets: ['weight', 'weightGoal']};
