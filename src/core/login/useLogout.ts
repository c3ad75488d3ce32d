import {useCallback} from 'react';

import {defaultBaseUrlEu, defaultBaseUrlUs} from '@/core/env';
import {isAuthenticatedRef} from '@/core/graphql/tokenHolder';
import {getRegion} from '@/core/region';
import {crashReports} from '@/platform/crashReports';

import {loginEvents} from './loginEvents';
import {resetAppConfig} from './resetAppConfig';
import {useSetUser} from './useSetUser';

const TIME_LIMIT_MS = 10_000;

async function tellServer() {
  const request = new AbortController();
  const timer = setTimeout(() => request.abort(), TIME_LIMIT_MS);
  try {
    await fetch(`${getRegion() === 'EU' ? defaultBaseUrlEu : defaultBaseUrlUs}/logout`, {signal: request.signal});
  } finally {
    clearTimeout(timer);
  }
}

/** `logout` answers whether it succeeded. After a failure the user is still signed in, and is told so through `loginEvents`. */
export function useLogout() {
  const {setUser} = useSetUser();

  const logout = useCallback(async () => {
    try {
      await tellServer();
      await setUser('UnAuthenticated', null, null);
      await resetAppConfig();
      return true;
    } catch (error) {
      crashReports.captureException(error, {tags: {module: 'App.logout'}});
      if (isAuthenticatedRef.contents) loginEvents.emit('logoutFailed');
      return false;
    }
  }, [setUser]);

  return {logout};
}
