import {StackActions, useNavigation} from '@react-navigation/native';
import {useStore} from 'jotai';

import {useMobileTranslation} from '@/i18n';
import {useParams} from '@/shared/navigation';
import {Dialog} from '@/ui';

import {tourStepAtom} from './tourStep';
import {useDisableGuidedTourPrompt} from './useDisableGuidedTourPrompt';

/** Lets the user see the effect of the tap. */
const DIALOG_DELAY_MS = 500;

/**
 * Call `endTour` when the user taps a video, which is the last step of the tour. It does nothing during other steps.
 */
export function useEndTour() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.guided_tour'});
  const store = useStore();
  const navigation = useNavigation();
  const params = useParams('TrainingSessionGuidedTourScreen');
  const {disableGuidedTourPrompt} = useDisableGuidedTourPrompt();

  const showStartDialog = () => {
    // The tour was closed meanwhile, or the user has tapped twice.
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
      if (store.get(tourStepAtom) === 3) setTimeout(showStartDialog, DIALOG_DELAY_MS);
    },
  };
}
