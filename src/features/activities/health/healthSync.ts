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

/** Activities that have come in since the user was last told. */
export const importedActivitiesCountAtom = atom(0);

interface Sync {
  client: ApolloClient;
  /** Called when the user no longer lets the app read; `resume` goes on once they do. */
  onPermissionMissing: (resume: () => void) => void;
}

/** Brings the phone's latest activities and steps to the server, if it is time to. Cheap to call often. */
export async function syncHealthData({client, onPermissionMissing}: Sync) {
  const now = new Date();
  // After a journey `Date` counts the days of the zone before, until the app has started anew.
  if (isRunning || !getIsIntegrationEnabled() || timeZone.isOutdated()) return;
  if (!isSyncDue(now, getIntegrationSyncStartDate(), getIntegrationLastSyncDate())) return;
  saveIntegrationSyncStartDate(now);
  await runAlone(async () => {
    const access = await getAccess();
    if (access === 'granted') await sendHealthData(client);
    // Nothing waits for the user's answer: it may never come.
    if (access === 'missing') onPermissionMissing(() => void runAlone(() => sendHealthData(client)));
  });
}

let isRunning = false;

/** One run at a time, whichever screen asks for it. */
async function runAlone(run: () => Promise<void>) {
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
  const wereSent = await Promise.all([syncGFActivities(client, startDay), syncGFSteps(client, startDay)]);
  if (wereSent.some(Boolean)) showChanges(client);
  // Only what has arrived counts: after a failure the next run starts from the same day. It also does when the user has asked
  // for a whole month meanwhile, which forgets the date.
  const isSameDate = lastSync?.getTime() === getIntegrationLastSyncDate()?.getTime();
  if (wereSent.every(Boolean) && isSameDate) saveIntegrationLastSyncDate(new Date());
}

/** Of whichever health service the phone has. */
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

/** Whether it arrived. */
async function sendOrReport(module: string, send: () => Promise<unknown>) {
  try {
    await send();
    return true;
  } catch (error) {
    crashReports.captureException(error, {tags: {module}});
    return false;
  }
}

/** The list of what to ask again is long, and the app starts without it. */
function showChanges(client: ApolloClient) {
  import('@/shared/tracking').then(
    ({trackingQueries}) => refetchActive(client, trackingQueries),
    () => undefined, // the screens ask when they are opened next
  );
}
