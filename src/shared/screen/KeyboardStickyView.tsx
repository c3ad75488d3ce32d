import {useRef} from 'react';
import {Dimensions, type LayoutChangeEvent, View, type ViewProps} from 'react-native';
import Animated, {useAnimatedStyle, useSharedValue} from 'react-native-reanimated';

import {useKeyboardAnimationFix} from '@/ui/inputs/useKeyboardAnimationFix';

/** A view whose content rides on the keyboard. The caller's style goes to the view and to the room around it. */
export function KeyboardStickyView({style, onLayout, ...props}: ViewProps) {
  const keyboard = useKeyboardAnimationFix();
  /** From the room's lower edge, which never moves, to the window's. */
  const distanceToBottom = useSharedValue<number | null>(null);
  const room = useRef<View>(null);

  const measure = (event: LayoutChangeEvent) => {
    onLayout?.(event);
    if (distanceToBottom.get() !== null) return;
    room.current?.measureInWindow((_x, y, _width, height) =>
      distanceToBottom.set(Math.max(0, Dimensions.get('window').height - (y + height))),
    );
  };
  const aboveKeyboard = useAnimatedStyle(() => {
    const height = -keyboard.height.get();
    // Never exactly the keyboard's height: some phones then leave out the last frame.
    return {paddingBottom: height > 0 ? height - (distanceToBottom.get() ?? 0) - 0.001 : 0};
  });
  return (
    <Animated.View ref={room} style={[style, aboveKeyboard]}>
      <View {...props} style={style} onLayout={measure} />
    </Animated.View>
  );
}
