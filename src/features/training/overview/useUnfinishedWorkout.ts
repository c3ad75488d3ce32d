import {useNavigation} from '@react-navigation/native';
import {useEffect, useEffectEvent} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {useParams} from '@/shared/navigation';
import {clearWorkoutData, getActiveWorkoutId} from '@/shared/workouts';
import {Dialog} from '@/ui';

/** Asks what to do with a workout that the client began in the classic player and never ended, if it is of this session. */
export function useUnfinishedWorkout() {
  const {sessionId, workoutPlanVersionId} = useParams('TrainingSessionOverviewScreen');
  const {t} = useMobileTranslation();
  const {trackEvent} = useAnalyticsTracker();
  const navigation = useNavigation();

  const checkUnfinishedWorkout = useEffectEvent(() => {
    const activeId = getActiveWorkoutId();
    // Only where no workout is under way: what is left belongs to none.
    if (!activeId) return clearWorkoutData(sessionId);
    if (activeId !== sessionId) return;
    Dialog.show({
      title: t('workouts.unfinished_workout_header'),
      description: t('workouts.unfinished_workout_body'),
      submitLabel: t('workouts.resume'),
      onSubmit: () => {
        trackEvent({
          feature: 'WorkoutTracker',
          action: 'WorkoutStarted',
          pageOrScreen: 'TrainingSessionOverviewScreen',
        });
        navigation.navigate('WorkoutActivity', {index: 0, workoutSessionId: sessionId, workoutPlanVersionId});
      },
      cancelLabel: t('workouts.discard'),
      onCancel: () => clearWorkoutData(sessionId),
    });
  });
  useEffect(() => checkUnfinishedWorkout(), []);
}
