import type {ApolloClient} from '@apollo/client';
import {atom, getDefaultStore} from 'jotai';

import {
  UseHealthIntegration_SyncActivitiesDocument,
  UseHealthIntegration_SyncStepsDocument,
} from '@/api/operations/activities/HealthSync.generated';
import {
  getIntegrationLastSyncDate,
  getIntegrationSyncStartDate,
  getIsIntegrationEnabled,
  saveCurrentIntegrationStatus,
  saveIntegrationLastSyncDate,
  saveIntegrationSyncStartDate,
} from '@/core/healthIntegration';
import {withTimeLimit} from '@/core/withTimeLimit';
import {crashReports} from '@/platform/crashReports';
import {health} from '@/platform/health';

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
  if (isRunning || !getIsIntegrationEnabled()) return;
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
  // Only what has arrived counts: after a failure the next run starts from the same day. It also does when the user has asked
  // for a whole month meanwhile, which forgets the date.
  const isSameDate = lastSync?.getTime() === getIntegrationLastSyncDate()?.getTime();
  if (wereSent.every(Boolean) && isSameDate) saveIntegrationLastSyncDate(new Date());
}

async function syncGFActivities(client: ApolloClient, startDay: Date) {
  const logs = await phoneReaders.getActivities(startDay);
  if (!logs) return false;
  return sendOrReport('googleFitSyncActivitiesFail', async context => {
    const {data} = await client.mutate({
      mutation: UseHealthIntegration_SyncActivitiesDocument,
      variables: {input: {source: phoneReaders.source, startDay: startDay.toISOString(), logs}},
      context,
    });
    const added = data?.trackingActivityLogSync?.trackingActivityLogsAdded ?? 0;
    getDefaultStore().set(importedActivitiesCountAtom, count => count + added);
    refetchShown(client, ['TrackingGoalsWidget_Goals', 'ActivityListWidget_ActivityList', 'UseStreakLogic']);
  });
}

async function syncGFSteps(client: ApolloClient, startDay: Date) {
  const dailyStepLogs = await phoneReaders.getSteps(startDay);
  if (!dailyStepLogs) return false;
  return sendOrReport('googleFitSyncStepsFail', async context => {
    await client.mutate({
      mutation: UseHealthIntegration_SyncStepsDocument,
      variables: {input: {source: phoneReaders.source, startDay: startDay.toISOString(), dailyStepLogs}},
      context,
    });
    refetchShown(client, ['StepsWidget_WeeklySteps', 'UseStreakLogic']);
  });
}

const SEND_LIMIT_MS = 2 * 60_000;

/** Whether it arrived. On bad reception a request may never end by itself, and would hold up every later sync. */
async function sendOrReport(module: string, send: (context: {fetchOptions: RequestInit}) => Promise<void>) {
  try {
    await withTimeLimit(SEND_LIMIT_MS, signal => send({fetchOptions: {signal}}));
    return true;
  } catch (error) {
    crashReports.captureException(error, {tags: {module}});
    return false;
  }
}

/** Screens that open later ask for their data anyway. */
const refetchShown = (client: ApolloClient, queries: string[]) =>
  void client.refetchQueries({include: 'active', onQueryUpdated: ({queryName}) => queries.includes(queryName ?? '')});
