import type {TrackingActivityType} from '@/api/schemaTypes.generated';
import type {Position} from '@/platform/location.types';

/** A recorded route: a stretch for each time without a pause, each with its positions as they came. A stretch may be empty. */
export type Track = Position[][];

export type GPSActivityType = Extract<TrackingActivityType, 'running' | 'walking' | 'cycling'>;
