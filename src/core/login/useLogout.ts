import {useCallback} from 'react';

import {createEvents} from '@/core/events';
import {currentLogin} from '@/core/graphql/currentLogin';
import {getDefaultBaseUrl, getRegion} from '@/core/region';
import {removeRecordsOnLogout} from '@/core/storage/userRecord';
import {withTimeout} from '@/core/withTimeout';
import {crashReports} from '@/platform/crashReports';

import {watchForNewLogin} from './prepareForLogin';
import {resetAppConfig} from './resetAppConfig';
import {useSetUser} from './useSetUser';

/** `logoutFailed`: the server couldn't be reached, so the user is still signed in. */
export const loginEvents = createEvents<{logoutFailed: () => void}>();

const TIMEOUT_MS = 10_000;

const notifyServer = () =>
  withTimeout(TIMEOUT_MS, signal => fetch(`${getDefaultBaseUrl(getRegion())}/logout`, {signal}));

interface LogoutOptions {
  /** Deletes all of the user's data from the device, and logs out even if the server can't be reached. */
  isAccountDeleted?: boolean;
}

/** `logout` resolves with false if it failed. The user is then still signed in and sees an error (see `loginEvents`). */
export function useLogout() {
  const {setUser} = useSetUser();

  const logout = useCallback(
    async ({isAccountDeleted = false}: LogoutOptions = {}) => {
      const hasNewLogin = watchForNewLogin();
      try {
        await notifyServer().catch(error => {
          if (!isAccountDeleted) throw error;
        });
        // Another user has signed in meanwhile. Don't log them out.
        if (hasNewLogin()) return true;
        await setUser('UnAuthenticated', null, null);
        removeRecordsOnLogout({isAccountDeleted});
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
