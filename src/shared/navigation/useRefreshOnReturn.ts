import {useFocusEffect} from '@react-navigation/native';
import {useCallback, useEffect, useRef} from 'react';
import {AppState} from 'react-native';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {notifications} from '@/platform/notifications';

interface Options {
  /** Ignores returns from another screen. */
  onlyFromBackground?: boolean;
  /** Also refreshes when a notification arrives. For data that other people change. */
  withNotifications?: boolean;
  /** Set it to false while the data isn't displayed. Refreshes when it becomes true. */
  isEnabled?: boolean;
}

/**
 * Calls `refresh` when the user returns to the screen or the app, but not when the screen opens: its data was just loaded. Errors are
 * ignored.
 */
export function useRefreshOnReturn(
  refresh: () => unknown,
  {onlyFromBackground = false, withNotifications = false, isEnabled = true}: Options = {},
) {
  const refreshQuietly = useLatestCallback(() => {
    Promise.resolve(refresh()).catch(() => undefined);
  });
  const hasMounted = useRef(false);
  useFocusEffect(
    useCallback(() => {
      if (!isEnabled || onlyFromBackground || !hasMounted.current) return;
      // After the first frame, so that going back isn't delayed.
      let timer: ReturnType<typeof setTimeout>;
      const frame = requestAnimationFrame(() => {
        timer = setTimeout(refreshQuietly);
      });
      return () => {
        cancelAnimationFrame(frame);
        clearTimeout(timer);
      };
    }, [refreshQuietly, isEnabled, onlyFromBackground]),
  );
  useFocusEffect(
    useCallback(() => {
      if (!isEnabled) return;
      const subscription = AppState.addEventListener('change', state => {
        if (state === 'active') refreshQuietly();
      });
      return () => subscription.remove();
    }, [refreshQuietly, isEnabled]),
  );
  useEffect(() => {
    hasMounted.current = true;
  }, []);
  useEffect(() => {
    if (isEnabled && withNotifications) return notifications.onReceived(refreshQuietly);
  }, [refreshQuietly, isEnabled, withNotifications]);
}
