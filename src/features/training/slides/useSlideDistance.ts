import {useDerivedValue} from 'react-native-reanimated';

import {useTrainingSessionContext} from '../model/TrainingSessionContext';
import {useTrainingSetSlideContext} from '../model/TrainingSetSlideContext';
import {useSharedValueState} from '../model/useSharedValueState';

/** All further slides are alike: none redraws while the client swipes somewhere else. */
const FAR = 2;

/** How many slides lie between this one and the one that the client looks at: 0 for that itself, 2 for all far ones. */
export function useSlideDistance() {
  const {slideIndex} = useTrainingSetSlideContext();
  const {currentSlideSharedValue} = useTrainingSessionContext();
  return useSharedValueState(
    useDerivedValue(() => Math.min(Math.abs(currentSlideSharedValue.get() - slideIndex), FAR), [slideIndex]),
  );
}
