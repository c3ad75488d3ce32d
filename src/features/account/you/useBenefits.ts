import {useQuery} from '@apollo/client/react';

import {ActiveCoachBenefitsDocument} from '@/api/operations/account/BenefitsAndReferrals.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';

/** The coach's partner offers; none while the coach doesn't have the feature. */
export function useBenefits() {
  const {coachBenefits} = useCoachFeatures();
  const {data} = useQuery(ActiveCoachBenefitsDocument, {fetchPolicy: 'cache-first', skip: !coachBenefits});
  return {benefits: coachBenefits ? data?.me?.profile?.benefits : undefined};
}
