/*
 * Shows a route from the screen's params on a map that fills the screen, with a back button. The
 * button follows the map in the tree, so it is drawn on top.
 */
import {useNavigation} from '@react-navigation/native';

import {useParams} from '@/shared/navigation';
import {Stack} from '@/ui';

import {ActivityTrackerBackButton} from './ActivityTrackerBackButton';
import {GPSActivityTrackerMap} from './GPSActivityTrackerMap';

export function ActivityTrackerMapScreen() {
  const {routeCoordinates} = useParams('ActivityTrackerMapScreen');
  const navigation = useNavigation();
  return (
    <Stack f={1}>
      <GPSActivityTrackerMap routeCoordinates={routeCoordinates} />
      <ActivityTrackerBackButton onPress={navigation.goBack} />
    </Stack>
  );
}
