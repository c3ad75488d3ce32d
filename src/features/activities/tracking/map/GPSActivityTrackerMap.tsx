/*
 * Prepares a track for `RouteMap`: one line per segment, a start and a finish marker at its ends,
 * and a region around all points.
 */
import {useMemo} from 'react';
import {useColorScheme} from 'react-native';

import {IS_IOS} from '@/platform/target';
import {legacyColors} from '@/ui/legacy';

import type {Track} from '../track';
import {getRegionForCoordinates} from './mapRegion';
import {FinishIcon, StartIcon} from './markers';
import {RouteMap} from './RouteMap';

const LINE_WIDTH = 4;

export function GPSActivityTrackerMap({routeCoordinates}: {routeCoordinates: Track}) {
  const isDarkMode = useColorScheme() === 'dark' && IS_IOS;
  const map = useMemo(() => {
    const color = isDarkMode ? legacyColors.grey100 : legacyColors.primaryText;
    // An empty segment has no first or last point for the markers. Of [[a, b], [], [c]], two lines
    // and four markers remain, and both markers of the second line are at c.
    const segments = routeCoordinates.filter(segment => segment.length > 0);
    return {
      region: getRegionForCoordinates(routeCoordinates.flat()),
      lines: segments.map(path => ({path, color, width: LINE_WIDTH})),
      markers: segments.flatMap((path, index) => [
        {id: `start-${index}`, coordinates: path[0]!, content: <StartIcon color={color} />},
        {id: `finish-${index}`, coordinates: path.at(-1)!, content: <FinishIcon isDarkMode={isDarkMode} />},
      ]),
    };
  }, [routeCoordinates, isDarkMode]);
  return <RouteMap {...map} />;
}
