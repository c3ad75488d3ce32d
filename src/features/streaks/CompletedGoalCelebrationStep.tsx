/*
 * Congratulates the client by first name under the coach's avatar and shows the reached goal in a
 * card. The goal is passed in, while name and avatar come from the profile.
 */
import {useProfile} from '@/core/profile/useProfile';
import {TrackingGoalItem} from '@/features/activities/goals/TrackingGoalItem';
import {useMobileTranslation} from '@/i18n';
import {Avatar, Card, Text, YStack} from '@/ui';

import type {StreakGoal} from './useStreakGoals';

/**
 * Stands in as the item's press handler. The item is for display: its card lets no touches
 * through.
 */
const doNothing = () => undefined;

/** A goal that the client has reached today, or this week. */
export function CompletedGoalCelebrationStep({goal}: {goal: StreakGoal}) {
  const {t} = useMobileTranslation({keyPrefix: 'goals'});
  const {coachAvatarPath, firstName} = useProfile();
  return (
    <YStack ai="center" gap="$16">
      <Avatar size="lg" src={coachAvatarPath} bg="$surfaceTertiary" />
      <YStack ai="center" gap="$4">
        <Text variant="title2" textAlign="center" accessibilityRole="header">
          {t('congrats', {firstName})}
        </Text>
        <Text textAlign="center">{t('you_have_achieved_goal')}</Text>
      </YStack>
      <Card p={0} width="100%" pointerEvents="none">
        <TrackingGoalItem goal={goal} onPress={doNothing} isFirstGoal isLastGoal />
      </Card>
    </YStack>
  );
}
