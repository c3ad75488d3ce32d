import {useNavigation} from '@react-navigation/native';
import {useEffect, useEffectEvent} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {useParams} from '@/shared/navigation';
import {clearWorkoutData, getActiveWorkoutId} from '@/shared/workouts';
import {Dialog} from '@/ui';

interface Answers {
  onResume: () => void;
  onDiscard: () => void;
}

/** `confirmResume` asks what to do with a workout that was begun and never ended. Whoever goes back keeps it as it is. */
export function useResumeQuestion() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const confirmResume = ({onResume, onDiscard}: Answers) =>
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

/** Asks about a workout that the client began in the classic player and never ended, if it is of this session. */
export function useUnfinishedWorkout() {
  const {sessionId, ...planned} = useParams('TrainingSessionOverviewScreen');
  const {trackEvent} = useAnalyticsTracker();
  const navigation = useNavigation();
  const {confirmResume} = useResumeQuestion();

  const checkUnfinishedWorkout = useEffectEvent(() => {
    const activeId = getActiveWorkoutId();
    // Only where no workout is under way: what is left belongs to none.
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
