import {useAnimatedStyle, useDerivedValue, withSpring, withTiming} from 'react-native-reanimated';

import {useTrainingSetSlideContext} from '../model/TrainingSetSlideContext';

/** Shows a slide's controls, and lets them be touched, while the client looks at the slide and hasn't hidden them. */
export function useControlsStyle({hiddenTranslateY = 0} = {}) {
  const {isCurrentSet, isOverlayVisible} = useTrainingSetSlideContext();
  const isShown = useDerivedValue(() => isCurrentSet.get() && isOverlayVisible.get());
  return useAnimatedStyle(() => ({
    opacity: withTiming(isShown.get() ? 1 : 0),
    pointerEvents: isShown.get() ? 'auto' : 'none',
    transform: [{translateY: withSpring(isShown.get() ? 0 : hiddenTranslateY, {mass: 0.5})}],
  }));
}
