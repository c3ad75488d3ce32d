import type {ReactNode} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import Animated, {useAnimatedStyle, useDerivedValue, withSpring, withTiming} from 'react-native-reanimated';

import {useTrainingSetSlideContext} from '../model/TrainingSetSlideContext';

interface ControlsProps {
  hiddenTranslateY?: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Buttons over a slide: there to see and touch while the client looks at the slide and hasn't hidden them. */
export function Controls({hiddenTranslateY = 0, style, children}: ControlsProps) {
  const {isCurrentSet, isOverlayVisible, overlayState} = useTrainingSetSlideContext();
  const isShown = useDerivedValue(() => isCurrentSet.get() && isOverlayVisible.get());
  const shownStyle = useAnimatedStyle(() => ({
    opacity: withTiming(isShown.get() ? 1 : 0),
    pointerEvents: isShown.get() ? 'auto' : 'none',
    transform: [{translateY: withSpring(isShown.get() ? 0 : hiddenTranslateY, {mass: 0.5})}],
  }));
  // Who comes to them by the keyboard sees where they are.
  const show = () => {
    if (overlayState.get() === 'hidden') overlayState.set('visible');
  };
  return (
    <Animated.View onFocus={show} style={[style, shownStyle]}>
      {children}
    </Animated.View>
  );
}
