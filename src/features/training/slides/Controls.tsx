import type {ReactNode} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import Animated, {useAnimatedStyle, useDerivedValue, withSpring, withTiming} from 'react-native-reanimated';

import {useTrainingSetSlideContext} from '../model/TrainingSetSlideContext';

interface ControlsProps {
  hiddenTranslateY?: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Only visible and enabled on the current slide, unless the user has hidden the controls. */
export function Controls({hiddenTranslateY = 0, style, children}: ControlsProps) {
  const {isCurrentSet, isOverlayVisible, overlayState} = useTrainingSetSlideContext();
  const isVisible = useDerivedValue(() => isCurrentSet.get() && isOverlayVisible.get());
  const shownStyle = useAnimatedStyle(() => ({
    opacity: withTiming(isVisible.get() ? 1 : 0),
    pointerEvents: isVisible.get() ? 'auto' : 'none',
    transform: [{translateY: withSpring(isVisible.get() ? 0 : hiddenTranslateY, {mass: 0.5})}],
  }));
  // Show hidden controls when they get keyboard focus.
  const show = () => {
    if (overlayState.get() === 'hidden') overlayState.set('visible');
  };
  return (
    <Animated.View onFocus={show} style={[style, shownStyle]}>
      {children}
    </Animated.View>
  );
}
