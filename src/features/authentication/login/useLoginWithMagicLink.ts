import {useCallback} from 'react';

import {getDefaultBaseUrl, type Region} from '@/core/region';
import {ACCOUNT_ID_KEY} from '@/core/storageKeys';
import {withTimeout} from '@/core/withTimeout';
import {keyValueStore} from '@/platform/keyValueStore';

import {readMagicLink} from './magicLink';
import {pendingLogin} from './pendingLogin';
import {useLoginWithToken} from './useLoginWithToken';

const TIMEOUT_MS = 30_000;

async function exchange(accessToken: string, region: Region) {
  const url = `${getDefaultBaseUrl(region)}/access-token?token=${encodeURIComponent(accessToken)}`;
  const {jwtToken} = await withTimeout(TIMEOUT_MS, async signal => {
    const response = await fetch(url, {signal});
    // As good as no network: the link itself may well work later.
    if (response.status >= 500) throw new TypeError(`Status ${response.status}`);
    if (response.status !== 200) throw new Error(`Status ${response.status}`);
    return JSON.parse(await response.text()) as {jwtToken?: string};
  }).catch((cause: unknown) => {
    throw new Error('No JWT token retrieved from access-token endpoint', {cause});
  });
  if (!jwtToken) throw new Error('Empty JWT token in magic link');
  return jwtToken;
}

const pending = new Set<string>();

/** Hash of the last link that signed in and of its account. Outlives a logout: people keep opening the app from the same mail. */
const LAST_LINK_KEY = 'LAST_MAGIC_LINK';

/** At 32 bits, far too short to restore the access token from it. */
function hash(text: string) {
  let value = 5381;
  for (const character of text) value = Math.imul(value, 33) ^ character.charCodeAt(0);
  return String(value);
}

const hashLink = (accessToken: string, accountId: string) => hash(`${accountId} ${accessToken}`);

/** Whether a link is signing in right now, or has signed in the current user: access tokens work only once. */
export function isMagicLinkDone(url: string) {
  const {accessToken} = readMagicLink(url);
  const lastLink = keyValueStore.get(LAST_LINK_KEY);
  const signedIn = [keyValueStore.get(ACCOUNT_ID_KEY), pendingLogin.coachChoice?.newLogin.accountId];
  return pending.has(accessToken) || signedIn.some(id => id && hashLink(accessToken, id) === lastLink);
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
      pending.add(accessToken);
      try {
        const accountId = await loginWithToken(await exchange(accessToken, region), region);
        keyValueStore.set(LAST_LINK_KEY, hashLink(accessToken, accountId));
      } finally {
        pending.delete(accessToken);
      }
    },
    [loginWithToken],
  );
  return {loginWithMagicLink};
}
