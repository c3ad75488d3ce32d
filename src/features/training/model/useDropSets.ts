/*
 * Binds the drop set calculations to the behaviour set in the profile, so that callers pass only a
 * set.
 */
import {useCallback, useMemo} from 'react';

import {useProfileSettings} from '@/core/profile/useProfile';

import {getDropSetAmount, getDropSetRounds} from './slides';

/** The coach chooses whether drops follow every set or only the last one. */
const useDropsetBehaviour = () => useProfileSettings().profileSettings.defaultDropsetBehaviour;

export function useGetTrainingSetDropRounds() {
  const behaviour = useDropsetBehaviour();
  // The object must stay the same between renders: `useTrainingPerformanceItems` rebuilds its
  // slots whenever `getDropSetRounds` changes.
  return useMemo(
    () => ({getDropSetRounds: (set: Parameters<typeof getDropSetRounds>[0]) => getDropSetRounds(set, behaviour)}),
    [behaviour],
  );
}

export function useCalculateDropSetSetAmount() {
  const behaviour = useDropsetBehaviour();
  return useCallback((set: Parameters<typeof getDropSetAmount>[0]) => getDropSetAmount(set, behaviour), [behaviour]);
}
