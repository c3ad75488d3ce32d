/*
 * Builds the menu through which a session is completed, left for later, commented on or discarded.
 * Opening it first commits a value still being typed, so that the actions work on current data.
 * Completing and leaving go through the session context, and both ways of leaving also navigate
 * back. Discarding needs a second step: the menu entry only opens a dialog, and the data is
 * dropped when that is submitted.
 */
import {useNavigation} from '@react-navigation/native';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMobileTranslation} from '@/i18n';
import {ActionSheet, Dialog} from '@/ui';

import {useTrainingSessionContext} from '../model/TrainingSessionContext';
import {useTrack} from '../model/useTrack';
import {commitTypedValue} from '../set-card/commitTypedValue';

interface SessionActionSheetOptions {
  /** Where the menu is opened. The end slide has its own button to complete the session. */
  source: 'ExerciseActionSheet' | 'EndSlideActionSheet' | 'CircuitActionSheet';
}

export function useTrainingSessionActionSheet({source}: SessionActionSheetOptions) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  const {endSession, savePausedSessionDuration, provideFeedback, discardSessionData} = useTrainingSessionContext();
  const track = useTrack({source});

  // Reached only through the dialog's submit button. The optional call matches the menu, which
  // hides the entry when `discardSessionData` is missing.
  const discard = () => {
    navigation.goBack();
    discardSessionData?.();
    track('ExitedAndDiscarded');
  };
  const confirmDiscard = () =>
    Dialog.show({
      variant: 'destructive',
      title: t('workouts.finish_workout_modal.discard_workout_confirm_title'),
      description: t('workouts.finish_workout_modal.discard_workout_confirm_message'),
      submitLabel: t('workouts.discard'),
      onSubmit: discard,
      cancelLabel: t('common.cancel'),
    });

  const openSessionActionSheet = useLatestCallback(() => {
    // Includes the value that is still being typed.
    commitTypedValue();
    ActionSheet.show({
      actions: [
        {
          label: t('workouts.complete_session'),
          hidden: source === 'EndSlideActionSheet',
          // Doesn't navigate back here, unlike the two exits.
          onPress: () => {
            track('CompletePressed');
            endSession();
          },
        },
        {
          label: t('workouts.continue_later'),
          // Saves the duration before leaving and keeps the session data, in contrast to
          // `discard`.
          onPress: () => {
            track('ExitedAndSaved');
            savePausedSessionDuration();
            navigation.goBack();
          },
        },
        {
          label: t('client_feedback.feedbackCTA'),
          // Goes through the general tracker with its own feature name, so this event doesn't
          // carry `source`.
          onPress: () => {
            trackEvent({
              feature: 'ClientFeedback',
              action: 'FeedbackFormOpened',
              pageOrScreen: 'TrainingSessionScreen',
            });
            provideFeedback();
          },
        },
        {label: t('workouts.discard'), destructive: true, hidden: !discardSessionData, onPress: confirmDiscard},
      ],
    });
  });
  return {openSessionActionSheet};
}
