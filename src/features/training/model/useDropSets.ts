import {useCallback, useMemo} from 'react';

import {useProfileSettings} from '@/core/profile/useProfile';

import {getDropSetAmount, getDropSetRounds} from './slides';

/** Whether drops follow each set or only the last one is the coach's choice. */
const useDropsetBehaviour = () => useProfileSettings().profileSettings.defaultDropsetBehaviour;

/** `getDropSetRounds` gives the slots of a drop set in the order in which they are done. */
export function useGetTrainingSetDropRounds() {
  const behaviour = useDropsetBehaviour();
  return useMemo(
    () => ({getDropSetRounds: (set: Parameters<typeof getDropSetRounds>[0]) => getDropSetRounds(set, behaviour)}),
    [behaviour],
  );
}

/** For how many sets a drop set counts. */
export function useCalculateDropSetSetAmount() {
  const behaviour = useDropsetBehaviour();
  return useCallback((set: Parameters<typeof getDropSetAmount>[0]) => getDropSetAmount(set, behaviour), [behaviour]);
}
