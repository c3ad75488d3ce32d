import type {ReactNode} from 'react';
import type {LayoutChangeEvent, StyleProp, ViewStyle} from 'react-native';
import {Gesture, GestureDetector} from 'react-native-gesture-handler';
import Animated, {useAnimatedStyle, useSharedValue} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {suppressNextClick} from '@/ui/overlays/suppressNextClick';

import type {TextTransform} from '../storyContent';

interface MultiGestureViewProps {
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** Told at the end of each gesture, and each time the view has been laid out anew. */
  onChange: (transform: TextTransform) => void;
}

/**
 * Lets its content be moved, turned and made larger, all at once. Whenever the content changes its size, its middle goes back
 * to where its top left corner was laid out; it stays turned and large.
 */
export function MultiGestureView({children, style, onChange}: MultiGestureViewProps) {
  const position = useSharedValue({x: 0, y: 0});
  const rotation = useSharedValue(0);
  const scale = useSharedValue(1);
  const basePosition = useSharedValue({x: 0, y: 0});
  const baseRotation = useSharedValue(0);
  const baseScale = useSharedValue(1);

  const centre = ({nativeEvent: {layout}}: LayoutChangeEvent) => {
    const centred = {x: -layout.width / 2, y: -layout.height / 2};
    position.set(centred);
    basePosition.set(centred);
    onChange({scale: scale.get(), rotation: rotation.get(), position: centred});
  };
  const tell = useLatestCallback((transform: TextTransform) => {
    suppressNextClick();
    onChange(transform);
  });
  const end = () => {
    'worklet';
    scheduleOnRN(tell, {scale: scale.get(), rotation: rotation.get(), position: basePosition.get()});
  };

  const pan = Gesture.Pan()
    .averageTouches(true)
    .onUpdate(({translationX, translationY}) => {
      const {x, y} = basePosition.get();
      position.set({x: x + translationX, y: y + translationY});
    })
    .onEnd(() => {
      basePosition.set(position.get());
      end();
    });
  const turn = Gesture.Rotation()
    .onUpdate(event => rotation.set(baseRotation.get() + event.rotation))
    .onEnd(() => {
      baseRotation.set(rotation.get());
      end();
    });
  const pinch = Gesture.Pinch()
    .onUpdate(event => scale.set(baseScale.get() * event.scale))
    .onEnd(() => {
      baseScale.set(scale.get());
      end();
    });

  const moved = useAnimatedStyle(() => ({
    transform: [
      {translateX: position.get().x},
      {translateY: position.get().y},
      {rotate: `${rotation.get()}rad`},
      {scale: scale.get()},
    ],
  }));
  return (
    <GestureDetector gesture={Gesture.Simultaneous(pan, turn, pinch)}>
      <Animated.View onLayout={centre} style={[style, moved]}>
        {children}
      </Animated.View>
    </GestureDetector>
  );
}
