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

const share = (...types: Permission['recordType'][]) =>
  jest.mocked(getGrantedPermissions).mockResolvedValue(types.map(recordType => ({accessType: 'read', recordType})));

const session = (startTime: string, endTime: string): Partial<RecordResult<'ExerciseSession'>> => ({
  exerciseType: 56,
  startTime,
  endTime,
});

it('reads every page of activities, with the amounts that the user shares', async () => {
  share('ExerciseSession', 'Distance');
  jest
    .mocked(readRecords)
    .mockResolvedValueOnce({records: [session('2026-12-30T10:00:00Z', '2026-12-30T10:30:00Z')], pageToken: 'next'})
    .mockResolvedValueOnce({records: [session('2026-12-31T10:00:00Z', '2026-12-31T10:30:00Z')]});
  jest.mocked(aggregateRecord).mockImplementation(async ({recordType}) => {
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

it('finds nothing where the user shares nothing', async () => {
  share('Steps');
  jest.mocked(readRecords).mockRejectedValue(new Error('SecurityException'));
  expect(await health.getActivities(new Date())).toEqual([]);
});

it.each([
  ['denied', 'asks and is refused', 2000],
  ['never_ask_again', 'no longer asks', 300],
])('answers "%s" when the phone %s', async (answer, _, duration) => {
  share();
  const clock = jest.spyOn(performance, 'now').mockReturnValue(0);
  jest.mocked(requestPermission).mockImplementation(async () => {
    clock.mockReturnValue(duration);
    return [];
  });
  expect(await health.requestPermission()).toBe(answer);
  clock.mockRestore();
});

it.each([
  {phone: 'has the store', sdkStatus: 3, answer: {success: true}, pages: 0, settings: 1},
  {phone: 'could install it', sdkStatus: 2, answer: {success: false, isMissing: true}, pages: 1, settings: 0},
])('opens what helps when the phone $phone', async ({sdkStatus, answer, pages, settings}) => {
  jest.clearAllMocks();
  jest.mocked(getSdkStatus).mockResolvedValue(sdkStatus);
  const openPage = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  expect(await health.connect()).toMatchObject(answer);
  await health.openSettings();
  expect(openPage).toHaveBeenCalledTimes(pages);
  expect(openHealthConnectSettings).toHaveBeenCalledTimes(settings);
});
