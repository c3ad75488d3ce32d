import {useNavigation} from '@react-navigation/native';

import {FeedbackType} from '@/features/account';
import {useMobileTranslation} from '@/i18n';
import {keyValueStore} from '@/platform/keyValueStore';
import {Dialog} from '@/ui';
import {runWhenOverlaysClosed} from '@/ui/overlays/layers';

const feedbackType = FeedbackType.BetaTrainingTrackerFeedback;

/** Set once the client doesn't want to be asked. Phones hold it: the name stays. */
export const trainingTrackerFeedbackDismissedKey = `${feedbackType}DialogDismissed`;

/** Asks for an opinion of the player, unless the client has given one or doesn't want to. */
export function useFeedbackPrompt({hasGivenFeedback}: {hasGivenFeedback: boolean}) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const provideFeedback = () => navigation.navigate('SendFeedbackScreen', {feedbackType});

  const askForFeedback = () => {
    if (hasGivenFeedback || keyValueStore.get(trainingTrackerFeedbackDismissedKey)) return;
    // The workout is celebrated first.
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
