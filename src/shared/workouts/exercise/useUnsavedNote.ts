import {useMemo} from 'react';
import {z} from 'zod';

import {ownRecord} from '@/core/storage/ownRecord';
import {keyValueStore} from '@/platform/keyValueStore';

const exerciseNote = ownRecord('EXERCISE_NOTE', z.string().nullable(), null, {
  keptFor: {days: 30},
  takeOld: (exerciseId, profileId) => {
    const oldKey = `unsavedExerciseNote-${profileId}-${exerciseId}`;
    const text = keyValueStore.get(oldKey) ?? undefined;
    keyValueStore.remove(oldKey);
    return text;
  },
});

/**
 * What the client has typed on an exercise and the server hasn't taken yet. It outlives the field and the app: a field that
 * opens again goes on with it.
 */
export const useUnsavedNote = (exerciseId: string) => useMemo(() => exerciseNote(exerciseId), [exerciseId]);
