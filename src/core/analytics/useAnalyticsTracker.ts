import {useEffect, useMemo} from 'react';
import {AppState} from 'react-native';

import {AppEnv} from '@/core/env';
import {useUser} from '@/core/login/UserContext';
import {analytics} from '@/platform/analytics';

interface UserAction {
  /** The product area, in PascalCase. */
  feature: string;
  /** What happened, in PascalCase, such as "View". */
  action: string;
  /** The current route. See `useNavigationScreen`. */
  pageOrScreen?: string;
  screen?: undefined;
  customEventProperties?: Record<string, unknown>;
  [property: string]: unknown;
}

interface ScreenView {
  feature: 'Screen';
  action: 'View';
  /** The route that was opened. */
  screen: string;
}

export type AnalyticsEvent = UserAction | ScreenView;

const MAX_NAME_LENGTH = 40;

function send({action, ...parameters}: AnalyticsEvent) {
  if (!AppEnv.isRelease) return;
  const name = `${parameters.feature}_${action}`;
  if (name.length > MAX_NAME_LENGTH) {
    console.error(`Event name too long: ${name}, event name should be max ${MAX_NAME_LENGTH} characters long`);
  }
  analytics.logEvent(name.slice(0, MAX_NAME_LENGTH), parameters).catch((error: unknown) => console.warn(error));
}

/** Events are only sent for signed-in users, while the app is in the foreground. */
export function useAnalyticsTracker() {
  const {isAuthenticated} = useUser();
  return useMemo(
    () => ({
      trackEvent: (event: AnalyticsEvent) => {
        if (isAuthenticated && AppState.currentState === 'active') send(event);
      },
    }),
    [isAuthenticated],
  );
}

export function useOpeningEvent(event: AnalyticsEvent) {
  const {trackEvent} = useAnalyticsTracker();
  useEffect(() => {
    trackEvent(event);
    // oxlint-disable-next-line react/exhaustive-deps -- only on mount
  }, []);
}
