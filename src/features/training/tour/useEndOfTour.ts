import {StackActions, useNavigation} from '@react-navigation/native';
import {useStore} from 'jotai';

import {useMobileTranslation} from '@/i18n';
import {useParams} from '@/shared/navigation';
import {Dialog} from '@/ui';

import {tourStepAtom} from '../model/tourStep';
import {useDisableGuidedTourPrompt} from '../overview/useDisableGuidedTourPrompt';

/** So that the client sees what the tap does. */
const DIALOG_AFTER_MS = 500;

/** `endTour` is for a tap on a slide's video: the last thing that the tour teaches. At any other time it does nothing. */
export function useEndOfTour() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.guided_tour'});
  const store = useStore();
  const navigation = useNavigation();
  const params = useParams('TrainingSessionGuidedTourScreen');
  const {disableGuidedTourPrompt} = useDisableGuidedTourPrompt();

  const leadToSession = () => {
    // Closed in the meantime, or tapped twice.
    if (store.get(tourStepAtom) !== 3) return;
    store.set(tourStepAtom, 4);
    Dialog.show({
      title: t('youre_all_set'),
      description: t('your_workout_is_ready'),
      submitLabel: t('start_workout'),
      onSubmit: () => {
        navigation.dispatch(StackActions.replace('TrainingSessionScreen', params));
        void disableGuidedTourPrompt();
      },
    });
  };
  return {
    endTour: () => {
      if (store.get(tourStepAtom) === 3) setTimeout(leadToSession, DIALOG_AFTER_MS);
    },
  };
}
