import {useEffect} from 'react';
import {type SharedValue, useAnimatedStyle, useSharedValue, withSpring, withTiming} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

import {MENU_SPRING, MOVE_MS, RELEASE, SHIFT_SPRING} from './timing';

const timing = {duration: MOVE_MS};

export interface MenuAnimationOptions {
  isOpen: boolean;
  /** Hides the item while the menu shows a copy of it. */
  isLifted: SharedValue<boolean>;
  /** The item's scale, as it is still pressed when the menu opens. */
  scale: SharedValue<number>;
  onClosed: () => void;
}

/**
 * Animates the item from its list position to the menu's layout, and back on closing. `shift` is the distance, or
 * undefined before the layout is known.
 */
export function useMenuAnimation(shift: number | undefined, {isOpen, isLifted, scale, onClosed}: MenuAnimationOptions) {
  const isPlaced = shift !== undefined;
  /** Distance from the final position. */
  const offset = useSharedValue(0);
  const opacity = useSharedValue(0);
  const menuScale = useSharedValue(0);
  useEffect(() => {
    if (!isOpen) {
      offset.set(withTiming(-(shift ?? 0), timing));
      menuScale.set(withTiming(0, timing));
      opacity.set(
        withTiming(0, timing, isFinished => {
          if (!isFinished) return;
          isLifted.set(false);
          scheduleOnRN(onClosed);
        }),
      );
      return;
    }
    if (!isPlaced) return;
    isLifted.set(true);
    offset.set(-shift);
    offset.set(withSpring(0, SHIFT_SPRING));
    scale.set(withTiming(1, RELEASE));
    menuScale.set(withSpring(1, MENU_SPRING));
    opacity.set(withTiming(1, timing));
    // oxlint-disable-next-line react/exhaustive-deps -- a new layout while open isn't animated
  }, [isOpen, isPlaced]);
  useEffect(() => () => isLifted.set(false), [isLifted]);

  return {
    dim: useAnimatedStyle(() => ({opacity: opacity.get()})),
    stage: useAnimatedStyle(() => ({opacity: isLifted.get() ? 1 : 0, transform: [{translateY: offset.get()}]})),
    copy: useAnimatedStyle(() => ({transform: [{scale: scale.get()}]})),
    menu: useAnimatedStyle(() => ({opacity: opacity.get(), transform: [{scale: menuScale.get()}]})),
  };
}
