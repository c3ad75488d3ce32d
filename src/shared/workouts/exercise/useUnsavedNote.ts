import {useMemo} from 'react';

import {useProfile} from '@/core/profile/useProfile';
import {keyValueStore} from '@/platform/keyValueStore';

/**
 * What the client has typed on an exercise and the server hasn't taken yet. It outlives the field and the app: a field that
 * opens again goes on with it. Two clients may share a phone, but not their notes.
 */
export function useUnsavedNote(exerciseId: string) {
  const {profileId} = useProfile();
  return useMemo(() => {
    const key = `unsavedExerciseNote-${profileId}-${exerciseId}`;
    return {
      get: () => keyValueStore.get(key),
      set: (text: string) => keyValueStore.set(key, text),
      remove: () => keyValueStore.remove(key),
    };
  }, [profileId, exerciseId]);
}
