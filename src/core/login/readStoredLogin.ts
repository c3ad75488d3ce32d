/*
 * Collects the parts of a login from the secure store (token) and the key-value store (ids and
 * role). Each part is checked, and one bad part rejects the whole login, so the caller never gets
 * half of it.
 */
import {COACH_ID_KEY, IMPERSONATOR_ACCOUNT_ID_KEY, TOKEN_ROLE_STORAGE_KEY, TOKEN_STORAGE_KEY} from '@/core/storageKeys';
import {crashReports} from '@/platform/crashReports';
import {keyValueStore} from '@/platform/keyValueStore';
import {secureStore} from '@/platform/secureStore';

import {validateStoredTokenAndRole} from './token';

const UUID = /[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}/i;

function readId(key: string) {
  const id = keyValueStore.get(key);
  // A missing id is fine and returned as it is. Only a malformed one throws.
  if (id && !UUID.test(id)) throw new Error(`The stored ${key} is not a valid id`);
  return id;
}

async function readToken() {
  try {
    return await secureStore.get(TOKEN_STORAGE_KEY);
  } catch (error) {
    // Reports a store that can't be read, unlike a missing token, which is normal when nobody is
    // signed in.
    crashReports.captureException(error, {tags: {module: 'readStoredLogin'}});
    throw error;
  }
}

/** Restores the login when the app starts. Rejects if there is none, or if it has expired. */
export async function readStoredLogin() {
  const storedToken = await readToken();
  const coachId = readId(COACH_ID_KEY);
  const impersonatorAccountId = readId(IMPERSONATOR_ACCOUNT_ID_KEY) || undefined;
  const {token, role} = validateStoredTokenAndRole(storedToken, keyValueStore.get(TOKEN_ROLE_STORAGE_KEY));
  return {token, role, coachId, impersonatorAccountId};
}
