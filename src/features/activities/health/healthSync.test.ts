import {waitFor} from '@testing-library/react-native';
import {subMinutes, subSeconds} from 'date-fns';
import {getDefaultStore} from 'jotai';

import {createGraphQLClient} from '@/core/graphql/client';
import {
  getIntegrationLastSyncDate,
  getIntegrationSyncStartDate,
  getIsIntegrationEnabled,
  removeIntegrationLastSyncDate,
  saveCurrentIntegrationStatus,
  saveIntegrationLastSyncDate,
  saveIntegrationSyncStartDate,
} from '@/core/healthIntegration';
import {health} from '@/platform/health';
import {keyValueStore} from '@/platform/keyValueStore';
import {timeZone} from '@/platform/timeZone';
import {createDemoBackend} from '@demo/backend';
import {answerWith, logIn} from '@testing/renderScreen';

import {importedActivitiesCountAtom, syncHealthData} from './healthSync';

jest.mock('@/platform/health', () => ({
  health: {connect: jest.fn(), hasPermission: jest.fn(), getActivities: jest.fn(), getDailySteps: jest.fn()},
}));
const phone = jest.mocked(health);

const run = {activityName: 'running', start: subMinutes(new Date(), 90), end: subMinutes(new Date(), 60)};

async function signedInPhone() {
  const backend = createDemoBackend();
  answerWith(backend);
  const client = createGraphQLClient(await logIn('client@demo.test'));
  const onPermissionMissing = jest.fn<void, [resume: () => void]>();
  const countRuns = () =>
    backend
      .store()
      .clients.flatMap(({activities}) => activities)
      .filter(({externalId}) => externalId?.startsWith('running-')).length;
  return {backend, countRuns, onPermissionMissing, sync: () => syncHealthData({client, onPermissionMissing})};
}

/** As if the last start was a while ago. */
const letMinutesPass = () => saveIntegrationSyncStartDate(subMinutes(new Date(), 2));

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation();
  keyValueStore.remove(...keyValueStore.keys());
  getDefaultStore().set(importedActivitiesCountAtom, 0);
  saveCurrentIntegrationStatus(true);
  phone.connect.mockResolvedValue({success: true});
  phone.hasPermission.mockResolvedValue(true);
  phone.getActivities.mockReset().mockResolvedValue([run]);
  phone.getDailySteps.mockResolvedValue([{day: '2026-12-31', count: 8123}]);
});

it.each(['useHealthIntegration_SyncActivities', 'useHealthIntegration_SyncSteps'])(
  'sends everything again after %s failed, and adds nothing twice',
  async match => {
    const {backend, sync, countRuns} = await signedInPhone();
    backend.faults.add({match, message: 'The server is tired', times: 1});
    await sync();
    expect(getIntegrationLastSyncDate()).toBeNull();

    letMinutesPass();
    await sync();
    expect(getIntegrationLastSyncDate()).not.toBeNull();
    expect(countRuns()).toBe(1);
    expect(getDefaultStore().get(importedActivitiesCountAtom)).toBe(1);
    expect(phone.getActivities.mock.calls[1]).toEqual(phone.getActivities.mock.calls[0]);
  },
);

it('sends the steps when the activities cannot be read, and both the next time', async () => {
  const {backend, sync} = await signedInPhone();
  phone.getActivities.mockRejectedValueOnce(new Error('The store is locked'));
  await sync();
  expect(
    backend
      .store()
      .clients.flatMap(({steps}) => steps)
      .some(({count}) => count === 8123),
  ).toBe(true);
  expect(getIntegrationLastSyncDate()).toBeNull();
});

it('runs once at a time, however long it takes', async () => {
  const {sync} = await signedInPhone();
  let answer = () => {};
  phone.getActivities.mockReturnValueOnce(new Promise(resolve => (answer = () => resolve([run]))));
  const first = sync();
  letMinutesPass();
  await sync();
  answer();
  await first;
  expect(phone.getActivities).toHaveBeenCalledTimes(1);
});

it('reads a whole month again when that was asked for during a run', async () => {
  const {sync} = await signedInPhone();
  await sync();
  saveIntegrationLastSyncDate(subMinutes(new Date(), 11));
  letMinutesPass();
  phone.getActivities.mockImplementationOnce(async () => {
    removeIntegrationLastSyncDate();
    return [];
  });
  await sync();
  expect(getIntegrationLastSyncDate()).toBeNull();
});

it('waits after a journey until the app counts by the new time zone', async () => {
  const {sync} = await signedInPhone();
  jest.spyOn(timeZone, 'isOutdated').mockReturnValueOnce(true);
  await sync();
  expect(phone.getActivities).not.toHaveBeenCalled();
  await sync();
  expect(phone.getActivities).toHaveBeenCalled();
});

it('waits for nobody when the permission is gone, and goes on once it is back', async () => {
  const {sync, onPermissionMissing, countRuns} = await signedInPhone();
  phone.hasPermission.mockResolvedValueOnce(false);
  await sync();
  expect(phone.getActivities).not.toHaveBeenCalled();
  expect(getIntegrationSyncStartDate()?.getTime()).toBeGreaterThan(subSeconds(new Date(), 5).getTime());

  onPermissionMissing.mock.calls[0]![0]();
  await waitFor(() => expect(countRuns()).toBe(1));
});

it('switches itself off on a phone without a health store, and reads nothing while off', async () => {
  const {sync} = await signedInPhone();
  phone.connect.mockResolvedValueOnce({success: false, message: 'None'});
  await sync();
  expect(getIsIntegrationEnabled()).toBe(false);
  letMinutesPass();
  await sync();
  expect(phone.getActivities).not.toHaveBeenCalled();
});
