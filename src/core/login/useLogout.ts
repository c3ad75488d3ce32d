import {useCallback} from 'react';

import {createEvents} from '@/core/events';
import {currentLogin} from '@/core/graphql/currentLogin';
import {getDefaultBaseUrl, getRegion} from '@/core/region';
import {removeRecordsOfLogin} from '@/core/storage/userRecord';
import {withTimeout} from '@/core/withTimeout';
import {crashReports} from '@/platform/crashReports';

import {watchForNewLogin} from './prepareForLogin';
import {resetAppConfig} from './resetAppConfig';
import {useSetUser} from './useSetUser';

/** `logoutFailed`: the server could not be told, so the user is still signed in. */
export const loginEvents = createEvents<{logoutFailed: () => void}>();

const TIMEOUT_MS = 10_000;

const notifyServer = () =>
  withTimeout(TIMEOUT_MS, signal => fetch(`${getDefaultBaseUrl(getRegion())}/logout`, {signal}));

interface LogoutOptions {
  /** Then the phone keeps nothing of it, and the login ends also when the server can't be told. */
  isAccountDeleted?: boolean;
}

/** `logout` answers whether it succeeded. After a failure the user is still signed in, and is told so through `loginEvents`. */
export function useLogout() {
  const {setUser} = useSetUser();

  const logout = useCallback(
    async ({isAccountDeleted = false}: LogoutOptions = {}) => {
      const isTooLate = watchForNewLogin();
      try {
        await notifyServer().catch(error => {
          if (!isAccountDeleted) throw error;
        });
        // The login that was to end has made room for another, which nobody has asked to end.
        if (isTooLate()) return true;
        await setUser('UnAuthenticated', null, null);
        removeRecordsOfLogin({isAccountDeleted});
        await resetAppConfig();
        return true;
      } catch (error) {
        crashReports.captureException(error, {tags: {module: 'App.logout'}});
        if (currentLogin.graphQLClient) loginEvents.emit('logoutFailed');
        return false;
      }
    },
    [setUser],
  );

  return {logout};
}
