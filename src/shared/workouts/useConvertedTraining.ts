import {useMemo} from 'react';

import {MeasurementSystem, RepType} from '@/api/schemaTypes.generated';
import {convertUnits, useMeasurementSystem} from '@/shared/measurement';

import {convertSingleSession, type PlannedSession, type PreviousWeights, roundSingleSession} from './plannedSession';
import {roundWeight} from './plannedWeights';

interface SessionOptions {
  /** "mass" in the newer player and its history; the classic player keeps the default. */
  previousWeights?: PreviousWeights;
}

/** A plan's session as the client trains it. */
export function useConvertedTrainingSession<Session extends PlannedSession | null | undefined>(
  session: Session,
  {previousWeights}: SessionOptions = {},
): Session {
  const {isImperial} = useMeasurementSystem();
  return useMemo(() => {
    if (!session) return session;
    return isImperial
      ? convertSingleSession(session, MeasurementSystem.Imperial, previousWeights)
      : roundSingleSession(session);
  }, [isImperial, previousWeights, session]);
}

interface SavedSet {
  weight?: number | null;
  repType?: RepType | null;
  repsDone?: number | null;
}

function convertDistance(distance: number, repType: RepType | null | undefined) {
  if (repType === RepType.Kilometer) return convertUnits(distance, {from: 'km', to: 'mi', precision: 1});
  if (repType === RepType.Meter) return convertUnits(distance, {from: 'm', to: 'ft', precision: 1});
  return distance;
}

/**
 * A saved set as an imperial client reads it. The figures are too round to be saved again: where the client left them
 * as they were, send the stored ones, or 60 kg become 59.99.
 */
export const convertTrainingPerformance = <Saved extends SavedSet>(saved: Saved): Saved => ({
  ...saved,
  weight: saved.weight && roundWeight(convertUnits(saved.weight, {from: 'kg', to: 'lb'})),
  repsDone: saved.repsDone && convertDistance(saved.repsDone, saved.repType),
});

/** Saved sets in the client's system. */
export function useConvertedTrainingPerformance<Saved extends SavedSet>(records: Saved[] | null | undefined) {
  const {isImperial} = useMeasurementSystem();
  return useMemo(() => (isImperial ? records?.map(convertTrainingPerformance) : records), [isImperial, records]);
}
