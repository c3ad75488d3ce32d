import {useNavigation} from '@react-navigation/native';
import type {ComponentProps} from 'react';
import {Dimensions} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import type {TrackingActivityType} from '@/api/schemaTypes.generated';
import {CollapsingPage} from '@/shared/screen/CollapsingPage';
import {getAccessibleName} from '@/ui/getAccessibilityProps';

import {GPSActivityTrackerMap} from '../../tracking/map/GPSActivityTrackerMap';
import type {Track} from '../../tracking/track';
import {ActivityTrackerHeaderImage} from './ActivityTrackerHeaderImage';

const SHUT_HEIGHT = 100;
/** As the window was at the start: a keyboard may make it smaller. */
const OPEN_HEIGHT = Dimensions.get('window').height / 3 + 15;

interface ActivityPageProps extends Pick<
  ComponentProps<typeof CollapsingPage>,
  'ref' | 'scrollOffset' | 'topBar' | 'children'
> {
  type: TrackingActivityType | null;
  /** Of a recorded activity. A press opens it in full. */
  routeCoordinates?: Track;
}

/** A page about one activity: under its route if the client went anywhere, else under a picture. */
export function ActivityPage({type, routeCoordinates, ...page}: ActivityPageProps) {
  const navigation = useNavigation();
  const {top} = useSafeAreaInsets();
  const route = routeCoordinates?.some(({length}) => length > 1) ? routeCoordinates : undefined;
  return (
    <CollapsingPage
      {...page}
      header={route ? <GPSActivityTrackerMap routeCoordinates={route} /> : <ActivityTrackerHeaderImage type={type} />}
      headerButton={
        route && {
          label: getAccessibleName('map'),
          onPress: () => navigation.navigate('ActivityTrackerMapScreen', {routeCoordinates: route}),
        }
      }
      openHeight={OPEN_HEIGHT}
      shutHeight={SHUT_HEIGHT + top}
      darkest={0}
    />
  );
}
