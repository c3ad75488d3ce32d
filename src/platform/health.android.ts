import {Linking} from 'react-native';
import {
  aggregateGroupByPeriod,
  aggregateRecord,
  getGrantedPermissions,
  getSdkStatus,
  initialize,
  openHealthConnectSettings,
  type Permission,
  readRecords,
  type RecordResult,
  requestPermission,
  SdkAvailabilityStatus,
} from 'react-native-health-connect';

import {getFitActivityName} from './getFitActivityName';
import type {ActivitySample, Health} from './health.types';

const GFPermissions = (['ExerciseSession', 'Steps', 'Distance', 'TotalCaloriesBurned'] as const).map(
  recordType => ({accessType: 'read', recordType}) satisfies Permission,
);
type ReadType = (typeof GFPermissions)[number]['recordType'];

/** Reading a type without permission throws, so check first. */
async function getReadableTypes() {
  const granted = await getGrantedPermissions();
  const types = GFPermissions.map(({recordType}) => recordType);
  return new Set<ReadType>(types.filter(type => granted.some(({recordType}) => recordType === type)));
}

/**
 * After repeated refusals, Android no longer shows the dialog, but doesn't report that either. No user can respond this fast, so
 * a faster result means that there was no dialog.
 */
const MIN_RESPONSE_MS = 1000;

const hasPermission = async () => {
  const readable = await getReadableTypes();
  return readable.has('ExerciseSession') || readable.has('Steps');
};

async function readSessions(startTime: string) {
  const sessions: RecordResult<'ExerciseSession'>[] = [];
  let pageToken: string | undefined;
  do {
    const page = await readRecords('ExerciseSession', {timeRangeFilter: {operator: 'after', startTime}, pageToken});
    sessions.push(...page.records);
    pageToken = page.pageToken;
  } while (pageToken);
  return sessions;
}

/** Sessions have no distance or energy. They are calculated from the measurements during the session. */
async function toSample(session: RecordResult<'ExerciseSession'>, readable: Set<ReadType>): Promise<ActivitySample> {
  const {startTime, endTime} = session;
  const timeRangeFilter = {operator: 'between', startTime, endTime} as const;
  const [distance, energy] = await Promise.all([
    readable.has('Distance') ? aggregateRecord({recordType: 'Distance', timeRangeFilter}) : undefined,
    readable.has('TotalCaloriesBurned')
      ? aggregateRecord({recordType: 'TotalCaloriesBurned', timeRangeFilter})
      : undefined,
  ]);
  return {
    activityName: getFitActivityName(session.exerciseType),
    start: new Date(startTime),
    end: new Date(endTime),
    distanceInMeters: distance?.DISTANCE.inMeters,
    energyInCalories: energy?.ENERGY_TOTAL.inKilocalories,
  };
}

/** Up to Android 13, Health Connect is a separate app, which may be missing or outdated. */
const mustBeInstalled = (status: number) => status === SdkAvailabilityStatus.SDK_UNAVAILABLE_PROVIDER_UPDATE_REQUIRED;

/** The `url` parameter opens Health Connect after the installation. */
const STORE_PAGE = 'market://details?id=com.google.android.apps.healthdata&url=healthconnect%3A%2F%2Fonboarding';

export const health: Health = {
  connect: async () => {
    const status = await getSdkStatus();
    if (status === SdkAvailabilityStatus.SDK_AVAILABLE) return {success: await initialize()};
    return {success: false, message: 'Health Connect is not available', isMissing: mustBeInstalled(status)};
  },
  openSettings: async () => {
    if (mustBeInstalled(await getSdkStatus())) await Linking.openURL(STORE_PAGE);
    else openHealthConnectSettings();
  },
  hasPermission,
  requestPermission: async () => {
    if (await hasPermission()) return 'granted';
    const startedAt = performance.now();
    await requestPermission(GFPermissions);
    const duration = performance.now() - startedAt;
    if (await hasPermission()) return 'granted';
    return duration < MIN_RESPONSE_MS ? 'never_ask_again' : 'denied';
  },
  getActivities: async since => {
    const readable = await getReadableTypes();
    if (!readable.has('ExerciseSession')) return [];
    const sessions = await readSessions(since.toISOString());
    return Promise.all(sessions.map(session => toSample(session, readable)));
  },
  getDailySteps: async startDay => {
    if (!(await getReadableTypes()).has('Steps')) return [];
    const days = await aggregateGroupByPeriod({
      recordType: 'Steps',
      timeRangeFilter: {operator: 'between', startTime: startDay.toISOString(), endTime: new Date().toISOString()},
      timeRangeSlicer: {period: 'DAYS', length: 1},
    });
    // `startTime` is a local time without a time zone, such as "2027-01-31T00:00".
    return days.map(({startTime, result}) => ({day: startTime.slice(0, 10), count: result.COUNT_TOTAL}));
  },
};
