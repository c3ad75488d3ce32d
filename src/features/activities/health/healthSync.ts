import type {ApolloClient} from '@apollo/client';
import {atom, getDefaultStore} from 'jotai';

import {
  UseHealthIntegration_SyncActivitiesDocument,
  UseHealthIntegration_SyncStepsDocument,
} from '@/api/operations/activities/HealthSync.generated';
import {refetchActive} from '@/core/graphql/refetchActive';
import {
  getIntegrationLastSyncDate,
  getIntegrationSyncStartDate,
  getIsIntegrationEnabled,
  saveCurrentIntegrationStatus,
  saveIntegrationLastSyncDate,
  saveIntegrationSyncStartDate,
} from '@/core/healthIntegration';
import {crashReports} from '@/platform/crashReports';
import {health} from '@/platform/health';
import {timeZone} from '@/platform/timeZone';

import {phoneReaders} from './readers';
import {getSyncStartDay, isSyncDue} from './syncSchedule';

/** Imported activities that the user hasn't been told about yet. */
export const importedActivitiesCountAtom = atom(0);

interface Sync {
  client: ApolloClient;
  /** Called if the user has revoked the permission. Call `resume` once they have granted it again. */
  onPermissionMissing: (resume: () => void) => void;
}

/** Syncs the phone's activities and steps with the server if a sync is due. Cheap to call often. */
export async function syncHealthData({client, onPermissionMissing}: Sync) {
  const now = new Date();
  // After a time zone change, `Date` uses the old zone until the app restarts.
  if (isRunning || !getIsIntegrationEnabled() || timeZone.isOutdated()) return;
  if (!isSyncDue(now, getIntegrationSyncStartDate(), getIntegrationLastSyncDate())) return;
  saveIntegrationSyncStartDate(now);
  await runExclusively(async () => {
    const access = await getAccess();
    if (access === 'granted') await sendHealthData(client);
    // Don't wait for the user: they may never respond.
    if (access === 'missing') onPermissionMissing(() => void runExclusively(() => sendHealthData(client)));
  });
}

let isRunning = false;

async function runExclusively(run: () => Promise<void>) {
  if (isRunning) return;
  isRunning = true;
  try {
    await run();
  } finally {
    isRunning = false;
  }
}

async function getAccess(): Promise<'granted' | 'missing' | 'unavailable'> {
  try {
    const {success, message} = await health.connect();
    if (success) return (await health.hasPermission()) ? 'granted' : 'missing';
    console.info('[ERROR] Permissions to Google Fit denied!', message);
  } catch (error) {
    crashReports.captureException(error, {tags: {module: 'googleFitAuthorizeFail'}});
    console.info('[ERROR] Cannot grant permissions to Google Fit!', error);
  }
  saveCurrentIntegrationStatus(false);
  return 'unavailable';
}

async function sendHealthData(client: ApolloClient) {
  const lastSync = getIntegrationLastSyncDate();
  const startDay = getSyncStartDay(new Date(), lastSync);
  const results = await Promise.all([syncGFActivities(client, startDay), syncGFSteps(client, startDay)]);
  if (results.some(Boolean)) refetchTracking(client);
  // The next sync must start from the same day if this one has failed, or if the user has requested a full month in the
  // meantime, which resets the date.
  const isSameDate = lastSync?.getTime() === getIntegrationLastSyncDate()?.getTime();
  if (results.every(Boolean) && isSameDate) saveIntegrationLastSyncDate(new Date());
}

/** Works with Apple Health too, despite the name. */
async function syncGFActivities(client: ApolloClient, startDay: Date) {
  const logs = await phoneReaders.getActivities(startDay);
  if (!logs) return false;
  return sendOrReport('googleFitSyncActivitiesFail', async () => {
    const {data} = await client.mutate({
      mutation: UseHealthIntegration_SyncActivitiesDocument,
      variables: {input: {source: phoneReaders.source, startDay: startDay.toISOString(), logs}},
    });
    const added = data?.trackingActivityLogSync?.trackingActivityLogsAdded ?? 0;
    getDefaultStore().set(importedActivitiesCountAtom, count => count + added);
  });
}

async function syncGFSteps(client: ApolloClient, startDay: Date) {
  const dailyStepLogs = await phoneReaders.getSteps(startDay);
  if (!dailyStepLogs) return false;
  return sendOrReport('googleFitSyncStepsFail', () =>
    client.mutate({
      mutation: UseHealthIntegration_SyncStepsDocument,
      variables: {input: {source: phoneReaders.source, startDay: startDay.toISOString(), dailyStepLogs}},
    }),
  );
}

async function sendOrReport(module: string, send: () => Promise<unknown>) {
  try {
    await send();
    return true;
  } catch (error) {
    crashReports.captureException(error, {tags: {module}});
    return false;
  }
}

/** Loaded on demand, because the list of queries is large and not needed at startup. */
function refetchTracking(client: ApolloClient) {
  import('@/shared/tracking').then(
    ({trackingQueries}) => refetchActive(client, trackingQueries),
    () => undefined, // screens refetch when they are opened
  );
}
