import {useDerivedValue} from 'react-native-reanimated';

import {useTrainingSessionContext} from '../model/TrainingSessionContext';
import {useTrainingSetSlideContext} from '../model/TrainingSetSlideContext';
import {useSharedValueState} from '../model/useSharedValueState';

/** The same for all distant slides, so they don't re-render while the user swipes. */
const FAR = 2;

/** The distance to the current slide: 0, 1, or 2 for all others. */
export function useSlideDistance() {
  const {slideIndex} = useTrainingSetSlideContext();
  const {currentSlideSharedValue} = useTrainingSessionContext();
  return useSharedValueState(
    useDerivedValue(() => Math.min(Math.abs(currentSlideSharedValue.get() - slideIndex), FAR), [slideIndex]),
  );
}
