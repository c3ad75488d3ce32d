import {useEffect} from 'react';

import {assureNavigationIsReady, navigationRef} from '@/core/navigation';
import {useProfile} from '@/core/profile/useProfile';
import {routeJournal} from '@/platform/locationJournal';

import {unfinishedActivity} from './unfinishedActivity';

/** After a start of the app: leads the client back to what they were recording, or have yet to save. */
export function useReopenActivity() {
  const {profileId} = useProfile();
  useEffect(() => {
    const activity = unfinishedActivity.read();
    if (!profileId || activity?.profileId !== profileId) return;
    const {type, result} = activity;
    routeJournal.pickUp();
    let isOver = false;
    const reopen = async () => {
      await assureNavigationIsReady();
      if (isOver) return;
      if (!result) return navigationRef.navigate('GPSActivityTrackerScreen', {type});
      const routeCoordinates = routeJournal.readPositions();
      navigationRef.navigate('GPSCreateActivityTrackerScreen', {...result, type, routeCoordinates});
    };
    void reopen();
    return () => {
      isOver = true;
    };
  }, [profileId]);
}
