/*
 * Deletes a logged workout in steps: the returned function opens a confirmation dialog, and
 * confirming hands the archive mutation to `saveAndClose`. That call also gets `hasArrived`, which
 * finds out from the server whether the workout is gone, and `onSaved`, which updates the cached
 * history and shows a toast.
 */
import type {Reference} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';

import {
  ClientWorkoutHistoryItem_Document,
  WorkoutHistorySessionScreenHeader_ArchiveClientWorkoutDocument as ArchiveClientWorkoutMutation,
} from '@/api/operations/workouts/WorkoutHistory.generated';
import {askServer} from '@/core/graphql/askServer';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {useConfirmationDialog} from '@/shared/confirmation';
import {useSaveAndClose} from '@/shared/form';
import {trackingQueries} from '@/shared/tracking';
import {Toast} from '@/ui';

/** Gives a function that asks, deletes the logged workout and closes its screen. */
export function useDeleteWorkout(clientWorkoutId: string) {
  const {t} = useMobileTranslation();
  const {profileId} = useProfile();
  const client = useApolloClient();
  const {cache, mutate} = client;
  const {showConfirmationDialog} = useConfirmationDialog();
  const {saveAndClose} = useSaveAndClose({
    module: 'WorkoutHistorySessionScreen',
    failureTitle: t('activity_tracker.activity_delete_error'),
    changes: trackingQueries,
  });

  // A function, so that nothing is sent before the user confirms.
  const archive = () => mutate({mutation: ArchiveClientWorkoutMutation, variables: {input: {clientWorkoutId}}});
  // Only an explicit `null` counts as deleted. If the answer or its profile is missing, the result
  // is `undefined`, which proves nothing.
  const hasArrived = async () => {
    const data = await askServer(client, ClientWorkoutHistoryItem_Document, {profileId, clientWorkoutId});
    return data?.profile?.clientWorkoutHistoryItem === null;
  };
  const onSaved = () => {
    // By hand: asked again, the history would forget the pages that the client has scrolled through.
    cache.modify<{clientWorkoutHistory: readonly Reference[]}>({
      fields: {
        // The cached list holds references, not workouts, so the id has to be read through
        // `readField`.
        clientWorkoutHistory: (workouts, {readField}) =>
          workouts.filter(workout => readField('id', workout as Reference) !== clientWorkoutId),
      },
    });
    Toast.show({status: 'info', title: t('activity_tracker.activity_deleted')});
  };

  return () =>
    showConfirmationDialog({
      headerText: t('activity_tracker.delete_activity_confirm_title'),
      bodyText: t('activity_tracker.delete_activity_confirm_body'),
      confirmButtonText: t('common.delete'),
      confirmButtonProps: {colorScheme: 'red'},
      onConfirm: () => void saveAndClose(archive, {hasArrived, onSaved}),
    });
}
