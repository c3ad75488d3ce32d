import {useStore} from 'jotai';
import {useCallback, useEffect, useState} from 'react';

import {useProfileSettings} from '@/core/profile/useProfile';
import {preparedSounds} from '@/shared/playback';
import {useTimer} from '@/shared/timers';

import {getRestTimeAfterRound} from '../model/setValues';
import type {TrainingExercise} from '../model/slides';
import {
  type RestTimer,
  useOptionalTrainingSessionContext,
  useTrainingSessionContext,
} from '../model/TrainingSessionContext';

/** Starts a rest, or ends the running one with null or once every set is done. Does nothing outside a session. */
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

/** Starts the rest that follows a round of an exercise, and ends a running one where none follows. */
export function useRestAfterRound() {
  const setRest = useRestTimer();
  return useCallback(
    (trainingExercise: TrainingExercise, roundIndex: number) => {
      const restTime = getRestTimeAfterRound(trainingExercise, roundIndex);
      setRest(restTime ? {durationInSeconds: restTime / 1000} : null);
    },
    [setRest],
  );
}

/** So that whoever draws the same rest and rings comes first. */
const SILENT_END_AFTER_MS = 300;

interface RestCountdownOptions {
  /** Rings no bell itself, whatever the client's settings. */
  isSilent?: boolean;
}

/**
 * Counts a rest down for the component that draws it; key that by the rest's end. Any number may draw the same rest: all
 * show the same time, and it ends once.
 */
export function useRestCountdown(rest: RestTimer, {isSilent = false}: RestCountdownOptions = {}) {
  const store = useStore();
  const {restTimerAtom} = useTrainingSessionContext();
  const {trainingTrackerSettings} = useProfileSettings().profileSettings;
  // A slide that comes into view later joins in.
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
      if (isSilent) setTimeout(end, SILENT_END_AFTER_MS);
      else end();
    },
  });
  const {start} = timer;
  useEffect(start, [start]);
  return timer;
}
