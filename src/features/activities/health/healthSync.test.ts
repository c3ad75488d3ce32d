/*
 * Runs the whole sync against a demo backend, with only the phone's health module mocked. Each
 * test calls `sync` from `prepare`, then looks at the stored dates, the backend's data or the
 * calls to the phone. The schedule is real, so a test that syncs twice usually has to move the
 * last start or last sync into the past first.
 */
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
import {connectBackend, logIn} from '@testing/renderScreen';

import {importedActivitiesCountAtom, syncHealthData} from './healthSync';

// Jest hoists this above the imports, so healthSync and its readers receive the mock as well.
jest.mock('@/platform/health', () => ({
  health: {connect: jest.fn(), hasPermission: jest.fn(), getActivities: jest.fn(), getDailySteps: jest.fn()},
}));
const phone = jest.mocked(health);

/**
 * Lasts 30 minutes, well over the minimum. It is created once and has no id, so repeated syncs
 * build the same external id from its times.
 */
const run = {activityName: 'running', start: subMinutes(new Date(), 90), end: subMinutes(new Date(), 60)};

async function prepare() {
  const backend = createDemoBackend();
  connectBackend(backend);
  const client = createGraphQLClient(await logIn('client@demo.test'));
  const onPermissionMissing = jest.fn<void, [resume: () => void]>();
  // Counts by the prefix of the generated external id, which tells the imported run apart from
  // activities without such an id.
  const countRuns = () =>
    backend
      .store()
      .clients.flatMap(({activities}) => activities)
      .filter(({externalId}) => externalId?.startsWith('running-')).length;
  return {backend, countRuns, onPermissionMissing, sync: () => syncHealthData({client, onPermissionMissing})};
}

/** Moves the last start into the past. */
const backdateLastStart = () => saveIntegrationSyncStartDate(subMinutes(new Date(), 2));

// The key-value store and the default Jotai store outlive a single test, so both are reset. The
// integration has to be switched on again after that, or `syncHealthData` would return at once.
beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation();
  keyValueStore.remove(...keyValueStore.keys());
  getDefaultStore().set(importedActivitiesCountAtom, 0);
  saveCurrentIntegrationStatus(true);
  phone.connect.mockResolvedValue({success: true});
  phone.hasPermission.mockResolvedValue(true);
  // Reset first, because several tests count or compare the calls of this mock.
  phone.getActivities.mockReset().mockResolvedValue([run]);
  phone.getDailySteps.mockResolvedValue([{day: '2026-12-31', count: 8123}]);
});

it.each(['useHealthIntegration_SyncActivities', 'useHealthIntegration_SyncSteps'])(
  'resends everything if %s fails, without creating duplicates',
  async match => {
    // Only the first matching request fails, so the second sync gets through.
    const {backend, sync, countRuns} = await prepare();
    backend.faults.add({match, message: 'The server is tired', times: 1});
    await sync();
    expect(getIntegrationLastSyncDate()).toBeNull();

    // Without this, the second sync would fall within the minute's wait after the first and do
    // nothing.
    backdateLastStart();
    await sync();
    expect(getIntegrationLastSyncDate()).not.toBeNull();
    expect(countRuns()).toBe(1);
    // Stays at 1 whichever request failed: either the first sync adds the run and the second adds
    // 0, or the other way round.
    expect(getDefaultStore().get(importedActivitiesCountAtom)).toBe(1);
    // The same start day is read again, because the failed sync left no last sync date.
    expect(phone.getActivities.mock.calls[1]).toEqual(phone.getActivities.mock.calls[0]);
  },
);

it("sends the steps if the activities can't be read, and retries both later", async () => {
  const {backend, sync} = await prepare();
  // The reader turns this into null, which counts as a failure of the activities alone. The steps
  // are read and sent independently.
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

it("doesn't start a second sync while one is running", async () => {
  const {sync} = await prepare();
  let answer = () => {};
  // The promise executor runs immediately, so `answer` already resolves this promise by the time
  // the sync waits for it.
  phone.getActivities.mockReturnValueOnce(new Promise(resolve => (answer = () => resolve([run]))));
  const first = sync();
  // Must follow the first call, which stores its own start date. The schedule would now allow a
  // second sync, so what stops it is the check for a running one.
  backdateLastStart();
  await sync();
  answer();
  await first;
  expect(phone.getActivities).toHaveBeenCalledTimes(1);
});

it('reads a full month if that was requested during a sync', async () => {
  const {sync} = await prepare();
  await sync();
  // Eleven minutes ago is past the ten minute wait, so the next sync is due and reads from two
  // days before this date.
  saveIntegrationLastSyncDate(subMinutes(new Date(), 11));
  backdateLastStart();
  // Does what `resync` does while the phone is still being read. The sync then sees that the date
  // has changed and doesn't save a new one, so the next sync covers a month.
  phone.getActivities.mockImplementationOnce(async () => {
    removeIntegrationLastSyncDate();
    return [];
  });
  await sync();
  expect(getIntegrationLastSyncDate()).toBeNull();
});

it('waits for a restart after a time zone change', async () => {
  const {sync} = await prepare();
  jest.spyOn(timeZone, 'isOutdated').mockReturnValueOnce(true);
  await sync();
  expect(phone.getActivities).not.toHaveBeenCalled();
  // Needs no backdating, because the skipped sync returned before it stored a start date.
  await sync();
  expect(phone.getActivities).toHaveBeenCalled();
});

it('finishes without a permission, and resumes once it is granted', async () => {
  const {sync, onPermissionMissing, countRuns} = await prepare();
  phone.hasPermission.mockResolvedValueOnce(false);
  await sync();
  expect(phone.getActivities).not.toHaveBeenCalled();
  // The attempt counts as a start even though nothing was read, so the user isn't asked again
  // within the next minute.
  expect(getIntegrationSyncStartDate()?.getTime()).toBeGreaterThan(subSeconds(new Date(), 5).getTime());

  // Calls `resume`, which skips the schedule and returns before the data is sent, hence the
  // `waitFor`.
  onPermissionMissing.mock.calls[0]![0]();
  await waitFor(() => expect(countRuns()).toBe(1));
});

it('turns itself off without a health store, and stays off', async () => {
  const {sync} = await prepare();
  phone.connect.mockResolvedValueOnce({success: false, message: 'None'});
  await sync();
  expect(getIsIntegrationEnabled()).toBe(false);
  // Makes a sync due again, so that the disabled status is what prevents it.
  backdateLastStart();
  await sync();
  expect(phone.getActivities).not.toHaveBeenCalled();
});
