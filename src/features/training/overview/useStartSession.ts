/*
 * Decides what happens when the client starts, resumes or restarts a session from its overview.
 * The coach's feature flag picks the player. Before the new one opens, progress that is no longer
 * wanted is cleared and the tour may be offered; before the classic one opens, a stored unfinished
 * workout has to be resumed or discarded. Both paths end in a navigation, at once or after the
 * answer to a dialog.
 */
import {useNavigation} from '@react-navigation/native';

import {type TrackingActivityType, TrainingTrackerMode} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useCoachFeatures, useProfileSettings} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {useParams} from '@/shared/navigation';
import {clearWorkoutData, getWorkoutWithProgress} from '@/shared/workouts';
import {Dialog} from '@/ui';

import {useDisableGuidedTourPrompt} from '../model/useDisableGuidedTourPrompt';
import {type PlanSession, useTrainingSessionMetadata} from '../model/useTrainingSessionMetadata';
import {useConfirmResume} from './useUnfinishedWorkout';

const pageOrScreen = 'TrainingSessionOverviewScreen';

export interface StartOptions {
  session: PlanSession & {trackingActivityType: TrackingActivityType | null};
  /**
   * Only affects which action is reported. Whether progress is deleted is decided in
   * `startSession`.
   */
  isPaused: boolean;
}

/** Opens the player that the coach has chosen. Offers the guided tour first, if it is due. */
export function useStartSession({session, isPaused}: StartOptions) {
  const {sessionId: workoutSessionId, ...planned} = useParams('TrainingSessionOverviewScreen');
  const {t} = useMobileTranslation({keyPrefix: 'workouts.guided_tour'});
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {newTrainingTracker} = useCoachFeatures();
  const {trainingTrackerSettings} = useProfileSettings().profileSettings;
  const {isSessionSaved, clearSessionProgress} = useTrainingSessionMetadata(session);
  const {disableGuidedTourPrompt} = useDisableGuidedTourPrompt();
  const {confirmResume} = useConfirmResume();
  // Passes the remaining route params on unchanged. Another session's workout is resumed with its
  // own stored ids instead.
  const player = {index: 0, workoutSessionId, ...planned};

  const startClassicPlayer = () => {
    const play = () => {
      trackEvent({feature: 'WorkoutTracker', action: 'WorkoutStarted', pageOrScreen});
      navigation.navigate('WorkoutActivity', player);
    };
    const unfinished = getWorkoutWithProgress();
    if (!unfinished) return play();
    // Only one workout is stored, so starting this session discards an unfinished one.
    const isOfSession = unfinished.workoutSessionId === workoutSessionId;
    confirmResume({
      onResume: isOfSession ? play : () => navigation.navigate('WorkoutActivity', {index: 0, ...unfinished}),
      // Clears by the stored id, which may differ from this session's, and does so before the
      // player opens.
      onDiscard: () => {
        clearWorkoutData(unfinished.workoutSessionId);
        play();
      },
    });
  };

  const startSession = ({isRestart}: {isRestart: boolean}) => {
    // A second tap on the disappearing button would delete what the player has just stored.
    if (!navigation.isFocused()) return;
    if (!newTrainingTracker) return startClassicPlayer();
    // Restarting a paused session is reported as `TrainingRestarted`, because `isRestart` is
    // tested first.
    trackEvent({
      feature: 'TrainingTracker',
      action: isRestart ? 'TrainingRestarted' : isPaused ? 'TrainingResumed' : 'TrainingStarted',
      pageOrScreen,
      activityType: session.trackingActivityType,
      type: trainingTrackerSettings?.defaultTrackerMode,
    });
    // The progress of a saved workout is left if Android ended the app while the player was open.
    if (isRestart || isSessionSaved()) clearSessionProgress();

    const play = () => navigation.navigate('TrainingSessionScreen', player);
    const isTourDue =
      trainingTrackerSettings?.promptForGuidedTour &&
      trainingTrackerSettings.defaultTrackerMode === TrainingTrackerMode.Detailed;
    if (!isTourDue) return play();
    Dialog.show({
      title: t('take_a_quick_tour'),
      description: t('tour_description'),
      submitLabel: t('lets_go'),
      onSubmit: () => navigation.navigate('TrainingSessionGuidedTourScreen', player),
      cancelLabel: t('skip_tour'),
      // The player opens first and the prompt is turned off in the background, so a slow request
      // doesn't hold up the training.
      onCancel: () => {
        play();
        void disableGuidedTourPrompt();
      },
    });
  };
  return {startSession};
}
