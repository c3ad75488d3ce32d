/*
 * Gives components workouts in the units of the current client, assuming that the stored values
 * are metric. Both hooks read the measurement system from context and memoize their result, so a
 * new object appears only when an input changes.
 */
import {useMemo} from 'react';

import {MeasurementSystem} from '@/api/schemaTypes.generated';
import {useMeasurementSystem} from '@/shared/measurement';

import {toImperialSet} from './doneSets';
import {convertSingleSession, type PlannedSession, type PreviousWeights, roundSingleSession} from './plannedSession';
import type {DoneSet} from './planValues';

interface SessionOptions {
  /** "mass" for the new player and its history. */
  previousWeights?: PreviousWeights;
}

/** A planned session in the client's units. */
export function useConvertedTrainingSession<Session extends PlannedSession | null | undefined>(
  session: Session,
  {previousWeights}: SessionOptions = {},
): Session {
  const {isImperial} = useMeasurementSystem();
  return useMemo(() => {
    if (!session) return session;
    // Rounding needs no `previousWeights`, because it treats masses and percentages alike.
    return isImperial
      ? convertSingleSession(session, MeasurementSystem.Imperial, previousWeights)
      : roundSingleSession(session);
  }, [isImperial, previousWeights, session]);
}

/** Saved sets in the client's units. */
export function useConvertedTrainingPerformance<Saved extends DoneSet>(records: Saved[] | null | undefined) {
  const {isImperial} = useMeasurementSystem();
  // Metric clients get the same array back, without rounding. Callers should pass a stable array,
  // or imperial records are converted again on each render.
  return useMemo(() => (isImperial ? records?.map(record => toImperialSet(record)) : records), [isImperial, records]);
}
