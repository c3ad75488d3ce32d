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

import type {ActivitySample, Health} from './health.types';
import {getFitActivityName} from './healthConnectActivities';

/** What the app asks to read; it writes nothing. */
const GFPermissions = (['ExerciseSession', 'Steps', 'Distance', 'TotalCaloriesBurned'] as const).map(
  recordType => ({accessType: 'read', recordType}) satisfies Permission,
);
type ReadType = (typeof GFPermissions)[number]['recordType'];

/** Reading what the user doesn't share is an error, so every read asks first. */
async function getReadableTypes() {
  const granted = await getGrantedPermissions();
  const types = GFPermissions.map(({recordType}) => recordType);
  return new Set<ReadType>(types.filter(type => granted.some(({recordType}) => recordType === type)));
}

/**
 * Nobody reads a question and answers it sooner. The phone doesn't say that it no longer asks: it answers at once, by a page that is
 * gone before it can be seen.
 */
const SHORTEST_QUESTION_MS = 1000;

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

/** A session holds no amounts: they are what was measured while it lasted. */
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

/** Up to Android 13 it is an app of its own, which may be missing or too old. */
const isToBeInstalled = (status: number) => status === SdkAvailabilityStatus.SDK_UNAVAILABLE_PROVIDER_UPDATE_REQUIRED;

/** The second address leads into it once it is installed. */
const STORE_PAGE = 'market://details?id=com.google.android.apps.healthdata&url=healthconnect%3A%2F%2Fonboarding';

export const health: Health = {
  connect: async () => {
    const status = await getSdkStatus();
    if (status === SdkAvailabilityStatus.SDK_AVAILABLE) return {success: await initialize()};
    return {success: false, message: 'Health Connect is not available', isMissing: isToBeInstalled(status)};
  },
  openSettings: async () => {
    if (isToBeInstalled(await getSdkStatus())) await Linking.openURL(STORE_PAGE);
    else openHealthConnectSettings();
  },
  hasPermission,
  requestPermission: async () => {
    if (await hasPermission()) return 'granted';
    const askedAt = performance.now();
    await requestPermission(GFPermissions);
    const duration = performance.now() - askedAt;
    if (await hasPermission()) return 'granted';
    return duration < SHORTEST_QUESTION_MS ? 'never_ask_again' : 'denied';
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
    // Each slice begins at a local time without a zone: "2027-01-31T00:00".
    return days.map(({startTime, result}) => ({day: startTime.slice(0, 10), count: result.COUNT_TOTAL}));
  },
};
