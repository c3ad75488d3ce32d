import {AppEnv} from '@/core/env';
import {COACH_ID_KEY, TOKEN_STORAGE_KEY} from '@/core/storageKeys';
import {getAppliedUpdateTime} from '@/core/updates';
import {keyValueStore} from '@/platform/keyValueStore';
import {secureStore} from '@/platform/secureStore';
import {timeZone} from '@/platform/timeZone';

import {currentLogin} from './currentLogin';

/** Without the time zone's name: it is written in the phone's language, and a header holds only plain letters. */
const longDate = (date: Date) => date.toString().replace(/ \(.*\)$/, '');

interface Identity {
  asUnauthenticated?: boolean;
  /** Speaks for a login that is not in force yet, and so has no coach. */
  token?: string;
}

/** The headers of every request to the backend, GraphQL or not. */
export async function getDefaultAuthenticationHeaders({asUnauthenticated, token: ownToken}: Identity = {}) {
  const token = asUnauthenticated
    ? null
    : (ownToken ?? currentLogin.token ?? (await secureStore.get(TOKEN_STORAGE_KEY)));
  const updateTime = getAppliedUpdateTime();
  return {
    authorization: token ? `Token ${token}` : '',
    'X-Platform': 'mobile',
    'x-vexia-coach-id': (!ownToken && keyValueStore.get(COACH_ID_KEY)) || '',
    'x-user-mobile-app-slug': AppEnv.slug,
    'x-user-mobile-timezone': timeZone.getName(),
    'x-user-mobile-version': AppEnv.nativeVersion,
    'x-user-mobile-commit-sha': AppEnv.gitCommitSha ?? '',
    'x-user-mobile-applied-ota-created-at': updateTime ? longDate(updateTime) : '',
  };
}
