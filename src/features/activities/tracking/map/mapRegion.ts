/*
 * Chooses the part of the map to show: a fixed region if there are no points, a fixed zoom around
 * a single one, and otherwise a region centred on the middle of their extent.
 */
import type {Coordinates, MapRegion} from '@/platform/locationMap.types';

const DEFAULT_LATITUDE = 29.95539;
const DEFAULT_LONGITUDE = 78.07513;
/** In degrees. Shows the surrounding streets. */
const DEFAULT_LATITUDE_DELTA = 0.009;
const DEFAULT_LONGITUDE_DELTA = 0.009;

export const getRegionAround = ({latitude, longitude}: Coordinates): MapRegion => ({
  latitude,
  longitude,
  latitudeDelta: DEFAULT_LATITUDE_DELTA,
  longitudeDelta: DEFAULT_LONGITUDE_DELTA,
});

/**
 * Needs at least one value, as `reduce` without an initial value throws on an empty array.
 */
function getRange(values: number[]) {
  // `Math.min(...values)` would exceed the maximum number of arguments on a long route.
  const smallest = values.reduce((a, b) => Math.min(a, b));
  const largest = values.reduce((a, b) => Math.max(a, b));
  return {middle: (smallest + largest) / 2, span: largest - smallest};
}

export function getRegionForCoordinates(coordinates: readonly Coordinates[] | undefined): MapRegion {
  const first = coordinates?.[0];
  if (!coordinates || !first?.latitude) {
    return getRegionAround({latitude: DEFAULT_LATITUDE, longitude: DEFAULT_LONGITUDE});
  }
  if (coordinates.length === 1) return getRegionAround(first);
  const latitudes = getRange(coordinates.map(({latitude}) => latitude));
  const longitudes = getRange(coordinates.map(({longitude}) => longitude));
  // Twice the span leaves a margin around the route: latitudes from 60.0 to 60.2 give a middle of
  // 60.1 and a delta of 0.4.
  return {
    latitude: latitudes.middle,
    longitude: longitudes.middle,
    latitudeDelta: latitudes.span * 2,
    longitudeDelta: longitudes.span * 2,
  };
}
