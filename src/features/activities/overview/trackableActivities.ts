import {TrackingActivityType} from '@/api/schemaTypes.generated';

import type {GPSActivityType} from '../tracking/track';

/** What can be recorded on the way, in the order in which it is offered. */
export const GPS_TRACKING_ACTIVITIES: readonly GPSActivityType[] = [
  TrackingActivityType.Running,
  TrackingActivityType.Walking,
  TrackingActivityType.Cycling,
];
