import {useEffect, useRef} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {notifications} from '@/platform/notifications';

import {useRefreshInFront} from './useRefreshInFront';
import {useRefreshOnReturn} from './useRefreshOnReturn';

interface Options {
  /** Only when the app comes back from the background. */
  onlyOfApp?: boolean;
}

/**
 * For conversations and lists of them: asks again when the user comes back, to the screen or to the app, and when a notification
 * arrives.
 */
export function useNewsOnReturn(ask: () => unknown, {onlyOfApp = false}: Options = {}) {
  const refresh = useLatestCallback(() => void ask());
  const hear = useLatestCallback(onlyOfApp ? undefined : refresh);
  const hasBeenInFront = useRef(false);
  const returnToScreen = useLatestCallback(() => {
    // What opens has just been asked for.
    if (hasBeenInFront.current) hear();
    hasBeenInFront.current = true;
  });
  useRefreshInFront(returnToScreen);
  useRefreshOnReturn(refresh);
  useEffect(() => notifications.onReceived(hear), [hear]);
}
