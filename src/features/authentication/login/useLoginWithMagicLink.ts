import {useCallback} from 'react';

import {getDefaultBaseUrl, type Region} from '@/core/region';
import {withTimeLimit} from '@/core/withTimeLimit';

import {readMagicLink} from './magicLink';
import {useLoginWithToken} from './useLoginWithToken';

const TIME_LIMIT_MS = 30_000;

async function exchange(accessToken: string, region: Region) {
  const url = `${getDefaultBaseUrl(region)}/access-token?token=${encodeURIComponent(accessToken)}`;
  let jwtToken: string | undefined;
  try {
    const response = await withTimeLimit(TIME_LIMIT_MS, signal => fetch(url, {signal}));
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
