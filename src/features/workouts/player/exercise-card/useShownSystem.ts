import {MeasurementSystem} from '@/api/schemaTypes.generated';
import {useMeasurementSystem} from '@/shared/measurement';

/** In whose units the player's values are, and read. */
export const useShownSystem = () =>
  useMeasurementSystem().isImperial ? MeasurementSystem.Imperial : MeasurementSystem.Metric;
