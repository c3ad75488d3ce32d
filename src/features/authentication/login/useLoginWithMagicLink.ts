import {useCallback} from 'react';

import {getDefaultBaseUrl, type Region} from '@/core/region';
import {ACCOUNT_ID_KEY} from '@/core/storageKeys';
import {withTimeLimit} from '@/core/withTimeLimit';
import {keyValueStore} from '@/platform/keyValueStore';

import {loginUnderWay} from './loginUnderWay';
import {readMagicLink} from './magicLink';
import {useLoginWithToken} from './useLoginWithToken';

const TIME_LIMIT_MS = 30_000;

async function exchange(accessToken: string, region: Region) {
  const url = `${getDefaultBaseUrl(region)}/access-token?token=${encodeURIComponent(accessToken)}`;
  let jwtToken: string | undefined;
  try {
    const response = await withTimeLimit(TIME_LIMIT_MS, signal => fetch(url, {signal}));
    // As good as no network: the link itself may well work later.
    if (response.status >= 500) throw new TypeError(`Status ${response.status}`);
    if (response.status !== 200) throw new Error(`Status ${response.status}`);
    ({jwtToken} = (await response.json()) as {jwtToken?: string});
  } catch (cause) {
    throw new Error('No JWT token retrieved from access-token endpoint', {cause});
  }
  if (!jwtToken) throw new Error('Empty JWT token in magic link');
  return jwtToken;
}

/** Whose account each link of this run has opened; nobody's yet while it is on its way. */
const opened = new Map<string, string | null>();

/** Whether a link is signing in already, or has: pressed twice, it has nothing left to do or to say. */
export function isMagicLinkDone(url: string) {
  const accountId = opened.get(readMagicLink(url).accessToken);
  if (accountId === undefined) return false;
  const signedIn = [keyValueStore.get(ACCOUNT_ID_KEY), loginUnderWay.coachChoice?.newLogin.accountId];
  return accountId === null || signedIn.includes(accountId);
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
      opened.set(accessToken, null);
      try {
        opened.set(accessToken, await loginWithToken(await exchange(accessToken, region), region));
      } catch (error) {
        opened.delete(accessToken);
        throw error;
      }
    },
    [loginWithToken],
  );
  return {loginWithMagicLink};
}
