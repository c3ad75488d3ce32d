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
    // Treated like a network error: the link may still work later.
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

/**
 * Hash of the last link that logged in, with its account. Kept on logout, because users open the app from the same
 * email again.
 */
const LAST_LINK_KEY = 'LAST_MAGIC_LINK';

/** 32 bits are too short to recover the access token. */
function hash(text: string) {
  let value = 5381;
  for (const character of text) value = Math.imul(value, 33) ^ character.charCodeAt(0);
  return String(value);
}

const hashLink = (accessToken: string, accountId: string) => hash(`${accountId} ${accessToken}`);

/** Whether the link is being used right now or has logged in the current user. Access tokens work only once. */
export function isMagicLinkDone(url: string) {
  const {accessToken} = readMagicLink(url);
  const lastLink = keyValueStore.get(LAST_LINK_KEY);
  const signedIn = [keyValueStore.get(ACCOUNT_ID_KEY), pendingLogin.coachChoice?.newLogin.accountId];
  return pending.has(accessToken) || signedIn.some(id => id && hashLink(accessToken, id) === lastLink);
}

/**
 * `loginWithMagicLink` accepts the link or its query string, and rejects if the login fails. Success replaces the
 * current login, so ask the user first.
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
