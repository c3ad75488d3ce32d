import {useCallback, useMemo, useState} from 'react';

import type {UseClientProgress_ProfileFragment} from '@/api/operations/clients/ClientProgress.generated';

import {createProgressRecord} from './progressRecord';

/** Selects the latest check-in until the coach chooses another one. */
export function useClientProgress({clientFragment}: {clientFragment: UseClientProgress_ProfileFragment}) {
  const record = useMemo(() => createProgressRecord(clientFragment), [clientFragment]);
  const {measurementHistory} = record;
  const latest = measurementHistory.at(-1);
  const [selectedId, setSelectedId] = useState<string>();
  const measurement = measurementHistory.find(({id}) => id === selectedId) ?? latest;

  const [seenLatestId, setSeenLatestId] = useState<string>();
  if (measurement === latest && latest?.id !== seenLatestId) setSeenLatestId(latest?.id);

  const setMeasurementId = useCallback((id: string) => setSelectedId(id === latest?.id ? undefined : id), [latest]);
  const setMeasurementByPoint = useCallback(
    ({measurementId}: {measurementId: string}) => {
      if (measurementHistory.some(({id}) => id === measurementId)) setMeasurementId(measurementId);
    },
    [measurementHistory, setMeasurementId],
  );
  return {
    ...record,
    /** Stable until the client's data changes. */
    record,
    measurement,
    setMeasurementId,
    setMeasurementByPoint,
    /** False if a new check-in has arrived since the coach selected an older one. */
    hasSeenLatest: latest?.id === seenLatestId,
    showLatest: () => setSelectedId(undefined),
  };
}
