/*
 * Estimates the energy an activity burns by multiplying a rate per kilogram and hour by body
 * weight and hours, then rounding. The rate comes from a table with one row per activity and one
 * column per intensity, and `INTENSITIES` links an intensity to its column. An activity without a
 * row gives `NaN`, which `estimateCalories` in the form code replaces with the stored calories.
 */
import {TrackingActivityLogIntensity as Intensity, TrackingActivityType as Type} from '@/api/schemaTypes.generated';

/**
 * The order must match the columns of the table below, because the index of a value here picks the
 * rate. The form also lists its options in this order.
 */
export const INTENSITIES = [Intensity.Low, Intensity.Moderate, Intensity.High];

/** Kilocalories per kilogram and hour: low, moderate and high intensity. */
const ACTIVITY_MET_VALUES: Partial<Record<Type, readonly [number, number, number]>> = {
  [Type.AmericanFootball]: [4.21, 5.25, 6.44],
  [Type.Badminton]: [3.39, 4.51, 5.63],
  [Type.Baseball]: [2.51, 5.01, 4.7],
  [Type.Basketball]: [4.51, 6.01, 8.02],
  [Type.Climbing]: [8.02, 11.02, 13.75],
  [Type.Boxing]: [6.01, 9.02, 12.02],
  [Type.Dancing]: [4.51, 6.51, 7.01],
  [Type.Frisbee]: [2.24, 3.01, 3.76],
  [Type.Golfing]: [3.51, 4.31, 4.51],
  [Type.Gymnastics]: [3.01, 4.01, 5.01],
  [Type.Handball]: [6.06, 8.02, 12.02],
  [Type.IceHockey]: [6, 8.02, 10.03],
  [Type.Kayaking]: [3.01, 5.01, 7.01],
  [Type.Canoeing]: [3.01, 5.01, 7.01],
  [Type.MartialArts]: [7.52, 10.02, 12.51],
  [Type.PaddleBoat]: [3.01, 4.01, 5.01],
  [Type.Pilates]: [3.02, 3.87, 4.83],
  [Type.Rugby]: [7.52, 10.02, 12.51],
  [Type.Sailing]: [2.26, 3.01, 5.01],
  [Type.Football]: [5.26, 7.01, 8.76],
  [Type.FitnessWorkout]: [3.51, 7.04, 8.04],
  [Type.Swimming]: [6.01, 8.02, 10.02],
  [Type.TableTennis]: [3.01, 4.01, 5.01],
  [Type.Tennis]: [5.26, 7.01, 8.02],
  [Type.Volleyball]: [3.01, 5.51, 8.02],
  [Type.Yoga]: [3.01, 4.01, 5.01],
  [Type.Cycling]: [5.51, 7.01, 10.51],
  [Type.Running]: [9.02, 12.52, 16.03],
  [Type.Walking]: [2.51, 3.31, 5.01],
  [Type.Skiing]: [5.01, 6.01, 8.02],
  [Type.Crossfit]: [4.42, 5.89, 7.36],
  [Type.Spinning]: [7.02, 9.36, 11.7],
  [Type.CrossTrainer]: [4.57, 6.1, 7.62],
  [Type.HorsebackRiding]: [3.01, 4.01, 5.01],
  [Type.Stairs]: [6.76, 9.02, 11.27],
  [Type.Zumba]: [6.94, 9.25, 11.57],
  [Type.PadelTennis]: [5.05, 6.73, 8.41],
  [Type.RowingMachine]: [3.51, 7.02, 8.52],
  [Type.CrossCountrySkiing]: [7.02, 8.02, 9.02],
  [Type.Stretching]: [2.51, 4.01, 5.01],
  [Type.Aerobics]: [5.01, 6.51, 7.02],
  [Type.GuidedBreathing]: [2.51, 2.51, 2.51],
  [Type.HighIntensityIntervalTraining]: [8.02, 8.02, 8.02],
  [Type.Meditation]: [2.51, 2.51, 2.51],
};

interface CalorieOptions {
  activity: Type;
  intensity: Intensity;
  weightInKg: number;
  durationInMinutes: number;
  /**
   * Defaults to tens, so callers that need single kilocalories have to ask for them.
   */
  roundTo?: 'tens' | 'ones';
}

/** Returns an estimate in whole kilocalories, or `NaN` if the activity isn't in the table. */
export function calculateCalories({
  activity,
  intensity,
  weightInKg,
  durationInMinutes,
  roundTo = 'tens',
}: CalorieOptions) {
  // A missing row and an intensity outside `INTENSITIES` (index -1) both end as `NaN`, which
  // passes through the rounding unchanged.
  const met = ACTIVITY_MET_VALUES[activity]?.[INTENSITIES.indexOf(intensity)] ?? NaN;
  // Running at moderate intensity for 45 minutes at 70 kg: 12.52 * 70 * 0.75 = 657.3, so 657, then
  // 660 in tens. Rounding twice matters near the middle: 44.6 becomes 45 and then 50, not 40.
  const calories = Math.round(met * weightInKg * (durationInMinutes / 60));
  // Round twice, like the stored values.
  return roundTo === 'tens' ? Math.round(calories / 10) * 10 : calories;
}
