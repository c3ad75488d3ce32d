import {useApolloClient} from '@apollo/client/react';
import {useCallback, useEffect} from 'react';

import {UseResetNotificationsBadgeCount_ResetBadgeCountDocument} from '@/api/operations/session/PushNotifications.generated';
import {useUser} from '@/core/login/UserContext';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {notifications} from '@/platform/notifications';

/** Clears all notifications and the server's badge count whenever the user opens or leaves the app. */
export function useResetNotificationsBadgeCount() {
  const {isAuthenticated} = useUser();
  const client = useApolloClient();

  const reset = useCallback(() => {
    // Ignore errors: this runs again the next time.
    notifications.clearVisible().catch(() => undefined);
    if (!isAuthenticated) return;
    client
      .mutate({mutation: UseResetNotificationsBadgeCount_ResetBadgeCountDocument, context: {canRetry: true}})
      .catch(() => undefined);
  }, [client, isAuthenticated]);
  useEffect(reset, [reset]);
  useAppStateEffect({onForeground: reset, onBackground: reset});
}
