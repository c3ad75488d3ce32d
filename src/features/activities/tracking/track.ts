import type {Position, RecordingSegment} from '@/platform/location.types';
import type {Place} from '@/platform/locationMap.types';

/** A recorded route: a stretch for each time without a pause, each with its positions as they came. A stretch may be empty. */
export type Track = Position[][];

const EARTH_RADIUS_IN_METERS = 6_371_000;
const toRadians = (degrees: number) => (degrees * Math.PI) / 180;

/** Along the ground, in metres. A latitude of exactly 0 is how a missing fix reads, and counts for nothing. */
function getStepDistance(a: Place, b: Place) {
  if (a.latitude === 0 || b.latitude === 0) return 0;
  const halfLatitude = Math.sin(toRadians(b.latitude - a.latitude) / 2);
  const halfLongitude = Math.sin(toRadians(b.longitude - a.longitude) / 2);
  const chord =
    halfLatitude ** 2 + Math.cos(toRadians(a.latitude)) * Math.cos(toRadians(b.latitude)) * halfLongitude ** 2;
  return 2 * EARTH_RADIUS_IN_METERS * Math.asin(Math.min(1, Math.sqrt(chord))) || 0;
}

/** In metres, along consecutive places. */
export const getPathDistance = (path: readonly Place[]) =>
  path.reduce((sum, place, index) => sum + (index > 0 ? getStepDistance(path[index - 1]!, place) : 0), 0);

/** Whole seconds, without the pauses. */
export function getDuration(stretches: readonly RecordingSegment[], now: number) {
  const milliseconds = stretches.reduce((sum, {from, to}) => sum + Math.max(0, (to ?? now) - from), 0);
  return Math.floor(milliseconds / 1000);
}
