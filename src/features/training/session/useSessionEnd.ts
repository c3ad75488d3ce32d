/*
 * Ends a training session by collecting its results and passing them to the feedback screen as
 * navigation params. `endSession` reads everything at the moment it is called, while `progress`
 * and `ratings` give that screen a way to work on the stored session data. Once the form is
 * submitted, `onSubmitted` leaves the player. A workout that already has a `clientWorkoutId` is
 * sent without times, task, progress or ratings.
 */
import {StackActions, useNavigation} from '@react-navigation/native';

import type {ClientWorkoutPerformanceInput} from '@/api/schemaTypes.generated';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useParams} from '@/shared/navigation';
import {useProgressDraft} from '@/shared/workouts/log';

import type {RatingsDraft} from '../log/ratings';
import type {useTrainingSessionMetadata} from '../model/useTrainingSessionMetadata';
import {commitTypedValue} from '../set-card/commitTypedValue';
import type {Session} from './SessionSlides';
import type {useSessionTime} from './useSessionTime';

interface SessionEndOptions {
  session: Session;
  metadata: ReturnType<typeof useTrainingSessionMetadata>;
  getPerformanceData: () => ClientWorkoutPerformanceInput[];
  /** Saved sets that are no longer part of the plan. */
  unmatchedPerformance: ClientWorkoutPerformanceInput[];
  getCompletionPercentage: (done: number) => number;
  sessionTime: ReturnType<typeof useSessionTime>;
  discardSessionData: () => void;
  askForFeedback: () => void;
}

/**
 * `endSession` opens the feedback form. The progress is kept until that is saved, as the client may return to the
 * player.
 */
export function useSessionEnd({
  session: {trackingActivityType},
  metadata: {getSessionMetaData, updateSessionMetadata, isSessionSaved, markSessionAsSaved, readSessionProgress},
  getPerformanceData,
  unmatchedPerformance,
  getCompletionPercentage,
  sessionTime: {getSessionDurationMs, getBeganAt, getEndedAt},
  discardSessionData,
  askForFeedback,
}: SessionEndOptions) {
  const {workoutSessionId, workoutPlanVersionId, clientWorkoutId, onSave} = useParams('TrainingSessionScreen');
  const navigation = useNavigation();

  const progress = useProgressDraft(clientWorkoutId ?? workoutSessionId, {
    read: readSessionProgress,
    clear: discardSessionData,
    markAsSaved: markSessionAsSaved,
    // With a `clientWorkoutId` this is false, whatever the session metadata says.
    isSaved: () => !clientWorkoutId && isSessionSaved(),
  });
  const ratings: RatingsDraft = {
    read: () => getSessionMetaData().ratings,
    // Picks out the three fields, so anything else on the passed object stays out of the metadata.
    write: ({exhaustionScore, enjoymentScore, comment}) =>
      updateSessionMetadata({ratings: {exhaustionScore, enjoymentScore, comment}}),
  };
  const onSubmitted = () => {
    // Popping comes first, so that the activity overview opens on top of the root screen and going
    // back doesn't lead to the player.
    navigation.dispatch(StackActions.popToTop());
    if (trackingActivityType)
      navigation.navigate('ActivityOverviewActivityScreen', {activityType: trackingActivityType});
    askForFeedback();
  };
  const endSession = useLatestCallback(() => {
    // Must run before the performance is read, or a value committed here would be missing from
    // `completionData`.
    commitTypedValue();
    // Unmatched sets are sent but don't count towards the percentage: with 8 entries here and 2
    // unmatched, 10 are sent and the percentage is based on 8.
    const completionData = getPerformanceData();
    navigation.navigate('TrainingSessionFeedbackScreen', {
      onSave,
      onSubmitted,
      completionData: [...completionData, ...unmatchedPerformance],
      completionPercentage: getCompletionPercentage(completionData.length),
      clientWorkoutId,
      workoutSessionId,
      workoutPlanVersionId,
      // A logged workout has its own times.
      ...(!clientWorkoutId && {
        sessionDurationMs: getSessionDurationMs(),
        beganAt: getBeganAt(),
        endedAt: getEndedAt(),
        taskId: getSessionMetaData().taskId,
        progress,
        ratings,
      }),
    });
  });
  return {endSession};
}
