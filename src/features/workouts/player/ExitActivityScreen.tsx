import {useNavigation, usePreventRemove} from '@react-navigation/native';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {useParams, useWayOut} from '@/shared/navigation';
import {useConfirmationDialog} from '@/shared/confirmation';
import {clearWorkoutData} from '@/shared/workouts';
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

/** Going back gives a workout up, so it asks first. Corrections to a logged one are dropped without a question. */
export function useConfirmExit() {
  const {workoutSessionId, clientWorkoutId} = useParams('WorkoutActivity');
  const {t} = useMobileTranslation({keyPrefix: 'workouts.finish_workout_modal'});
  const {keep} = useWayOut();
  const {trackEvent} = useAnalyticsTracker();
  const {showConfirmationDialog} = useConfirmationDialog();

  usePreventRemove(!clientWorkoutId, ({data: {action}}) => {
    const leave = keep(action);
    // Whatever else takes the screen away leaves the workout on the phone, to be resumed.
    if (action.type !== 'GO_BACK') return leave();
    showConfirmationDialog({
      headerText: t('discard_workout_confirm_title'),
      bodyText: t('discard_workout_confirm_message'),
      confirmButtonText: t('discard'),
      closeOnClickOutside: false,
      onConfirm: () => {
        clearWorkoutData(workoutSessionId);
        trackEvent({
          feature: 'WorkoutTracker',
          action: 'WorkoutSessionDiscarded',
          pageOrScreen: 'WorkoutTrackerScreen',
        });
        leave();
        Toast.show({status: 'info', title: t('not_saved')});
      },
    });
  });
}
