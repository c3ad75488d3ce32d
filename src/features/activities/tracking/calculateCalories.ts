/*
 * Estimates the energy of an activity as MET value times weight times hours, rounded to a whole
 * number. Running for 30 minutes at 70 kg gives 12.52 * 70 * 0.5 = 438.2, so 438.
 */
import type {TrackingActivityLogIntensity} from '@/api/schemaTypes.generated';

import type {GPSActivityType} from './track';

const MODERATE_MET_VALUES: Record<GPSActivityType, number> = {running: 12.52, walking: 3.31, cycling: 7.01};

interface Effort {
  activity: GPSActivityType;
  intensity: TrackingActivityLogIntensity;
  weightInKg: number;
  durationInMinutes: number;
  roundTo: 'ones';
}

export const calculateCalories = ({activity, weightInKg, durationInMinutes}: Effort) =>
  Math.round(MODERATE_MET_VALUES[activity] * weightInKg * (durationInMinutes / 60));
