import {BottomTabBarHeightContext} from '@react-navigation/bottom-tabs';
import {useContext, useRef} from 'react';
import {type LayoutChangeEvent, View, type ViewProps} from 'react-native';
import Animated, {useAnimatedStyle, useSharedValue} from 'react-native-reanimated';

import {IS_ANDROID} from '@/platform/target';
import {WINDOW_HEIGHT} from '@/platform/windowSize';
import {useKeyboardAnimationFix} from '@/ui/inputs/useKeyboardAnimationFix';

import {stickyPadding} from './stickyPadding';

/** A view whose content rides on the keyboard. The caller's style goes to the view and to the room around it. */
export function KeyboardStickyView({style, onLayout, ...props}: ViewProps) {
  const keyboard = useKeyboardAnimationFix();
  const tabBar = useContext(BottomTabBarHeightContext) ?? 0;
  const tabBarHeight = IS_ANDROID ? tabBar : 0;
  const distanceToBottom = useSharedValue<number | null>(null);
  const view = useRef<View>(null);

  const measure = (event: LayoutChangeEvent) => {
    onLayout?.(event);
    if (distanceToBottom.get() !== null) return;
    view.current?.measureInWindow((_x, y, _width, height) =>
      distanceToBottom.set(Math.max(0, WINDOW_HEIGHT - (y + height))),
    );
  };
  const aboveKeyboard = useAnimatedStyle(() => ({
    paddingBottom: stickyPadding({
      keyboardHeight: -keyboard.height.get(),
      distanceToBottom: distanceToBottom.get() ?? 0,
      tabBarHeight,
    }),
  }));
  return (
    <Animated.View style={[style, aboveKeyboard]}>
      <View {...props} ref={view} style={style} onLayout={measure} />
    </Animated.View>
  );
}
