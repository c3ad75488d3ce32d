import {useState} from 'react';
import {useAnimatedReaction} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

import {useTrainingSessionContext} from '../model/TrainingSessionContext';
import {useTrainingSetSlideContext} from '../model/TrainingSetSlideContext';

/** All further slides are alike: none redraws while the client swipes somewhere else. */
const FAR = 2;

/** How many slides lie between this one and the one that the client looks at: 0 for that itself, 2 for all far ones. */
export function useSlideDistance() {
  const {slideIndex} = useTrainingSetSlideContext();
  const {currentSlideSharedValue} = useTrainingSessionContext();
  const [distance, setDistance] = useState(() => Math.min(Math.abs(currentSlideSharedValue.get() - slideIndex), FAR));
  useAnimatedReaction(
    () => Math.min(Math.abs(currentSlideSharedValue.get() - slideIndex), FAR),
    (current, previous) => {
      if (current !== previous) scheduleOnRN(setDistance, current);
    },
    [slideIndex],
  );
  return distance;
}
