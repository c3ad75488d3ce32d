import {useEffect, useRef} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {notifications} from '@/platform/notifications';
import {useRefreshInFront} from '@/shared/navigation';

/** Asks again when the coach comes back to the list or to the app, and when a client writes meanwhile. */
export function useNewsOnReturn(ask: () => void) {
  const refresh = useLatestCallback(ask);
  const hasBeenInFront = useRef(false);
  const returnToList = useLatestCallback(() => {
    // What opens has just been asked for.
    if (hasBeenInFront.current) refresh();
    hasBeenInFront.current = true;
  });
  useRefreshInFront(returnToList);
  useAppStateEffect({onForeground: refresh});
  useEffect(() => notifications.onReceived(refresh), [refresh]);
}
