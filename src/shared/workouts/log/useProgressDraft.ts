import {useEffect} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import type {Draft} from '@/shared/form';

import {unconfirmedWorkouts} from './unconfirmedWorkouts';

/** The workout ids of all open players. */
const openPlayers = new Set<string>();

interface Progress extends Draft {
  /** Must store this on the phone, because Android may end the app while the player is open. */
  markAsSaved: () => void;
  /** Whether a new workout was saved and hasn't changed since. */
  isSaved: () => boolean;
}

/**
 * The stored progress of a new workout. If the user returns to the player during the save, the progress is kept until
 * they leave, so that the next save can add more sets to the same workout. `workoutId` as for `useIsWorkoutBeingSaved`.
 */
export function useProgressDraft(workoutId: string, {read, clear, markAsSaved, isSaved}: Progress): Draft {
  const clearNow = () => {
    clear();
    unconfirmedWorkouts(workoutId).clear();
  };
  const leave = useLatestCallback(() => {
    openPlayers.delete(workoutId);
    if (isSaved()) clearNow();
  });
  useEffect(() => {
    openPlayers.add(workoutId);
    return leave;
  }, [workoutId, leave]);

  return {read, clear: () => (openPlayers.has(workoutId) ? markAsSaved() : clearNow())};
}
