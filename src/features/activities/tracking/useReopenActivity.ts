import {useApolloClient} from '@apollo/client/react';
import {useEffect} from 'react';

import {navigationRef} from '@/core/navigation';
import {useProfile} from '@/core/profile/useProfile';
import {onRetryTriggered} from '@/core/retryTrigger';
import {routeLog} from '@/platform/routeLog';
import {taskCompletionQueue} from '@/shared/tracking';

import {unfinishedActivity} from './unfinishedActivity';

/**
 * Lets the app's first screen appear before navigating. Browsers also need this time to restore their history after a
 * reload.
 */
const REOPEN_DELAY_MS = 400;

function reopen() {
  // The oldest activity is on top. Saving it returns to the next one.
  for (const activity of unfinishedActivity.readAll().toReversed()) {
    const {type, taskId, result} = activity;
    if (result) {
      const routeCoordinates = unfinishedActivity.readRoute(activity);
      navigationRef.navigate('GPSCreateActivityTrackerScreen', {...result, type, taskId, routeCoordinates});
    } else navigationRef.navigate('GPSActivityTrackerScreen', {type, taskId});
  }
}

/** After a restart, reopens unfinished activities and retries planner tasks that couldn't be completed. */
export function useReopenActivity() {
  const {profileId} = useProfile();
  const client = useApolloClient();
  useEffect(() => {
    if (!profileId) return;
    unfinishedActivity.selectRouteLog();
    if (!unfinishedActivity.read()) return;
    routeLog.resumeAfterRestart();
    const timer = setTimeout(reopen, REOPEN_DELAY_MS);
    return () => clearTimeout(timer);
  }, [profileId]);
  useEffect(() => {
    if (!profileId) return;
    const complete = () => taskCompletionQueue.retryPending(client);
    complete();
    return onRetryTriggered(complete);
  }, [profileId, client]);
}
