import {useQuery} from '@apollo/client/react';

import {ActiveCoachReferralProgramsDocument} from '@/api/operations/account/BenefitsAndReferrals.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {isNotNullish} from '@/i18n';

/** The coach's referral programmes; none while the coach doesn't have the feature. */
export function useReferrals() {
  const {coachReferral} = useCoachFeatures();
  const {data} = useQuery(ActiveCoachReferralProgramsDocument, {fetchPolicy: 'cache-first', skip: !coachReferral});
  return {referralPrograms: coachReferral ? data?.me?.profile?.referralPrograms?.filter(isNotNullish) : undefined};
}
