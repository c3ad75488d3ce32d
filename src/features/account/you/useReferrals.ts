import {useQuery} from '@apollo/client/react';

import {ActiveCoachReferralProgramsDocument} from '@/api/operations/account/BenefitsAndReferrals.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {isNotNullish} from '@/i18n';

/** The coach's referral programmes with the coach's picture; none while the coach doesn't have the feature. */
export function useReferrals() {
  const {coachReferral} = useCoachFeatures();
  const {data} = useQuery(ActiveCoachReferralProgramsDocument, {fetchPolicy: 'cache-first', skip: !coachReferral});
  const me = coachReferral ? data?.me : undefined;
  return {
    referralPrograms: me?.profile?.referralPrograms?.filter(isNotNullish),
    avatarURL: me?.coach?.avatar?.thumbnailPath,
  };
}
