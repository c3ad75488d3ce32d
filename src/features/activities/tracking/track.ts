import type {Position, RecordingSegment} from '@/platform/location.types';
import type {Coordinates} from '@/platform/locationMap.types';

/** A recorded route: one list of positions for each segment between pauses. A segment can be empty. */
export type Track = Position[][];

const EARTH_RADIUS_IN_METERS = 6_371_000;
const toRadians = (degrees: number) => (degrees * Math.PI) / 180;

/**
 * Distance along the ground, in metres. Ignores positions with a latitude of exactly 0, which means that there was no
 * GPS fix.
 */
function getStepDistance(a: Coordinates, b: Coordinates) {
  if (a.latitude === 0 || b.latitude === 0) return 0;
  const halfLatitude = Math.sin(toRadians(b.latitude - a.latitude) / 2);
  const halfLongitude = Math.sin(toRadians(b.longitude - a.longitude) / 2);
  const chord =
    halfLatitude ** 2 + Math.cos(toRadians(a.latitude)) * Math.cos(toRadians(b.latitude)) * halfLongitude ** 2;
  return 2 * EARTH_RADIUS_IN_METERS * Math.asin(Math.min(1, Math.sqrt(chord))) || 0;
}

/** In metres. */
export const getPathDistance = (path: readonly Coordinates[]) =>
  path.reduce((sum, position, index) => sum + (index > 0 ? getStepDistance(path[index - 1]!, position) : 0), 0);

/** In whole seconds, without pauses. */
export function getDuration(segments: readonly RecordingSegment[], now: number) {
  const milliseconds = segments.reduce((sum, {from, to}) => sum + Math.max(0, (to ?? now) - from), 0);
  return Math.floor(milliseconds / 1000);
}
