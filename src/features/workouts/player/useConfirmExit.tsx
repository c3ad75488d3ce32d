/*
 * Guards the way out of the workout player. The close button only dispatches a normal back action,
 * and the hook intercepts it before the screen is removed. The blocked action becomes a function
 * that resumes it, which runs at once or after the user confirms. Confirming first discards the
 * stored data, either the edit draft of a logged workout or the session of a new one, and then
 * leaves.
 */
import {useNavigation, usePreventRemove} from '@react-navigation/native';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {useConfirmationDialog} from '@/shared/confirmation';
import {useParams, useResumeNavigation} from '@/shared/navigation';
import {clearWorkoutData} from '@/shared/workouts';
import {useHasCorrectedSets, useIsWorkoutBeingSaved, workoutEditDraft} from '@/shared/workouts/log';
import {Toast} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';
import {LegacyIconButton} from '@/ui/legacy';

/** Going back opens the confirmation of `useConfirmExit`. */
export function ActivityScreenCloseButton() {
  const navigation = useNavigation();
  return (
    <LegacyIconButton icon="close" onPress={() => navigation.goBack()} {...getAccessibilityProps('button', 'close')} />
  );
}

interface ConfirmExitOptions {
  /** A logged workout was edited. */
  isEdited: boolean;
  /** Whether a new workout was saved and hasn't changed since. */
  isSaved: () => boolean;
}

/** Asks before going back discards a workout or the edits to a logged one. */
export function useConfirmExit({isEdited, isSaved}: ConfirmExitOptions) {
  const {workoutSessionId, clientWorkoutId} = useParams('WorkoutActivity');
  const {t} = useMobileTranslation();
  const {createResume} = useResumeNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {showConfirmationDialog} = useConfirmationDialog();

  // Hooks must run on every render, so this one is also called for a new workout, where the
  // condition below ignores its result.
  const hasCorrectedSets = useHasCorrectedSets(clientWorkoutId ?? '') && isEdited;
  const isBeingSaved = useIsWorkoutBeingSaved(clientWorkoutId ?? workoutSessionId);
  // A new workout is guarded even before its first set is done, a logged one only once it has
  // corrections. Nothing is blocked while the workout is being saved.
  usePreventRemove(!isBeingSaved && (clientWorkoutId ? hasCorrectedSets : true), ({data: {action}}) => {
    const leave = createResume(action);
    // Other actions close the player after saving, or keep the draft on the phone.
    if (action.type !== 'GO_BACK' || isSaved()) return leave();
    // Without this return, an edited workout would also reach the second dialog, which clears the
    // data of a new workout.
    if (clientWorkoutId)
      return showConfirmationDialog({
        headerText: t('common.unsaved_changes'),
        bodyText: t('common.unsaved_changes_message'),
        confirmButtonText: t('common.discard'),
        closeOnClickOutside: false,
        onConfirm: () => {
          workoutEditDraft(clientWorkoutId).clear();
          leave();
        },
      });
    showConfirmationDialog({
      headerText: t('workouts.finish_workout_modal.discard_workout_confirm_title'),
      bodyText: t('workouts.finish_workout_modal.discard_workout_confirm_message'),
      confirmButtonText: t('workouts.finish_workout_modal.discard'),
      closeOnClickOutside: false,
      onConfirm: () => {
        clearWorkoutData(workoutSessionId);
        trackEvent({
          feature: 'WorkoutTracker',
          action: 'WorkoutSessionDiscarded',
          pageOrScreen: 'WorkoutTrackerScreen',
        });
        leave();
        Toast.show({status: 'info', title: t('workouts.finish_workout_modal.not_saved')});
      },
    });
  });
}
