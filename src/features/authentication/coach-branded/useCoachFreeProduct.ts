import {skipToken, useQuery} from '@apollo/client/react';

import {LoginScreen_CoachFreeProductDocument} from '@/api/operations/session/SignUp.generated';
import {AppEnv} from '@/core/env';
import {getBuildRegion} from '@/core/region';

/** What somebody without an account may sign up for, in the app of a coach who offers it. */
export function useCoachFreeProduct() {
  const {coachId, isCoachBrandedApp} = AppEnv;
  const {data} = useQuery(
    LoginScreen_CoachFreeProductDocument,
    isCoachBrandedApp && coachId ? {variables: {id: coachId}, context: {region: getBuildRegion()}} : skipToken,
  );
  return data?.coach?.coachFreeProduct ?? undefined;
}
