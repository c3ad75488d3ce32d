import {useQuery} from '@apollo/client/react';

import {
  ActiveCoachReferralProgramsDocument,
  type ActiveCoachReferralProgramsQuery,
} from '@/api/operations/account/BenefitsAndReferrals.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {isNotNullish} from '@/i18n';

type Profile = NonNullable<NonNullable<ActiveCoachReferralProgramsQuery['me']>['profile']>;
export type ReferralProgram = NonNullable<NonNullable<Profile['referralPrograms']>[number]>;

/** `referralPrograms` is undefined if the coach doesn't have the feature. */
export function useReferrals() {
  const {coachReferral} = useCoachFeatures();
  const query = useQuery(ActiveCoachReferralProgramsDocument, {fetchPolicy: 'cache-first', skip: !coachReferral});
  const {profile, coach} = query.data?.me ?? {};
  return {
    ...query,
    referralPrograms: coachReferral ? profile?.referralPrograms?.filter(isNotNullish) : undefined,
    avatarURL: coach?.avatar?.thumbnailPath,
  };
}

/** For the read status. Uses the id that is the same for all coaches with this programme. */
export const toReadableDocument = ({vexiaReferralProgramId, createdAt}: ReferralProgram) => ({
  id: vexiaReferralProgramId ?? '',
  createdAt,
});
