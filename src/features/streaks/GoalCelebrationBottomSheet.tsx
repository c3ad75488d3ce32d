/*
 * Shows the first of the pending celebrations in a sheet and reports what the client does with it.
 * The list comes from `useStreaksLogic`; pressing the button marks the first entry as celebrated,
 * dismissing the sheet marks them all. Another entry gets its turn when it becomes the first in
 * the list. The content is imported lazily and preloaded as soon as there is something to
 * celebrate.
 */
import {impactAsync, ImpactFeedbackStyle} from 'expo-haptics';
import {useEffect} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {CelebrationSheet, useEncouragement} from '@/shared/celebration';
import {lazyComponent} from '@/shared/navigation';
import {Stack} from '@/ui';

import type {Celebration} from './celebrations';
import {useScheduleStreakNotifications} from './reminders/useScheduleStreakNotifications';
import {useStreaksLogic} from './useStreaksLogic';

const CelebrationContent = lazyComponent(async () => (await import('./CelebrationContent')).CelebrationContent, {
  placeholder: <Stack height={320} />,
});

const HAPTIC_DELAY_MS = 300;

const buttonTexts = [
  'keep_it_going',
  'keep_up_the_good_work',
  'you_re_unstoppable',
  'you_re_crushing_it',
  'you_re_doing_great',
  'keep_pushing_forward',
] as const;

/**
 * The outer keys must match the celebration types and the inner ones the argument of `track`,
 * which looks up the action by both.
 */
const events = {
  'goal-completed': {
    feature: 'Goals',
    opened: 'GoalCelebrated',
    pressed: 'GoalCelebrationCtaPressed',
    dismissed: 'GoalCelebrationDismissed',
  },
  'streak-celebration': {
    feature: 'Streak',
    opened: 'StreakCelebrated',
    pressed: 'StreakCelebrationCtaPressed',
    dismissed: 'StreakCelebrationDismissed',
  },
} as const;

/** Opens automatically and celebrates goals and streaks one at a time. */
export function GoalCelebrationBottomSheet() {
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const {celebrations, isRefetching, markGoalAsCelebrated, markStreakAsCelebrated} = useStreaksLogic();
  useScheduleStreakNotifications();

  // Undefined when the list is empty, in which case the sheet isn't due.
  const [head] = celebrations;
  const headKey = head && getKey(head);
  const buttonText = useEncouragement(headKey, buttonTexts);

  useEffect(() => {
    // Load the content before the sheet opens.
    if (headKey) void CelebrationContent.preload();
  }, [headKey]);

  const track = (event: 'opened' | 'pressed' | 'dismissed') => {
    if (!head) return;
    const {feature, [event]: action} = events[head.type];
    trackEvent({feature, action, pageOrScreen: 'Root', activityType: head.goal.type});
  };

  // Goals are marked by type, not by id, so goals of the same type count as celebrated together.
  const markAsCelebrated = ({type, goal}: Celebration) => {
    if (type === 'goal-completed' && goal.type) markGoalAsCelebrated(goal.type);
    if (type === 'streak-celebration' && goal.streak) markStreakAsCelebrated(goal.streak);
  };

  const handleOpen = () => {
    setTimeout(() => void impactAsync(ImpactFeedbackStyle.Medium), HAPTIC_DELAY_MS);
    track('opened');
  };

  const handlePress = () => {
    if (!head) return;
    markAsCelebrated(head);
    track('pressed');
  };

  // Marks the entries that were never shown too, but tracks one event, for the first.
  const closeAll = () => {
    celebrations.forEach(markAsCelebrated);
    track('dismissed');
  };

  return (
    <CelebrationSheet
      isDue={head !== undefined}
      // The celebrated activity may just have been deleted. Wait for the refetch.
      isBlocked={isRefetching}
      onOpen={handleOpen}
      onDismiss={closeAll}
      buttonText={t(buttonText)}
      onPress={handlePress}
      hasConfetti={head?.type === 'goal-completed'}
    >
      {head && <CelebrationContent key={headKey} celebration={head} />}
    </CelebrationSheet>
  );
}

/**
 * Serves as the React key of the content. A new entry remounts it, so an opened freeze explanation
 * doesn't carry over to the next streak.
 */
const getKey = ({type, id}: Celebration) => `${type} ${id}`;
