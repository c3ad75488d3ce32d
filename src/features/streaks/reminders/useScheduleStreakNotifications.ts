import {useQuery} from '@apollo/client/react';
import {useEffect} from 'react';

import {UsePushNotificationSettings_SettingsDocument} from '@/api/operations/account/PushNotificationSettings.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useUser} from '@/core/login/UserContext';
import {useMobileTranslation} from '@/i18n';
import {notifications} from '@/platform/notifications';

import {useStreakGoals} from '../useStreakGoals';
import {syncStreakReminders} from './streakReminders';

/** Counts which wording brings clients back. The tap itself only opens the app. */
function useScheduleStreakNotificationsTracking() {
  const {trackEvent} = useAnalyticsTracker();
  useEffect(
    () =>
      notifications.onTapped('streakReminders', ({streak, trackingAction}) => {
        if (!streak || typeof trackingAction !== 'string') return;
        trackEvent({feature: 'Streak', action: trackingAction, pageOrScreen: 'Root'});
      }),
    [trackEvent],
  );
}

/** The client's own choice, which the server's messages heed too: on unless it was switched off. Undefined until it is known. */
function useIsReminded() {
  const {isImpersonated} = useUser();
  const {data, error} = useQuery(UsePushNotificationSettings_SettingsDocument, {fetchPolicy: 'cache-first'});
  if (!data && !error) return undefined;
  return !isImpersonated && data?.me?.profile?.settings?.pushNotificationSettings?.goalStreaks !== false;
}

/** Keeps the phone's reminders in step with the client's streaks. */
export function useScheduleStreakNotifications() {
  const {t} = useMobileTranslation();
  const isEnabled = useIsReminded();
  const {goals} = useStreakGoals('cache-first');
  useEffect(() => {
    if (goals && isEnabled !== undefined) void syncStreakReminders({goals, isEnabled, t: t as (key: string) => string});
    // oxlint-disable-next-line react/exhaustive-deps -- reminders keep the language in which they were scheduled
  }, [goals, isEnabled]);
  useScheduleStreakNotificationsTracking();
}
