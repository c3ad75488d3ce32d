/*
 * Tests the Health Connect implementation against a mocked library, so no device is needed. Each
 * test sets the permissions, records or status that it depends on. The mocks are shared, so a
 * value set with `mockResolvedValue` stays until another one replaces it.
 */
import {Linking} from 'react-native';
import {
  aggregateRecord,
  getGrantedPermissions,
  getSdkStatus,
  openHealthConnectSettings,
  type Permission,
  readRecords,
  type RecordResult,
  requestPermission,
} from 'react-native-health-connect';

import {health} from './health';

// Jest moves this call above the imports. That matters because the table of activity names is
// built from `ExerciseType` as soon as its module loads.
jest.mock('react-native-health-connect', () => ({
  ExerciseType: {RUNNING: 56},
  aggregateRecord: jest.fn(),
  getGrantedPermissions: jest.fn(),
  getSdkStatus: jest.fn(),
  initialize: async () => true,
  openHealthConnectSettings: jest.fn(),
  readRecords: jest.fn(),
  requestPermission: jest.fn(),
  SdkAvailabilityStatus: {SDK_UNAVAILABLE: 1, SDK_UNAVAILABLE_PROVIDER_UPDATE_REQUIRED: 2, SDK_AVAILABLE: 3},
}));

/**
 * The value is permanent rather than for one call, because `requestPermission` checks the
 * permissions both before and after the dialog.
 */
const grantPermissions = (...types: Permission['recordType'][]) =>
  jest.mocked(getGrantedPermissions).mockResolvedValue(types.map(recordType => ({accessType: 'read', recordType})));

const session = (startTime: string, endTime: string): Partial<RecordResult<'ExerciseSession'>> => ({
  exerciseType: 56,
  startTime,
  endTime,
});

it('reads all pages of activities, with only the values that the user shares', async () => {
  grantPermissions('ExerciseSession', 'Distance');
  // The token of the first page leads to a second request. The second page has none, which ends
  // the loop with one session from each page.
  jest
    .mocked(readRecords)
    .mockResolvedValueOnce({records: [session('2026-12-30T10:00:00Z', '2026-12-30T10:30:00Z')], pageToken: 'next'})
    .mockResolvedValueOnce({records: [session('2026-12-31T10:00:00Z', '2026-12-31T10:30:00Z')]});
  jest.mocked(aggregateRecord).mockImplementation(async ({recordType}) => {
    // Energy isn't granted here, so asking for it would reject and fail the test. It must be
    // skipped and stay undefined.
    if (recordType !== 'Distance') throw new Error('SecurityException');
    return {DISTANCE: {inMeters: 5000}} as never;
  });
  const activities = await health.getActivities(new Date('2026-12-30T00:00:00Z'));
  expect(activities).toMatchObject([
    {
      activityName: 'running',
      start: new Date('2026-12-30T10:00:00Z'),
      distanceInMeters: 5000,
      energyInCalories: undefined,
    },
    {activityName: 'running', start: new Date('2026-12-31T10:00:00Z')},
  ]);
});

it('returns no activities without permission', async () => {
  grantPermissions('Steps');
  // Reading would reject, so the test only passes if the permission is checked first.
  jest.mocked(readRecords).mockRejectedValue(new Error('SecurityException'));
  expect(await health.getActivities(new Date())).toEqual([]);
});

it.each([
  ['denied', 'the user refuses', 2000],
  ['never_ask_again', 'Android no longer shows the dialog', 300],
])('requestPermission resolves with "%s" if %s', async (result, _, duration) => {
  // Nothing is granted before or after the dialog, so only its duration decides the result.
  grantPermissions();
  // The clock stands at 0 and jumps to `duration` during the request. Against the limit of 1000
  // ms, 2000 gives "denied" and 300 gives "never_ask_again".
  const clock = jest.spyOn(performance, 'now').mockReturnValue(0);
  jest.mocked(requestPermission).mockImplementation(async () => {
    clock.mockReturnValue(duration);
    return [];
  });
  expect(await health.requestPermission()).toBe(result);
  // Without this, `performance.now` would stay frozen for the following tests.
  clock.mockRestore();
});

it.each([
  {
    title: 'opens its settings if Health Connect is available',
    sdkStatus: 3,
    result: {success: true},
    pages: 0,
    settings: 1,
  },
  {
    title: 'opens the store page if Health Connect can be installed',
    sdkStatus: 2,
    result: {success: false, isMissing: true},
    pages: 1,
    settings: 0,
  },
])('$title', async ({sdkStatus, result, pages, settings}) => {
  // Removes the calls counted in the previous row, because the numbers below are exact.
  // Implementations are kept.
  jest.clearAllMocks();
  // Both `connect` and `openSettings` ask for the status, so it must hold for more than one call.
  jest.mocked(getSdkStatus).mockResolvedValue(sdkStatus);
  const openPage = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  // Compares only the listed properties, so the error message can change without breaking the
  // test.
  expect(await health.connect()).toMatchObject(result);
  await health.openSettings();
  expect(openPage).toHaveBeenCalledTimes(pages);
  expect(openHealthConnectSettings).toHaveBeenCalledTimes(settings);
});
