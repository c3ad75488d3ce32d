import {useEffect, useMemo, useState} from 'react';
import {AppState} from 'react-native';

import {useConst} from '@/core/react/useConst';
import {getPauseMs} from '@/shared/workouts';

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

/** The time of one visit, save long silences: the phone has lain in a pocket then. */
function createVisitClock(startMs: number) {
  let lastTickMs = startMs;
  let pausedMs = 0;
  const getPresentPauseMs = () => getPauseMs(Date.now() - lastTickMs);
  return {
    getTrainedMs: () => Date.now() - startMs - pausedMs - getPresentPauseMs(),
    noteTick: () => {
      pausedMs += getPresentPauseMs();
      lastTickMs = Date.now();
    },
  };
}

/**
 * How long the client has trained, over all visits of the player. A visit that ends without a word, as when the phone closes
 * the app, is counted on the next one, up to its last stamp.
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
    const stamp = () => updateSessionMetadata({currentSessionDurationMs: clock.getTrainedMs()});
    const timer = setInterval(stamp, STAMP_EVERY_MS);
    const subscription = AppState.addEventListener('change', stamp);
    return () => {
      clearInterval(timer);
      subscription.remove();
      stamp();
    };
  }, [isEditing, startTime, clock, getSessionMetaData, updateSessionMetadata]);

  return useMemo(() => {
    // Read anew each time: the earlier visits are added up only after the first render.
    const getSessionDurationMs = () => (getSessionMetaData().pausedSessionDurationMs ?? 0) + clock.getTrainedMs();
    return {
      startTime,
      getSessionDurationMs,
      getBeganAt: () => getSessionMetaData().beganAt,
      /** The last tick, if it was long ago: the client has trained then, and not now. */
      getEndedAt: () => {
        const {tickedAt} = getSessionMetaData();
        return tickedAt && getPauseMs(Date.now() - new Date(tickedAt).getTime()) > 0 ? tickedAt : undefined;
      },
      noteTick: () => {
        clock.noteTick();
        updateSessionMetadata({tickedAt: new Date().toISOString()});
      },
      /** Ends the visit. What is stamped afterwards doesn't count. */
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
