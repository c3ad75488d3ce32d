import {useCallback, useMemo, useState} from 'react';

import type {UseClientProgress_ProfileFragment} from '@/api/operations/clients/ClientProgress.generated';

import {createProgressRecord} from './progressRecord';

/** A client's check-ins, and the one that the coach looks at: the latest, until another is selected. */
export function useClientProgress({clientFragment}: {clientFragment: UseClientProgress_ProfileFragment}) {
  const record = useMemo(() => createProgressRecord(clientFragment), [clientFragment]);
  const {measurementHistory} = record;
  const [selectedId, setMeasurementId] = useState<string>();
  const measurement = measurementHistory.find(({id}) => id === selectedId) ?? measurementHistory.at(-1);
  // From now on it stays, also when a later one arrives.
  if (measurement && measurement.id !== selectedId) setMeasurementId(measurement.id);

  const setMeasurementByPoint = useCallback(
    ({measurementId}: {measurementId: string}) => {
      if (measurementHistory.some(({id}) => id === measurementId)) setMeasurementId(measurementId);
    },
    [measurementHistory],
  );
  return {...record, measurement, setMeasurementId, setMeasurementByPoint};
}
