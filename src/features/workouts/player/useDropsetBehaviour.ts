import {useQuery} from '@apollo/client/react';

import {CoachQuery_CoachDocument as CoachQuery} from '@/api/operations/workouts/ClassicPlayer.generated';
import {useProfileSettings} from '@/core/profile/useProfile';

/**
 * Whether drops follow each round or only the last one. Falls back to the setting from app start until the current one
 * has loaded.
 */
export function useDropsetBehaviour() {
  const {defaultDropsetBehaviour} = useProfileSettings().profileSettings;
  const {data} = useQuery(CoachQuery);
  return data?.me?.profile?.coach?.settings?.defaultDropsetBehaviour ?? defaultDropsetBehaviour;
}
