import {useProfile} from '@/core/profile/useProfile';

/** Coaches can hide weight changes from their clients. */
export function useWeightDisplaySettings() {
  const {displayWeightProgressInApp, displayWeightMeasurement} = useProfile().settings;
  return {displayWeightDifference: Boolean(displayWeightProgressInApp && displayWeightMeasurement)};
}
