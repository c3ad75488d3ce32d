import {useMemo} from 'react';
import {useColorScheme} from 'react-native';

import {IS_IOS} from '@/platform/target';
import {legacyColors} from '@/ui/legacy';

import type {Track} from '../track';
import {getRegionForCoordinates} from './mapRegion';
import {FinishIcon, StartIcon} from './markers';
import {RouteMap} from './RouteMap';

const LINE_WIDTH = 4;

/** A recorded route, whole, in the space that it is given. Pauses leave gaps. */
export function GPSActivityTrackerMap({routeCoordinates}: {routeCoordinates: Track}) {
  const isDarkMode = useColorScheme() === 'dark' && IS_IOS;
  const map = useMemo(() => {
    const color = isDarkMode ? legacyColors.grey100 : legacyColors.primaryText;
    const stretches = routeCoordinates.filter(stretch => stretch.length > 0);
    return {
      region: getRegionForCoordinates(routeCoordinates.flat()),
      lines: stretches.map(places => ({places, color, width: LINE_WIDTH})),
      markers: stretches.flatMap((places, index) => [
        {id: `start-${index}`, place: places[0]!, drawing: <StartIcon color={color} />},
        {id: `finish-${index}`, place: places.at(-1)!, drawing: <FinishIcon isDarkMode={isDarkMode} />},
      ]),
    };
  }, [routeCoordinates, isDarkMode]);
  return <RouteMap {...map} />;
}
