import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import type {ReactNode} from 'react';

import {GpsTrackingActivityLogDocument} from '@/api/operations/activities/ActivityLog.generated';
import {TrackingActivitySource} from '@/api/schemaTypes.generated';

import {ActivityTrackerBackButton} from '../../tracking/map/ActivityTrackerBackButton';
import {GPSActivityTrackerMap} from '../../tracking/map/GPSActivityTrackerMap';
import type {Track} from '../../tracking/track';
import type {ActivityLog} from '../activityLog';
import {ActivityTrackerHeaderImage} from './ActivityTrackerHeaderImage';
import {CollapsingPage} from './CollapsingPage';

interface HeaderProps extends Pick<ActivityLog, 'id' | 'type'> {
  /** The page below. */
  children: ReactNode;
}

/** A saved activity's page: under its route if it has one, else under a picture. */
export function ActivityTrackerSummaryScreenHeader({source, ...props}: HeaderProps & Pick<ActivityLog, 'source'>) {
  const navigation = useNavigation();
  if (source === TrackingActivitySource.Gps) return <ActivityTrackerSummaryScreenHeaderGPS {...props} />;
  return (
    <CollapsingPage
      header={<ActivityTrackerHeaderImage type={props.type} />}
      foreground={<ActivityTrackerBackButton fullScreen onPress={navigation.goBack} />}
    >
      {props.children}
    </CollapsingPage>
  );
}

const NO_ROUTE: Track = [];

function ActivityTrackerSummaryScreenHeaderGPS({id, type, children}: HeaderProps) {
  const navigation = useNavigation();
  const {data} = useQuery(GpsTrackingActivityLogDocument, {variables: {id}});
  const routeCoordinates = data?.me?.profile?.trackingActivityLog?.coordinates ?? NO_ROUTE;
  return (
    <CollapsingPage
      header={
        routeCoordinates.length > 0 ? (
          <GPSActivityTrackerMap routeCoordinates={routeCoordinates} />
        ) : (
          <ActivityTrackerHeaderImage type={type} />
        )
      }
      onHeaderPress={() => navigation.navigate('ActivityTrackerMapScreen', {routeCoordinates})}
      foreground={<ActivityTrackerBackButton fullScreen onPress={navigation.goBack} />}
    >
      {children}
    </CollapsingPage>
  );
}
