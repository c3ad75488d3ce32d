import {useApolloClient} from '@apollo/client/react';
import {useCallback, useEffect} from 'react';

import {UseResetNotificationsBadgeCount_ResetBadgeCountDocument} from '@/api/operations/session/PushNotifications.generated';
import {useUser} from '@/core/login/UserContext';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {notifications} from '@/platform/notifications';

// A badge that can't be cleared is cleared the next time.
const clearBadge = () => void notifications.setBadgeCount(0).catch(() => undefined);

clearBadge();

/** Whoever looks at the app has seen its notifications: the icon's badge and the server's count go back to 0. */
export function useResetNotificationsBadgeCount() {
  const {isAuthenticated} = useUser();
  const client = useApolloClient();

  const resetServerCount = useCallback(() => {
    if (!isAuthenticated) return;
    client
      .mutate({mutation: UseResetNotificationsBadgeCount_ResetBadgeCountDocument, context: {isRepeatable: true}})
      .catch(() => undefined);
  }, [client, isAuthenticated]);

  useEffect(resetServerCount, [resetServerCount]);

  const onForeground = useCallback(() => {
    clearBadge();
    resetServerCount();
  }, [resetServerCount]);
  useAppStateEffect({onForeground});
}
