/*
 * Picks what to show for a celebration: a goal that was completed, or a streak with its length,
 * logs and an encouraging text. The goal step takes the client's name and the coach's avatar from
 * the profile, while the streak step gets its data through props.
 */
import {useProfile} from '@/core/profile/useProfile';
import {TrackingGoalItem} from '@/features/activities/goals/TrackingGoalItem';
import {useMobileTranslation} from '@/i18n';
import {Avatar, Card, Text, YStack} from '@/ui';

import type {Celebration} from './celebrations';
import {StreakCelebrationStep} from './StreakCelebrationStep';
import type {StreakGoal} from './useStreakGoals';

export function CelebrationContent({celebration: {type, goal}}: {celebration: Celebration}) {
  const {t} = useMobileTranslation({keyPrefix: 'goals'});
  if (type === 'goal-completed') return <CompletedGoalCelebrationStep goal={goal} />;
  // The streak is nullable, so a streak celebration without one renders nothing.
  if (!goal.streak) return null;
  return (
    <StreakCelebrationStep
      streakLength={goal.streak.length ?? 0}
      logs={goal.streak.logs}
      text={t('streaks.keep_achieving_goal', {goalType: goal.type && t(goal.type)})}
    />
  );
}

/**
 * The goal item gets a handler, but the card around it has `pointerEvents` set to none, so touches
 * don't reach it.
 */
const doNothing = () => undefined;

function CompletedGoalCelebrationStep({goal}: {goal: StreakGoal}) {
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
