import {useEffect, useMemo, useState} from 'react';
import {AppState} from 'react-native';

import {useConst} from '@/core/react/useConst';
import {getPauseMs} from '@/shared/workouts';

import type {useTrainingSessionMetadata} from '../model/useTrainingSessionMetadata';

const STORE_INTERVAL_MS = 60_000;

interface SessionTimeOptions {
  /** Must be the instance that ends the session, as it ignores updates after that. */
  metadata: Pick<
    ReturnType<typeof useTrainingSessionMetadata>,
    'getSessionMetaData' | 'updateSessionMetadata' | 'closeSessionMetadata'
  >;
  /** Logged workouts have their own times, so nothing is stored. */
  isEditing: boolean;
}

/** Measures the time trained in one visit, without long pauses. */
function createVisitClock(startMs: number) {
  let lastActivityMs = startMs;
  let pausedMs = 0;
  const getCurrentPauseMs = () => getPauseMs(Date.now() - lastActivityMs);
  return {
    getTrainedMs: () => Date.now() - startMs - pausedMs - getCurrentPauseMs(),
    recordActivity: () => {
      pausedMs += getCurrentPauseMs();
      lastActivityMs = Date.now();
    },
  };
}

/**
 * Measures the time trained over all visits of the player. If the system kills the app, the visit counts up to the last
 * time that its duration was stored.
 */
export function useSessionTime({metadata, isEditing}: SessionTimeOptions) {
  const [startTime] = useState(() => new Date());
  const clock = useConst(() => createVisitClock(startTime.getTime()));
  const {getSessionMetaData, updateSessionMetadata, closeSessionMetadata} = metadata;

  useEffect(() => {
    if (isEditing) return;
    const startAt = startTime.toISOString();
    const {beganAt = startAt, currentSessionDurationMs = 0, pausedSessionDurationMs = 0} = getSessionMetaData();
    updateSessionMetadata({
      beganAt,
      startAt,
      pausedSessionDurationMs: pausedSessionDurationMs + currentSessionDurationMs,
      currentSessionDurationMs: 0,
    });
    const storeDuration = () => updateSessionMetadata({currentSessionDurationMs: clock.getTrainedMs()});
    const timer = setInterval(storeDuration, STORE_INTERVAL_MS);
    const subscription = AppState.addEventListener('change', storeDuration);
    return () => {
      clearInterval(timer);
      subscription.remove();
      storeDuration();
    };
  }, [isEditing, startTime, clock, getSessionMetaData, updateSessionMetadata]);

  return useMemo(() => {
    // Don't cache this: the earlier visits are added up only after the first render.
    const getSessionDurationMs = () => (getSessionMetaData().pausedSessionDurationMs ?? 0) + clock.getTrainedMs();
    return {
      startTime,
      getSessionDurationMs,
      getBeganAt: () => getSessionMetaData().beganAt,
      /** When the last set was completed, if that was long ago: the client stopped training then. */
      getEndedAt: () => {
        const {tickedAt} = getSessionMetaData();
        return tickedAt && getPauseMs(Date.now() - new Date(tickedAt).getTime()) > 0 ? tickedAt : undefined;
      },
      recordActivity: () => {
        clock.recordActivity();
        updateSessionMetadata({tickedAt: new Date().toISOString()});
      },
      /** Ends the visit. Later updates are ignored. */
      savePausedSessionDuration: (pausedMs?: number) => {
        if (isEditing) return;
        closeSessionMetadata({
          pausedSessionDurationMs: pausedMs || getSessionDurationMs(),
          currentSessionDurationMs: 0,
        });
      },
    };
  }, [startTime, clock, isEditing, getSessionMetaData, updateSessionMetadata, closeSessionMetadata]);
}
