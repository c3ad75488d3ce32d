import {useEffect} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import type {Draft} from '@/shared/form';

import {unconfirmedWorkouts} from './unconfirmedWorkouts';

/** Open players, each with its last saved progress. */
const openPlayers = new Map<string, string>();

/**
 * The stored progress of a new workout. If the user returns to the player during the save, the progress is kept until
 * they leave, so that the next save can add more sets to the same workout. `workoutId` as for `useIsWorkoutBeingSaved`.
 */
export function useProgressDraft(workoutId: string, {read, clear}: Draft) {
  const readText = () => JSON.stringify(read());
  const isSaved = () => openPlayers.get(workoutId) === readText();
  const clearNow = () => {
    clear();
    unconfirmedWorkouts(workoutId).clear();
  };
  const leave = useLatestCallback(() => {
    if (isSaved()) clearNow();
    openPlayers.delete(workoutId);
  });
  useEffect(() => {
    openPlayers.set(workoutId, '');
    return leave;
  }, [workoutId, leave]);

  const progress: Draft = {
    read,
    clear: () => {
      if (openPlayers.has(workoutId)) openPlayers.set(workoutId, readText());
      else clearNow();
    },
  };
  return {progress, isSaved};
}
