import {useCallback} from 'react';

import {AppEnv} from '@/core/env';
import {REGION_VALUE_EU, VEXIA_REGIONS} from '@/core/region';

import {useLoginWithToken} from './useLoginWithToken';

/** `loginWithSocialMedia` logs in with the token from the provider's page, and rejects on errors. */
export function useLoginWithSocialMedia() {
  const {loginWithToken} = useLoginWithToken();
  const loginWithSocialMedia = useCallback(
    async (jwtToken: string, region?: string | null) => {
      try {
        await loginWithToken(jwtToken, VEXIA_REGIONS.find(one => one === region) ?? REGION_VALUE_EU);
      } catch (error) {
        if (AppEnv.isDevelopment) console.warn(error);
        throw error;
      }
    },
    [loginWithToken],
  );
  return {loginWithSocialMedia};
}
