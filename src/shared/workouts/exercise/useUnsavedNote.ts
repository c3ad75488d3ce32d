import {useMemo} from 'react';

import {keyValueStore} from '@/platform/keyValueStore';
import {noteRecord} from '@/shared/form';

const exerciseNote = noteRecord('EXERCISE_NOTE', (exerciseId, profileId) => {
  const oldKey = `unsavedExerciseNote-${profileId}-${exerciseId}`;
  const text = keyValueStore.get(oldKey);
  keyValueStore.remove(oldKey);
  return text === null ? undefined : {text, from: []};
});

/**
 * What the client has typed on an exercise and the server hasn't taken yet. It outlives the field and the app: a field that
 * opens again goes on with it.
 */
export const useUnsavedNote = (exerciseId: string) => useMemo(() => exerciseNote(exerciseId), [exerciseId]);
