/*
 * Connects the loaded streaks and the client's push setting to the reminders scheduled on the
 * phone. Whenever either changes, an effect passes both to `syncStreakReminders`, which adds or
 * cancels reminders as needed. A second effect listens for taps on reminders and reports their
 * action to analytics.
 */
import {useQuery} from '@apollo/client/react';
import {useEffect} from 'react';

import {UsePushNotificationSettings_SettingsDocument} from '@/api/operations/account/PushNotificationSettings.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useUser} from '@/core/login/UserContext';
import {useMobileTranslation} from '@/i18n';
import {notifications} from '@/platform/notifications';
import {hasLoadFailed} from '@/shared/widgets';

import {useStreakGoals} from '../useStreakGoals';
import {syncStreakReminders} from './streakReminders';

/** Tracks which wording is tapped more often. */
function useScheduleStreakNotificationsTracking() {
  const {trackEvent} = useAnalyticsTracker();
  useEffect(
    () =>
      notifications.onTapped('streakReminders', ({streak, trackingAction}) => {
        // Tapped notifications without a streak aren't streak reminders and are ignored.
        if (!streak || typeof trackingAction !== 'string') return;
        trackEvent({feature: 'Streak', action: trackingAction, pageOrScreen: 'Root'});
      }),
    [trackEvent],
  );
}

/** The client's setting, off by default. Undefined until loaded. */
function useAreRemindersEnabled() {
  const {isImpersonated} = useUser();
  const query = useQuery(UsePushNotificationSettings_SettingsDocument, {fetchPolicy: 'cache-first'});
  const isOn = query.data?.me?.profile?.settings?.pushNotificationSettings?.goalStreaks;
  // Must stay undefined rather than false while unknown, because false would make the sync cancel
  // all reminders that are already scheduled.
  if (!query.data || hasLoadFailed(query, isOn)) return undefined;
  // An impersonated session counts as disabled, as does a setting that was never saved.
  return !isImpersonated && isOn === true;
}

/** Updates the scheduled reminders when the streaks change. */
export function useScheduleStreakNotifications() {
  const {t} = useMobileTranslation();
  const isEnabled = useAreRemindersEnabled();
  const {goals} = useStreakGoals('cache-first');
  useEffect(() => {
    if (goals && isEnabled !== undefined) void syncStreakReminders({goals, isEnabled, t});
    // oxlint-disable-next-line react/exhaustive-deps -- scheduled reminders keep their language
  }, [goals, isEnabled]);
  useScheduleStreakNotificationsTracking();
}
