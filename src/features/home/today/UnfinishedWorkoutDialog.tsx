/*
 * Reads the stored workout once when Today mounts and offers it in a dialog as soon as nothing
 * else is being shown. The workout in state controls the dialog: resuming, discarding and going
 * back all set it to null, which closes the dialog, and differ in what they do with the stored
 * data.
 */
import {useFocusEffect, useNavigation} from '@react-navigation/native';
import {useCallback, useState} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {useOpenWhenIdle} from '@/shared/celebration';
import {clearWorkoutData, getActiveWorkoutId, getActiveWorkoutPlanVersionId} from '@/shared/workouts';
import {Dialog} from '@/ui';

/**
 * Both ids are needed to reopen the workout, so if either is missing there is nothing to offer.
 */
function readUnfinishedWorkout() {
  const workoutSessionId = getActiveWorkoutId();
  const workoutPlanVersionId = getActiveWorkoutPlanVersionId();
  return workoutSessionId && workoutPlanVersionId ? {workoutSessionId, workoutPlanVersionId} : null;
}

function useTodayScreenActiveWorkout() {
  const {trackEvent} = useAnalyticsTracker();
  const navigation = useNavigation();
  // Passed as a function, so storage is read only on the first render. A workout that starts later
  // doesn't trigger the dialog.
  const [workout, setWorkout] = useState(readUnfinishedWorkout);
  const {isOpen} = useOpenWhenIdle(workout !== null);

  // The workout may have been finished before the dialog could open.
  const clearIfEnded = useCallback(
    () => setWorkout(current => (current?.workoutSessionId === getActiveWorkoutId() ? current : null)),
    [],
  );
  // Runs on each focus. If the state holds session A but the active workout is now B or none, the
  // state becomes null and the dialog doesn't open.
  useFocusEffect(clearIfEnded);

  const resume = () => {
    if (!workout) return;
    setWorkout(null);
    trackEvent({feature: 'WorkoutTracker', action: 'WorkoutRestarted', pageOrScreen: 'TodayScreen'});
    // The spread adds both ids to the route params. They come from this render's `workout`, so
    // resetting the state above doesn't lose them.
    navigation.navigate('WorkoutActivity', {index: 0, ...workout});
  };
  const discard = () => {
    if (!workout) return;
    setWorkout(null);
    clearWorkoutData(workout.workoutSessionId);
  };
  // Postponing changes only the state; the stored workout remains for the next start.
  return {isOpen, resume, discard, postpone: () => setWorkout(null)};
}

/**
 * After a restart, offers to resume the interrupted workout. Only "Discard" deletes it; after going back, the dialog
 * appears again on the next start.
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
