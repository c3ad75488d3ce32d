import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {ActionSheet} from '@/ui';

import {useDeleteTrackingGoalConfirmationDialog} from './useDeleteTrackingGoalConfirmationDialog';

interface DeletableGoal {
  goal: {id: string; createdByClient: boolean | null} | undefined;
  /** The screen is about the goal. */
  closesScreen?: boolean;
  analytics: {pageOrScreen: string | undefined; activityType: string | undefined};
}

/** The item of a menu that deletes the goal, after a question. Only for the client's own: the coach's stay. */
export function useDeleteGoalItem({goal, closesScreen, analytics}: DeletableGoal) {
  const {t} = useMobileTranslation({keyPrefix: 'goals'});
  const {trackEvent} = useAnalyticsTracker();
  const track = (action: string) => trackEvent({...analytics, feature: 'Goals', action});
  const {showDeleteConfirmationDialog} = useDeleteTrackingGoalConfirmationDialog({
    activeGoalId: goal?.id,
    closesScreen,
    onSuccess: () => track('GoalDeleted'),
  });
  const ask = () => {
    track('GoalDeleteModalOpened');
    showDeleteConfirmationDialog();
  };
  return goal?.createdByClient && <ActionSheet.Item label={t('delete_goal')} destructive onPress={ask} />;
}
