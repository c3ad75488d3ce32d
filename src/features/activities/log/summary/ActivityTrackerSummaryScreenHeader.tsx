/*
 * Puts the summary's content into an ActivityPage with a back button, and fetches the route if the
 * activity was recorded by GPS. The coordinates have a query of their own, so the content below
 * the header doesn't wait for them.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import type {ReactNode} from 'react';

import {
  type ActivityLogFragment as ActivityLog,
  GpsTrackingActivityLogDocument,
} from '@/api/operations/activities/ActivityLog.generated';
import {TrackingActivitySource} from '@/api/schemaTypes.generated';

import {ActivityTrackerBackButton} from '../../tracking/map/ActivityTrackerBackButton';
import type {Track} from '../../tracking/track';
import {ActivityPage} from './ActivityPage';

interface HeaderProps extends Pick<ActivityLog, 'id' | 'source' | 'type'> {
  children: ReactNode;
}

/**
 * A shared constant, so that the prop keeps its identity between renders while there are no
 * coordinates.
 */
const NO_ROUTE: Track = [];

export function ActivityTrackerSummaryScreenHeader({id, source, type, children}: HeaderProps) {
  const navigation = useNavigation();
  const isRecorded = source === TrackingActivitySource.Gps;
  // Other sources send no request. While the query is loading or after it has failed, there are no
  // coordinates and the route is empty, so ActivityPage shows the picture and changes to the map
  // once there is a line to draw.
  const {data} = useQuery(GpsTrackingActivityLogDocument, {variables: {id}, skip: !isRecorded});
  const route = data?.me?.profile?.trackingActivityLog?.coordinates ?? NO_ROUTE;
  return (
    <ActivityPage
      type={type}
      routeCoordinates={isRecorded ? route : undefined}
      topBar={<ActivityTrackerBackButton fullScreen onPress={navigation.goBack} />}
    >
      {children}
    </ActivityPage>
  );
}
