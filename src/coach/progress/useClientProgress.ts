import {useCallback, useMemo, useState} from 'react';

import type {UseClientProgress_ProfileFragment} from '@/api/operations/clients/ClientProgress.generated';

import {createProgressRecord} from './progressRecord';

/** A client's check-ins, and the one that the coach looks at: always the latest, until they choose another. */
export function useClientProgress({clientFragment}: {clientFragment: UseClientProgress_ProfileFragment}) {
  const record = useMemo(() => createProgressRecord(clientFragment), [clientFragment]);
  const {measurementHistory} = record;
  const latest = measurementHistory.at(-1);
  const [chosenId, setChosenId] = useState<string>();
  const measurement = measurementHistory.find(({id}) => id === chosenId) ?? latest;

  const [shownLatestId, setShownLatestId] = useState<string>();
  if (measurement === latest && latest?.id !== shownLatestId) setShownLatestId(latest?.id);

  const setMeasurementId = useCallback((id: string) => setChosenId(id === latest?.id ? undefined : id), [latest]);
  const setMeasurementByPoint = useCallback(
    ({measurementId}: {measurementId: string}) => {
      if (measurementHistory.some(({id}) => id === measurementId)) setMeasurementId(measurementId);
    },
    [measurementHistory, setMeasurementId],
  );
  return {
    ...record,
    /** All of the client's own, which changes only with the client. */
    record,
    measurement,
    setMeasurementId,
    setMeasurementByPoint,
    /** False while the coach hasn't seen what has come since they chose another. */
    isLatestKnown: latest?.id === shownLatestId,
    showLatest: () => setChosenId(undefined),
  };
}
