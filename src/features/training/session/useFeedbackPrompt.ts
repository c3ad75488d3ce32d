import {useNavigation} from '@react-navigation/native';

import {FeedbackType} from '@/features/account';
import {useMobileTranslation} from '@/i18n';
import {keyValueStore} from '@/platform/keyValueStore';
import {Dialog} from '@/ui';
import {runWhenOverlaysClosed} from '@/ui/overlays/openOverlays';

const feedbackType = FeedbackType.BetaTrainingTrackerFeedback;

/** Stored on phones, so the name can't change. */
export const trainingTrackerFeedbackDismissedKey = `${feedbackType}DialogDismissed`;

/** Asks for feedback about the player, unless the client has given it or dismissed the question. */
export function useFeedbackPrompt({hasGivenFeedback}: {hasGivenFeedback: boolean}) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const provideFeedback = () => navigation.navigate('SendFeedbackScreen', {feedbackType});

  const askForFeedback = () => {
    if (hasGivenFeedback || keyValueStore.get(trainingTrackerFeedbackDismissedKey)) return;
    // Wait until the celebration is closed.
    runWhenOverlaysClosed(() =>
      Dialog.show({
        title: t('client_feedback.feedbackDialogTitle'),
        description: t('client_feedback.feedbackDialogDescription', {
          feature: t('client_feedback.trainingTracker.title'),
        }),
        submitLabel: t('common.share'),
        onSubmit: provideFeedback,
        cancelLabel: t('common.dismiss'),
        onCancel: () => keyValueStore.set(trainingTrackerFeedbackDismissedKey, 'true'),
      }),
    );
  };
  return {provideFeedback, askForFeedback};
}
