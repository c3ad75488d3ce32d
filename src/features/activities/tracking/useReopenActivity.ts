import {useApolloClient} from '@apollo/client/react';
import {useEffect} from 'react';

import {navigationRef} from '@/core/navigation';
import {useProfile} from '@/core/profile/useProfile';
import {onRetryTriggered} from '@/core/retryTrigger';
import {routeLog} from '@/platform/routeLog';
import {recordedTask} from '@/shared/tracking';

import {unfinishedActivity} from './unfinishedActivity';

/** The app's first screen shows where the client is. And a browser needs it after a reload, to take back its old history. */
const FIRST_SCREEN_MS = 400;

function reopen() {
  const activity = unfinishedActivity.read();
  if (!activity) return;
  const {type, taskId, result} = activity;
  if (result) {
    const routeCoordinates = routeLog.readPositions();
    navigationRef.navigate('GPSCreateActivityTrackerScreen', {...result, type, taskId, routeCoordinates});
  } else navigationRef.navigate('GPSActivityTrackerScreen', {type, taskId});
}

/** After a start of the app: leads the client back to what they were recording, or have yet to save, and ticks what they have done. */
export function useReopenActivity() {
  const {profileId} = useProfile();
  const client = useApolloClient();
  useEffect(() => {
    if (!profileId) return;
    unfinishedActivity.openJournal();
    if (!unfinishedActivity.read()) return;
    routeLog.pickUp();
    const timer = setTimeout(reopen, FIRST_SCREEN_MS);
    return () => clearTimeout(timer);
  }, [profileId]);
  useEffect(() => {
    if (!profileId) return;
    const complete = () => recordedTask.completeLeftOver(client);
    complete();
    return onRetryTriggered(complete);
  }, [profileId, client]);
}
