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

export interface NewLogin {
  accountId: string;
  region: Region;
}

/** Returns a function that tells whether another login has succeeded in the meantime. */
export function watchForNewLogin() {
  const before = currentLogin.graphQLClient;
  return () => ![null, before].includes(currentLogin.graphQLClient);
}

/**
 * Call this after every successful login. If another user was signed in before, it deletes that user's data from the device,
 * except `userRecord`s: their owner finds those again. Nothing is lost if the same user signs in again or switches to another
 * coach.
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
