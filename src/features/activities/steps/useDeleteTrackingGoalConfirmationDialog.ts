import {useMutation} from '@apollo/client/react';

import {TrackingGoalArchiveMutationDocument} from '@/api/operations/goals/TrackingGoals.generated';
import {useMobileTranslation} from '@/i18n';
import {crashReports} from '@/platform/crashReports';
import {Dialog, Toast} from '@/ui';

interface GoalDeletion {
  activeGoalId: string | undefined;
  /** The names of the queries that show the goal. */
  refetchQueries: string[];
  onSuccess?: () => void;
}

/** `showDeleteConfirmationDialog()` asks, and deletes the goal. */
export function useDeleteTrackingGoalConfirmationDialog({activeGoalId, refetchQueries, onSuccess}: GoalDeletion) {
  const {t} = useMobileTranslation();
  const [archiveGoal] = useMutation(TrackingGoalArchiveMutationDocument, {refetchQueries});

  const deleteGoal = async () => {
    if (!activeGoalId) return;
    try {
      await archiveGoal({variables: {id: activeGoalId}});
      onSuccess?.();
    } catch (error) {
      Toast.show({status: 'error', title: t('feedback.submit_error_desc')});
      crashReports.captureException(error);
    }
  };

  return {
    showDeleteConfirmationDialog: () =>
      Dialog.show({
        variant: 'destructive',
        title: t('goals.delete_goal'),
        description: t('goals.delete_confirmation'),
        submitLabel: t('common.delete'),
        cancelLabel: t('common.cancel'),
        onSubmit: () => void deleteGoal(),
      }),
  };
}
