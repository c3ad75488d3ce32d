/*
 * Loads the coach's benefits, cache first, and skips the query without the feature. The flag is
 * checked again on the result, so data left in the query isn't returned.
 */
import {useQuery} from '@apollo/client/react';

import {ActiveCoachBenefitsDocument} from '@/api/operations/account/BenefitsAndReferrals.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';

/** `benefits` is undefined if the coach doesn't have the feature. */
export function useBenefits() {
  const {coachBenefits} = useCoachFeatures();
  const query = useQuery(ActiveCoachBenefitsDocument, {fetchPolicy: 'cache-first', skip: !coachBenefits});
  return {...query, benefits: coachBenefits ? query.data?.me?.profile?.benefits : undefined};
}
