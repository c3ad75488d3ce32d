import {useCallback} from 'react';

import {defaultBaseUrlEu, defaultBaseUrlUs} from '@/core/env';
import {REGION_VALUE_EU, type Region} from '@/core/region';

import {readMagicLink} from './magicLink';
import {useLoginWithToken} from './useLoginWithToken';

async function exchange(accessToken: string, region: Region) {
  const baseUrl = region === REGION_VALUE_EU ? defaultBaseUrlEu : defaultBaseUrlUs;
  let jwtToken: string | undefined;
  try {
    const response = await fetch(`${baseUrl}/access-token?token=${encodeURIComponent(accessToken)}`);
    if (response.status !== 200) throw new Error(`Status ${response.status}`);
    ({jwtToken} = (await response.json()) as {jwtToken?: string});
  } catch (cause) {
    throw new Error('No JWT token retrieved from access-token endpoint', {cause});
  }
  if (!jwtToken) throw new Error('Empty JWT token in magic link');
  return jwtToken;
}

/**
 * `loginWithMagicLink` takes the link or its query, and rejects when it can't sign in. A login in force is replaced only on
 * success; ask the user before.
 */
export function useLoginWithMagicLink() {
  const {loginWithToken} = useLoginWithToken();
  const loginWithMagicLink = useCallback(
    async (url: string | null | undefined) => {
      const {accessToken, region} = readMagicLink(url);
      await loginWithToken(await exchange(accessToken, region), region);
    },
    [loginWithToken],
  );
  return {loginWithMagicLink};
}
