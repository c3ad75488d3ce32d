import {useApolloClient} from '@apollo/client/react';
import {useCallback, useEffect} from 'react';

import {UseResetNotificationsBadgeCount_ResetBadgeCountDocument} from '@/api/operations/session/PushNotifications.generated';
import {useUser} from '@/core/login/UserContext';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {notifications} from '@/platform/notifications';

/**
 * Whoever looks at the app has seen its notifications: they go, also those that came while it was open, and the server's count of
 * them goes back to 0.
 */
export function useResetNotificationsBadgeCount() {
  const {isAuthenticated} = useUser();
  const client = useApolloClient();

  const reset = useCallback(() => {
    // What can't be cleared is cleared the next time.
    notifications.clearShown().catch(() => undefined);
    if (!isAuthenticated) return;
    client
      .mutate({mutation: UseResetNotificationsBadgeCount_ResetBadgeCountDocument, context: {canRetry: true}})
      .catch(() => undefined);
  }, [client, isAuthenticated]);
  useEffect(reset, [reset]);
  useAppStateEffect({onForeground: reset, onBackground: reset});
}
