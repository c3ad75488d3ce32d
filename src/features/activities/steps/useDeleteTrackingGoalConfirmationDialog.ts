/*
 * Asks for confirmation, then archives the active goal through a mutation. Submitting the dialog
 * calls `deleteGoal`, which runs `archive` inside `save`; `onSuccess` follows only when `save`
 * resolves to a truthy value.
 */
import {useMutation} from '@apollo/client/react';

import {TrackingGoalArchiveMutationDocument} from '@/api/operations/goals/TrackingGoals.generated';
import {useMobileTranslation} from '@/i18n';
import {useSave} from '@/shared/form';
import {trackingQueries} from '@/shared/tracking';
import {Dialog} from '@/ui';

interface GoalDeletion {
  activeGoalId: string | undefined;
  onSuccess?: () => void;
}

/** `showDeleteConfirmationDialog()` asks, and deletes the goal. */
export function useDeleteTrackingGoalConfirmationDialog({activeGoalId, onSuccess}: GoalDeletion) {
  const {t} = useMobileTranslation();
  const [archiveGoal] = useMutation(TrackingGoalArchiveMutationDocument);
  const {save} = useSave({
    module: 'deleteTrackingGoal',
    failureTitle: t('feedback.submit_error_desc'),
    changes: trackingQueries,
  });

  const archive = async (id: string) => {
    const {data} = await archiveGoal({variables: {id}});
    // A refusal can arrive as a normal response with `success: false`. Throwing turns it into a
    // failure for `save`, while a missing or null `success` passes.
    if (data?.trackingGoalArchive?.success === false) throw new Error('The server has not deleted the goal');
  };
  const deleteGoal = async (id: string) => {
    if (await save(async () => archive(id))) onSuccess?.();
  };

  return {
    showDeleteConfirmationDialog: () =>
      Dialog.show({
        variant: 'destructive',
        title: t('goals.delete_goal'),
        description: t('goals.delete_confirmation'),
        submitLabel: t('common.delete'),
        cancelLabel: t('common.cancel'),
        // Without an active goal, submitting sends nothing.
        onSubmit: () => activeGoalId && void deleteGoal(activeGoalId),
      }),
  };
}
