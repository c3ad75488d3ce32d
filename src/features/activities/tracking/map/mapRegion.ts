import type {MapRegion, Place} from '@/platform/locationMap.types';

const DEFAULT_LATITUDE = 29.95539;
const DEFAULT_LONGITUDE = 78.07513;
/** Degrees: the streets around a place. */
const DEFAULT_LATITUDE_DELTA = 0.009;
const DEFAULT_LONGITUDE_DELTA = 0.009;

export const getRegionAround = ({latitude, longitude}: Place): MapRegion => ({
  latitude,
  longitude,
  latitudeDelta: DEFAULT_LATITUDE_DELTA,
  longitudeDelta: DEFAULT_LONGITUDE_DELTA,
});

function getRange(values: number[]) {
  // Not Math.min(...values): a long route has more places than a call may have arguments.
  const smallest = values.reduce((a, b) => Math.min(a, b));
  const largest = values.reduce((a, b) => Math.max(a, b));
  return {middle: (smallest + largest) / 2, span: largest - smallest};
}

/** A region with all places in its middle half. */
export function getRegionForCoordinates(places: readonly Place[] | undefined): MapRegion {
  const first = places?.[0];
  if (!places || !first?.latitude) {
    return getRegionAround({latitude: DEFAULT_LATITUDE, longitude: DEFAULT_LONGITUDE});
  }
  if (places.length === 1) return getRegionAround(first);
  const latitudes = getRange(places.map(({latitude}) => latitude));
  const longitudes = getRange(places.map(({longitude}) => longitude));
  return {
    latitude: latitudes.middle,
    longitude: longitudes.middle,
    latitudeDelta: latitudes.span * 2,
    longitudeDelta: longitudes.span * 2,
  };
}
