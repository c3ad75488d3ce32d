import {useQuery} from '@apollo/client/react';

import {CoachQuery_CoachDocument as CoachQuery} from '@/api/operations/workouts/ClassicPlayer.generated';
import {useProfileSettings} from '@/core/profile/useProfile';

/** Whether drops follow each round or the last one alone: as the coach wants it now, or as it was known at the start of the app. */
export function useDropsetBehaviour() {
  const {defaultDropsetBehaviour} = useProfileSettings().profileSettings;
  const {data} = useQuery(CoachQuery);
  return data?.me?.profile?.coach?.settings?.defaultDropsetBehaviour ?? defaultDropsetBehaviour;
}
