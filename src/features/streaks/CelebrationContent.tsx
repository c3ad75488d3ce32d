import {useMobileTranslation} from '@/i18n';

import type {Celebration} from './celebrations';
import {CompletedGoalCelebrationStep} from './CompletedGoalCelebrationStep';
import {StreakCelebrationStep} from './StreakCelebrationStep';

/** What the sheet says about one celebration. */
export function CelebrationContent({celebration: {type, goal}}: {celebration: Celebration}) {
  const {t} = useMobileTranslation({keyPrefix: 'goals'});
  if (type === 'goal-completed') return <CompletedGoalCelebrationStep goal={goal} />;
  if (!goal.streak) return null;
  return (
    <StreakCelebrationStep
      streakLength={goal.streak.length ?? 0}
      logs={goal.streak.logs}
      text={t('streaks.keep_achieving_goal', {goalType: goal.type && t(goal.type)})}
    />
  );
}
