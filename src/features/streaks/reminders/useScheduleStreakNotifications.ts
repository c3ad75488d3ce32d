import {useEffect} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {notifications} from '@/platform/notifications';

import {useStreakGoals} from '../useStreakGoals';
import {syncStreakReminders} from './streakReminders';
import {useIsStreaksNotificationsEnabled} from './useIsStreaksNotificationsEnabled';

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

/** Keeps the phone's reminders in step with the client's streaks. */
export function useScheduleStreakNotifications() {
  const {t} = useMobileTranslation();
  const {isStreaksNotificationsEnabled: isEnabled} = useIsStreaksNotificationsEnabled();
  const {goals} = useStreakGoals('cache-first');
  useEffect(() => {
    if (goals) void syncStreakReminders({goals, isEnabled, t: t as (key: string) => string});
    // oxlint-disable-next-line react/exhaustive-deps -- reminders keep the language in which they were scheduled
  }, [goals, isEnabled]);
  useScheduleStreakNotificationsTracking();
}
