/*
 * Lays out an activity's page as a CollapsingPage whose header is either a map of the recorded
 * route or a picture for the type. One value, route, decides both the header and its button, so
 * the button exists only when there is a map to open. The remaining props are handed on as they
 * are.
 */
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

/**
 * Without the safe area at the top, which is only known while rendering and is added there: an
 * inset of 47 gives a collapsed header of 147.
 */
const COLLAPSED_HEIGHT = 100;
/** Read once on startup, because an open keyboard can shrink the window. */
const EXPANDED_HEIGHT = Dimensions.get('window').height / 3 + 15;

interface ActivityPageProps extends Pick<
  ComponentProps<typeof CollapsingPage>,
  'ref' | 'scrollOffset' | 'topBar' | 'children'
> {
  type: TrackingActivityType | null;
  /** Set for recorded activities. Pressing the map opens it in full screen. */
  routeCoordinates?: Track;
}

export function ActivityPage({type, routeCoordinates, ...page}: ActivityPageProps) {
  const navigation = useNavigation();
  const {top} = useSafeAreaInsets();
  // A line needs two points, so the map is shown only if at least one part of the track has them.
  // An empty track, or one whose parts hold a single point each, gives undefined and thus the
  // picture. One long enough part keeps the whole track, short parts included.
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
      expandedHeight={EXPANDED_HEIGHT}
      collapsedHeight={COLLAPSED_HEIGHT + top}
      maxShade={0}
    />
  );
}
