import {AppEnv} from '@/core/env';
import {COACH_ID_KEY, TOKEN_STORAGE_KEY} from '@/core/storageKeys';
import {getAppliedUpdateTime} from '@/core/updates';
import {keyValueStore} from '@/platform/keyValueStore';
import {secureStore} from '@/platform/secureStore';
import {timeZone} from '@/platform/timeZone';

import {currentLogin} from './currentLogin';

/** Omits the localised name of the time zone, because headers must be ASCII. */
const formatHeaderDate = (date: Date) => date.toString().replace(/ \(.*\)$/, '');

interface AuthenticationOptions {
  asUnauthenticated?: boolean;
  /** For a login that isn't complete yet, and so has no coach. */
  token?: string;
}

/** Sent with every request to the backend, not only GraphQL. */
export async function getDefaultAuthenticationHeaders({
  asUnauthenticated,
  token: pendingToken,
}: AuthenticationOptions = {}) {
  const token = asUnauthenticated
    ? null
    : (pendingToken ?? currentLogin.token ?? (await secureStore.get(TOKEN_STORAGE_KEY)));
  const updateTime = getAppliedUpdateTime();
  return {
    authorization: token ? `Token ${token}` : '',
    'X-Platform': 'mobile',
    'x-vexia-coach-id': (!pendingToken && keyValueStore.get(COACH_ID_KEY)) || '',
    'x-user-mobile-app-slug': AppEnv.slug,
    'x-user-mobile-timezone': timeZone.getName(),
    'x-user-mobile-version': AppEnv.nativeVersion,
    'x-user-mobile-commit-sha': AppEnv.gitCommitSha ?? '',
    'x-user-mobile-applied-ota-created-at': updateTime ? formatHeaderDate(updateTime) : '',
  };
}
