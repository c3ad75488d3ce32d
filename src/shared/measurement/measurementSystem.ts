/*
 * Shares the user's measurement system through a React context and reduces it to metric or
 * imperial. Without a provider, readers get metric.
 */
import {createContext, useContext} from 'react';

import {MeasurementSystem} from '@/api/schemaTypes.generated';

interface MeasurementSystemValue {
  measurementSystem: MeasurementSystem | null | undefined;
}

/** The user's preferred units. The server always stores metric values. */
export const MeasurementSystemContext = createContext<MeasurementSystemValue>({
  measurementSystem: MeasurementSystem.Metric,
});

export function useMeasurementSystem() {
  // Null and undefined from a provider count as imperial, so the returned `measurementSystem` is
  // never empty.
  const isMetric = useContext(MeasurementSystemContext).measurementSystem === MeasurementSystem.Metric;
  const measurementSystem = isMetric ? MeasurementSystem.Metric : MeasurementSystem.Imperial;
  return {measurementSystem, isMetric, isImperial: !isMetric};
}
