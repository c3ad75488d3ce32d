import {useEffect, useMemo, useState} from 'react';
import {AppState} from 'react-native';

import type {useTrainingSessionMetadata} from '../model/useTrainingSessionMetadata';

const STAMP_EVERY_MS = 60_000;

interface SessionTimeOptions {
  /** The one that the screen ends the session with: it knows when to keep nothing more. */
  metadata: Pick<
    ReturnType<typeof useTrainingSessionMetadata>,
    'getSessionMetaData' | 'updateSessionMetadata' | 'closeSessionMetadata'
  >;
  /** A logged workout has its own times: the phone keeps nothing. */
  isEditing: boolean;
}

/**
 * How long the client has trained, over all visits of the player. A visit that ends without a word, as when the phone closes
 * the app, is counted on the next one, up to its last stamp.
 */
export function useSessionTime({metadata, isEditing}: SessionTimeOptions) {
  const [startTime] = useState(() => new Date());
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
    const stamp = () => updateSessionMetadata({currentSessionDurationMs: Date.now() - startTime.getTime()});
    const timer = setInterval(stamp, STAMP_EVERY_MS);
    const subscription = AppState.addEventListener('change', stamp);
    return () => {
      clearInterval(timer);
      subscription.remove();
      stamp();
    };
  }, [isEditing, startTime, getSessionMetaData, updateSessionMetadata]);

  return useMemo(() => {
    // Read anew each time: the earlier visits are added up only after the first render.
    const getSessionDurationMs = () =>
      (getSessionMetaData().pausedSessionDurationMs ?? 0) + Date.now() - startTime.getTime();
    return {
      startTime,
      getSessionDurationMs,
      getBeganAt: () => getSessionMetaData().beganAt,
      /** Ends the visit. What is stamped afterwards doesn't count. */
      savePausedSessionDuration: (pausedMs?: number) => {
        if (isEditing) return;
        closeSessionMetadata({
          pausedSessionDurationMs: pausedMs || getSessionDurationMs(),
          currentSessionDurationMs: 0,
        });
      },
    };
  }, [startTime, isEditing, getSessionMetaData, closeSessionMetadata]);
}
