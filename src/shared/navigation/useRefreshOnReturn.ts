import {useFocusEffect} from '@react-navigation/native';
import {useCallback, useEffect, useRef} from 'react';
import {AppState} from 'react-native';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {notifications} from '@/platform/notifications';

interface Options {
  /** Not on coming back from another screen, only when the app comes back from the background. */
  onlyOfApp?: boolean;
  /** Also with each notification: for what other people change. */
  withNotifications?: boolean;
  /** False while what it brings isn't on show. It is asked for as soon as it is. */
  isWanted?: boolean;
}

/**
 * Asks again when the user comes back, to the screen or to the app. Not as the screen opens: what opens has just been asked for.
 * What was known stays meanwhile, also after a failure.
 */
export function useRefreshOnReturn(
  refresh: () => unknown,
  {onlyOfApp = false, withNotifications = false, isWanted = true}: Options = {},
) {
  const ask = useLatestCallback(() => {
    Promise.resolve(refresh()).catch(() => undefined);
  });
  const hasOpened = useRef(false);
  useFocusEffect(
    useCallback(() => {
      if (!isWanted || onlyOfApp || !hasOpened.current) return;
      // Once the screen is drawn: who goes back needn't wait for the asking.
      let timer: ReturnType<typeof setTimeout>;
      const frame = requestAnimationFrame(() => {
        timer = setTimeout(ask);
      });
      return () => {
        cancelAnimationFrame(frame);
        clearTimeout(timer);
      };
    }, [ask, isWanted, onlyOfApp]),
  );
  useFocusEffect(
    useCallback(() => {
      if (!isWanted) return;
      const subscription = AppState.addEventListener('change', state => {
        if (state === 'active') ask();
      });
      return () => subscription.remove();
    }, [ask, isWanted]),
  );
  useEffect(() => {
    hasOpened.current = true;
  }, []);
  useEffect(() => {
    if (isWanted && withNotifications) return notifications.onReceived(ask);
  }, [ask, isWanted, withNotifications]);
}
