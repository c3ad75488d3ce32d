/*
 * Deletes a logged workout once the user has confirmed, with a mutation that the caller supplies.
 * The hook hands `useDelete` the steps: sending the request, asking the server whether the workout
 * is gone, and cleaning up afterwards. A correction can give the workout a new id, so these steps
 * look up the current one instead of relying on the id the screen was opened with.
 */
import type {Reference} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';

import type {TrainingSessionHistoryScreen_ArchiveClientWorkoutDocument} from '@/api/operations/training/SessionHistory.generated';
import {ClientWorkoutHistoryItem_Document} from '@/api/operations/workouts/WorkoutHistory.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {useDelete} from '@/shared/form';
import {trackingQueries} from '@/shared/tracking';

import {workoutEditDraft} from './workoutEditDraft';
import {getCurrentWorkoutId} from './workoutIds';

interface DeleteWorkoutOptions {
  module: string;
  /** Each player has its own mutation. */
  mutation: typeof TrainingSessionHistoryScreen_ArchiveClientWorkoutDocument;
}

/** `confirmDelete` asks for confirmation, deletes the logged workout and closes its screen. */
export function useDeleteWorkout(clientWorkoutId: string, {module, mutation}: DeleteWorkoutOptions) {
  const {t} = useMobileTranslation({keyPrefix: 'activity_tracker'});
  const {profileId} = useProfile();
  const client = useApolloClient();
  // A function rather than a value, because the id may change between the render and the moment a
  // step runs.
  const getId = () => getCurrentWorkoutId(client, clientWorkoutId);
  const {isDeleting, remove} = useDelete({
    module,
    confirmation: {title: t('delete_activity_confirm_title'), description: t('delete_activity_confirm_body')},
    send: () => client.mutate({mutation, variables: {input: {clientWorkoutId: getId()}}}),
    isDeleted: async () => {
      const data = await queryUncached(client, ClientWorkoutHistoryItem_Document, {
        profileId,
        clientWorkoutId: getId(),
      });
      // Only an explicit null counts as deleted. If the profile or the whole response is missing,
      // the result is undefined and the workout counts as still there.
      return data?.profile?.clientWorkoutHistoryItem === null;
    },
    deletedTitle: t('activity_deleted'),
    onDeleted: () => {
      // Unsaved corrections are stored under the id that the screen was opened with, so this
      // doesn't use the current id.
      workoutEditDraft(clientWorkoutId).clear();
      // The user returns to the history before a refetch could finish.
      client.cache.modify<{clientWorkoutHistory: readonly Reference[]}>({
        fields: {
          clientWorkoutHistory: (workouts, {readField}) =>
            workouts.filter(workout => readField('id', workout as Reference) !== getId()),
        },
      });
    },
    failureTitle: t('activity_delete_error'),
    changes: trackingQueries,
    screenItemId: clientWorkoutId,
  });
  return {isDeleting, confirmDelete: () => remove({id: clientWorkoutId})};
}
