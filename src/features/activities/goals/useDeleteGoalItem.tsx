/*
 * Builds the action sheet item that deletes a goal. A press tracks that the dialog was opened and
 * asks for confirmation, while the deletion itself is tracked only when the dialog hook reports
 * success.
 */
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {ActionSheet} from '@/ui';

import {useDeleteTrackingGoalConfirmationDialog} from './useDeleteTrackingGoalConfirmationDialog';

interface DeleteGoalItemOptions {
  goal: {id: string; createdByClient: boolean | null} | undefined;
  /** Set on the screen of this goal, which closes after the deletion. */
  closesScreen?: boolean;
  analytics: {pageOrScreen: string | undefined; activityType: string | undefined};
}

/** Clients can only delete goals that they created themselves. */
export function useDeleteGoalItem({goal, closesScreen, analytics}: DeleteGoalItemOptions) {
  const {t} = useMobileTranslation({keyPrefix: 'goals'});
  const {trackEvent} = useAnalyticsTracker();
  const track = (action: string) => trackEvent({...analytics, feature: 'Goals', action});
  const {showDeleteConfirmationDialog} = useDeleteTrackingGoalConfirmationDialog({
    activeGoalId: goal?.id,
    closesScreen,
    onSuccess: () => track('GoalDeleted'),
  });
  const confirmDelete = () => {
    track('GoalDeleteModalOpened');
    showDeleteConfirmationDialog();
  };
  // Without a goal, or if `createdByClient` is false or null, the result is a value that React
  // renders as nothing, so callers can place it in JSX without a check.
  return goal?.createdByClient && <ActionSheet.Item label={t('delete_goal')} destructive onPress={confirmDelete} />;
}
