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

/** The player's way out. `useConfirmExit` asks what it leads to. */
export function ActivityScreenCloseButton() {
  const navigation = useNavigation();
  return (
    <LegacyIconButton icon="close" onPress={() => navigation.goBack()} {...getAccessibilityProps('button', 'close')} />
  );
}

interface ConfirmExitOptions {
  /** A logged workout has corrections. */
  isCorrected: boolean;
  /** Whether a new workout was saved, and has no more sets since. */
  isSaved: () => boolean;
}

/** Going back gives up a workout, or the corrections to a logged one, so it asks first. */
export function useConfirmExit({isCorrected, isSaved}: ConfirmExitOptions) {
  const {workoutSessionId, clientWorkoutId} = useParams('WorkoutActivity');
  const {t} = useMobileTranslation();
  const {keep} = useResumeNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {showConfirmationDialog} = useConfirmationDialog();

  const hasCorrectedSets = useHasCorrectedSets(clientWorkoutId ?? '') && isCorrected;
  const isBeingSaved = useIsWorkoutBeingSaved(clientWorkoutId ?? workoutSessionId);
  usePreventRemove(!isBeingSaved && (clientWorkoutId ? hasCorrectedSets : true), ({data: {action}}) => {
    const leave = keep(action);
    // Whatever else takes the screen away has saved the workout, or leaves it on the phone, to be resumed.
    if (action.type !== 'GO_BACK' || isSaved()) return leave();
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
