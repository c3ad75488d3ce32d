import {useStore} from 'jotai';
import {useCallback, useEffect, useState} from 'react';

import {useProfileSettings} from '@/core/profile/useProfile';
import {preparedSounds} from '@/shared/playback';
import {useTimer} from '@/shared/timers';

import {getRestTimeAfterRound} from '../model/setValues';
import type {TrainingSlide} from '../model/slides';
import {
  type RestTimer,
  useOptionalTrainingSessionContext,
  useTrainingSessionContext,
} from '../model/TrainingSessionContext';

/** Starts a rest, or ends it if called with null or if all sets are completed. Does nothing outside a session. */
export function useRestTimer() {
  const store = useStore();
  const {restTimerAtom, isComplete} = useOptionalTrainingSessionContext() ?? {};
  return useCallback(
    (rest?: Omit<RestTimer, 'index' | 'endsAt'> | null) => {
      if (!restTimerAtom) return;
      if (!rest || isComplete?.()) return store.set(restTimerAtom, null);
      const endsAt = Date.now() + rest.durationInSeconds * 1000;
      store.set(restTimerAtom, running => ({...rest, endsAt, index: (running?.index ?? 0) + 1}));
    },
    [store, restTimerAtom, isComplete],
  );
}

/** Starts the rest after a round. If none is planned, it ends the current one. */
export function useRestAfterRound() {
  const setRest = useRestTimer();
  return useCallback(
    (slide: TrainingSlide, roundIndex: number) => {
      const restTime = getRestTimeAfterRound(slide, roundIndex);
      setRest(restTime ? {durationInSeconds: restTime / 1000} : null);
    },
    [setRest],
  );
}

/** Lets a countdown with sound end the rest first. */
const SILENT_END_DELAY_MS = 300;

interface RestCountdownOptions {
  /** Never play the bell, whatever the client's settings. */
  isSilent?: boolean;
}

/**
 * Use `rest.endsAt` as the component's key. Several components can show the same rest: they are in sync, and it ends
 * only once.
 */
export function useRestCountdown(rest: RestTimer, {isSilent = false}: RestCountdownOptions = {}) {
  const store = useStore();
  const {restTimerAtom} = useTrainingSessionContext();
  const {trainingTrackerSettings} = useProfileSettings().profileSettings;
  // A slide that mounts during the rest starts at the current time.
  const [initialElapsedTimeMs] = useState(() =>
    Math.max(0, rest.durationInSeconds * 1000 - (rest.endsAt - Date.now())),
  );
  const end = () => {
    if (store.get(restTimerAtom) !== rest) return;
    if (trainingTrackerSettings?.restTimerEndSound && !isSilent) preparedSounds.bellDing.play();
    store.set(restTimerAtom, null);
  };
  const timer = useTimer({
    durationInSeconds: rest.durationInSeconds,
    initialElapsedTimeMs,
    onComplete: () => {
      if (isSilent) setTimeout(end, SILENT_END_DELAY_MS);
      else end();
    },
  });
  const {start} = timer;
  useEffect(start, [start]);
  return timer;
}
