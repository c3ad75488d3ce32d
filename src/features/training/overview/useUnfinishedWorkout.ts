/*
 * Asks whether an unfinished workout of the classic player should be resumed or discarded.
 * `useConfirmResume` provides the dialog and leaves the consequences to its caller.
 * `useUnfinishedWorkout` checks the storage when the overview is mounted and opens that dialog
 * only for a workout of the route's own session.
 */
import {useNavigation} from '@react-navigation/native';
import {useEffect, useEffectEvent} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {useParams} from '@/shared/navigation';
import {clearWorkoutData, getActiveWorkoutId} from '@/shared/workouts';
import {Dialog} from '@/ui';

interface ConfirmResumeOptions {
  onResume: () => void;
  onDiscard: () => void;
}

/** `confirmResume` asks whether to resume or discard an unfinished workout. The back button keeps it. */
export function useConfirmResume() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const confirmResume = ({onResume, onDiscard}: ConfirmResumeOptions) =>
    Dialog.show({
      title: t('unfinished_workout_header'),
      description: t('unfinished_workout_body'),
      submitLabel: t('resume'),
      onSubmit: onResume,
      cancelLabel: t('discard'),
      onCancel: onDiscard,
      onBack: () => undefined,
    });
  return {confirmResume};
}

/** Asks about an unfinished workout of the classic player, if it belongs to this session. */
export function useUnfinishedWorkout() {
  const {sessionId, ...planned} = useParams('TrainingSessionOverviewScreen');
  const {trackEvent} = useAnalyticsTracker();
  const navigation = useNavigation();
  const {confirmResume} = useConfirmResume();

  // An effect event sees the current values without being a dependency, so the effect below can
  // run on mount only.
  const checkUnfinishedWorkout = useEffectEvent(() => {
    const activeId = getActiveWorkoutId();
    // With no active workout, data stored for this session is a leftover. A workout of another
    // session is left alone here.
    if (!activeId) return clearWorkoutData(sessionId);
    if (activeId !== sessionId) return;
    confirmResume({
      onResume: () => {
        trackEvent({
          feature: 'WorkoutTracker',
          action: 'WorkoutStarted',
          pageOrScreen: 'TrainingSessionOverviewScreen',
        });
        navigation.navigate('WorkoutActivity', {index: 0, workoutSessionId: sessionId, ...planned});
      },
      onDiscard: () => clearWorkoutData(sessionId),
    });
  });
  useEffect(() => checkUnfinishedWorkout(), []);
}
