import {useFocusEffect, useNavigation} from '@react-navigation/native';
import {useCallback, useState} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {useOpenWhenIdle} from '@/shared/celebration';
import {clearWorkoutData, getActiveWorkoutId, getActiveWorkoutPlanVersionId} from '@/shared/workouts';
import {Dialog} from '@/ui';

function readUnfinishedWorkout() {
  const workoutSessionId = getActiveWorkoutId();
  const workoutPlanVersionId = getActiveWorkoutPlanVersionId();
  return workoutSessionId && workoutPlanVersionId ? {workoutSessionId, workoutPlanVersionId} : null;
}

/** The workout that the last start of the app has interrupted, and what can become of it. */
function useTodayScreenActiveWorkout() {
  const {trackEvent} = useAnalyticsTracker();
  const navigation = useNavigation();
  const [workout, setWorkout] = useState(readUnfinishedWorkout);
  const {isOpen} = useOpenWhenIdle(workout !== null);

  // The client may have ended it before they could be asked.
  const clearIfEnded = useCallback(
    () => setWorkout(asked => (asked?.workoutSessionId === getActiveWorkoutId() ? asked : null)),
    [],
  );
  useFocusEffect(clearIfEnded);

  const resume = () => {
    if (!workout) return;
    setWorkout(null);
    trackEvent({feature: 'WorkoutTracker', action: 'WorkoutRestarted', pageOrScreen: 'TodayScreen'});
    navigation.navigate('WorkoutActivity', {index: 0, ...workout});
  };
  const discard = () => {
    if (!workout) return;
    setWorkout(null);
    clearWorkoutData(workout.workoutSessionId);
  };
  return {isOpen, resume, discard, postpone: () => setWorkout(null)};
}

/**
 * After a start of the app: offers to go on with the workout that it has interrupted. Only "Discard" gives it up; whoever goes
 * back is asked again after the next start.
 */
export function UnfinishedWorkoutDialog() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {isOpen, resume, discard, postpone} = useTodayScreenActiveWorkout();
  return (
    <Dialog
      open={isOpen}
      title={t('unfinished_workout_header')}
      description={t('unfinished_workout_body')}
      submitLabel={t('resume')}
      onSubmit={resume}
      cancelLabel={t('discard')}
      onCancel={discard}
      onBack={postpone}
    />
  );
}
