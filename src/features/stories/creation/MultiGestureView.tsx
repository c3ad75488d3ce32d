/*
 * Keeps two shared values for each of position, rotation and scale: a live one that drives the
 * transform, and a base one with the result of the last finished gesture. Updates combine the base
 * with the gesture's change so far, and the end copies the live value to the base, so the next
 * gesture continues from there.
 */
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
  /** Called after each gesture and each layout change. */
  onChange: (transform: TextTransform) => void;
}

/**
 * Lets the user move, rotate and scale the content, all at once. When the content changes its size, it is centered
 * again but stays rotated and scaled.
 */
export function MultiGestureView({children, style, onChange}: MultiGestureViewProps) {
  const position = useSharedValue({x: 0, y: 0});
  const rotation = useSharedValue(0);
  const scale = useSharedValue(1);
  const basePosition = useSharedValue({x: 0, y: 0});
  const baseRotation = useSharedValue(0);
  const baseScale = useSharedValue(1);

  // The position is the offset of the top left corner from the center, so half the size is
  // subtracted: a box of 120 by 40 gets x -60 and y -20. The base is set as well, or the next pan
  // would jump back to the old position.
  const center = ({nativeEvent: {layout}}: LayoutChangeEvent) => {
    const centeredPosition = {x: -layout.width / 2, y: -layout.height / 2};
    position.set(centeredPosition);
    basePosition.set(centeredPosition);
    onChange({scale: scale.get(), rotation: rotation.get(), position: centeredPosition});
  };
  // Calls `suppressNextClick` first, so that releasing a drag isn't taken for a press on the
  // content.
  const notifyChange = useLatestCallback((transform: TextTransform) => {
    suppressNextClick();
    onChange(transform);
  });
  const end = () => {
    'worklet';
    // Gesture callbacks run as worklets on the UI thread, so the plain callback has to be
    // scheduled on the JS thread. If a rotation ends during a pan, it reports the position from
    // before that pan, and the end of the pan then reports the final one.
    scheduleOnRN(notifyChange, {scale: scale.get(), rotation: rotation.get(), position: basePosition.get()});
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
  const rotate = Gesture.Rotation()
    .onUpdate(event => rotation.set(baseRotation.get() + event.rotation))
    .onEnd(() => {
      baseRotation.set(rotation.get());
      end();
    });
  // Scales multiply where offsets and angles add up: a base of 1.5 and a pinch of 2 give 3.
  const pinch = Gesture.Pinch()
    .onUpdate(event => scale.set(baseScale.get() * event.scale))
    .onEnd(() => {
      baseScale.set(scale.get());
      end();
    });

  // Moving comes before rotating and scaling, which keeps the offset in unrotated, unscaled
  // points. `toStyle` uses the same order, and the two must agree for the saved text to appear
  // where it was placed.
  const animatedStyle = useAnimatedStyle(() => ({
    transform: [
      {translateX: position.get().x},
      {translateY: position.get().y},
      {rotate: `${rotation.get()}rad`},
      {scale: scale.get()},
    ],
  }));
  return (
    <GestureDetector gesture={Gesture.Simultaneous(pan, rotate, pinch)}>
      <Animated.View onLayout={center} style={[style, animatedStyle]}>
        {children}
      </Animated.View>
    </GestureDetector>
  );
}
