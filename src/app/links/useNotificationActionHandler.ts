import {useEffect} from 'react';

import {notifications} from '@/platform/notifications';

import {useHandleDeepLink} from './useHandleDeepLink';

/** Opens what a tapped notification is about, also the one that started the app. */
export function useNotificationActionHandler() {
  const {handleDeepLink} = useHandleDeepLink();
  useEffect(() => notifications.onTapped('links', data => void handleDeepLink(data, 'notification')), [handleDeepLink]);
}
