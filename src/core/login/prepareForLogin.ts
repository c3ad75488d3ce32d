import {currentLogin} from '@/core/graphql/currentLogin';
import {HEALTH_INTEGRATION_KEYS} from '@/core/healthIntegration';
import {type Region, setRegion} from '@/core/region';
import {
  ACCOUNT_ID_KEY,
  HAS_REQUESTED_PUSH_PERMISSIONS_STORAGE_KEY,
  IMPERSONATOR_ACCOUNT_ID_KEY,
  LAST_ACCOUNT_ID_KEY,
  LOGIN_ENDED_KEY,
  PUSH_TOKEN_STORAGE_KEY,
} from '@/core/storageKeys';
import {crashReports} from '@/platform/crashReports';
import {keyValueStore} from '@/platform/keyValueStore';

import {resetAppConfig} from './resetAppConfig';

/** Whose login it is, and where the account lives. */
export interface NewLogin {
  accountId: string;
  region: Region;
}

/** Gives whether anybody has signed in since: what was under way before that has come too late. */
export function watchForNewLogin() {
  const before = currentLogin.graphQLClient;
  return () => ![null, before].includes(currentLogin.graphQLClient);
}

/**
 * Prepares the phone for a login that has succeeded, whichever way it came: the one place that knows who was here before.
 * Another person finds nothing of theirs. Who signs in again, or changes to their other coach, loses nothing; and what anybody
 * has begun waits for them in their `userRecord`s. A login that fails never gets here, and so costs nobody anything.
 */
export function prepareForLogin({accountId, region}: NewLogin) {
  const lastAccountId = keyValueStore.get(LAST_ACCOUNT_ID_KEY) ?? keyValueStore.get(ACCOUNT_ID_KEY);
  if (accountId !== lastAccountId) {
    void resetAppConfig();
    keyValueStore.remove(...HEALTH_INTEGRATION_KEYS);
  }
  // These belong to the previous login, not to the account.
  keyValueStore.remove(PUSH_TOKEN_STORAGE_KEY, IMPERSONATOR_ACCOUNT_ID_KEY, LOGIN_ENDED_KEY);
  keyValueStore.set(HAS_REQUESTED_PUSH_PERMISSIONS_STORAGE_KEY, 'false');
  keyValueStore.set(ACCOUNT_ID_KEY, accountId);
  keyValueStore.set(LAST_ACCOUNT_ID_KEY, accountId);
  setRegion(region);
  crashReports.setUser({id: accountId});
}
