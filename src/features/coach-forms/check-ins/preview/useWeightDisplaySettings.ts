import {useProfile} from '@/core/profile/useProfile';

/** Whether the coach lets the client see how the weight changes. */
export function useWeightDisplaySettings() {
  const {displayWeightProgressInApp, displayWeightMeasurement} = useProfile().settings;
  return {displayWeightDifference: Boolean(displayWeightProgressInApp && displayWeightMeasurement)};
}
