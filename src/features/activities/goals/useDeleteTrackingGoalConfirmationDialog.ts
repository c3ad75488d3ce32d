/*
 * Asks for confirmation, then archives a tracking goal on the server. `useDelete` runs the flow
 * with the callbacks given here, and the caller only gets a function that starts it.
 */
import {useApolloClient} from '@apollo/client/react';

import {
  SelectedGoalsDocument,
  TrackingGoalArchiveMutationDocument,
} from '@/api/operations/goals/TrackingGoals.generated';
import {lacksId, queryUncached} from '@/core/graphql/queryUncached';
import {useMobileTranslation} from '@/i18n';
import {useDelete} from '@/shared/form';
import {trackingQueries} from '@/shared/tracking';

interface GoalDeletion {
  activeGoalId: string | undefined;
  /** Set on the screen of this goal, which closes after the deletion. */
  closesScreen?: boolean;
  onSuccess?: () => void;
}

export function useDeleteTrackingGoalConfirmationDialog({activeGoalId, closesScreen, onSuccess}: GoalDeletion) {
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  const {remove} = useDelete({
    module: 'deleteTrackingGoal',
    confirmation: {title: t('goals.delete_goal'), description: t('goals.delete_confirmation')},
    send: ({id}) => client.mutate({mutation: TrackingGoalArchiveMutationDocument, variables: {id}}),
    // Looks for the id in a fresh list of goals, because a cached list could still contain a goal
    // that the server has already archived.
    isDeleted: async ({id}) => {
      const data = await queryUncached(client, SelectedGoalsDocument, {});
      return lacksId(data?.me?.profile?.trackingGoalsCoach, id);
    },
    onDeleted: onSuccess,
    failureTitle: t('feedback.submit_error_desc'),
    changes: trackingQueries,
    screenItemId: closesScreen ? activeGoalId : undefined,
  });
  // Does nothing while there is no goal. The id given here is the one that `send` and `isDeleted`
  // receive.
  return {showDeleteConfirmationDialog: () => activeGoalId && remove({id: activeGoalId})};
}
