import {useRef} from 'react';
import {Dimensions, type LayoutChangeEvent, View, type ViewProps} from 'react-native';
import Animated, {useAnimatedStyle, useSharedValue} from 'react-native-reanimated';

import {useKeyboardAnimationFix} from '@/ui/inputs/useKeyboardAnimationFix';

/** Moves its content up with the keyboard. `style` applies to the content and to its container. */
export function KeyboardStickyView({style, onLayout, ...props}: ViewProps) {
  const keyboard = useKeyboardAnimationFix();
  /** From the bottom of the container, which doesn't move, to the bottom of the window. */
  const distanceToBottom = useSharedValue<number | null>(null);
  const container = useRef<View>(null);

  const measure = (event: LayoutChangeEvent) => {
    onLayout?.(event);
    if (distanceToBottom.get() !== null) return;
    container.current?.measureInWindow((_x, y, _width, height) =>
      distanceToBottom.set(Math.max(0, Dimensions.get('window').height - (y + height))),
    );
  };
  const aboveKeyboard = useAnimatedStyle(() => {
    const height = -keyboard.height.get();
    // Not exactly the keyboard's height: some phones would skip the last frame.
    return {paddingBottom: height > 0 ? height - (distanceToBottom.get() ?? 0) - 0.001 : 0};
  });
  return (
    <Animated.View ref={container} style={[style, aboveKeyboard]}>
      <View {...props} style={style} onLayout={measure} />
    </Animated.View>
  );
}
