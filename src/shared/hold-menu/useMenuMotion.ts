import {useEffect} from 'react';
import {type SharedValue, useAnimatedStyle, useSharedValue, withSpring, withTiming} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

import {MENU_SPRING, MOVE_MS, RELEASE, SHIFT_SPRING} from './timing';

const timed = {duration: MOVE_MS};

export interface MenuMotionOptions {
  isOpen: boolean;
  /** Set while the copy in the menu's layer stands in for the entry. */
  isLifted: SharedValue<boolean>;
  /** Of the entry, which is still pressed when its menu opens. */
  scale: SharedValue<number>;
  onClosed: () => void;
}

/** Lifts the entry out of its list once its place is known, and puts it back. `shift` is how far it moves. */
export function useMenuMotion(shift: number | undefined, {isOpen, isLifted, scale, onClosed}: MenuMotionOptions) {
  const isPlaced = shift !== undefined;
  /** From where everything comes to rest, to where the entry stands in its list. */
  const offset = useSharedValue(0);
  const shown = useSharedValue(0);
  const grown = useSharedValue(0);
  useEffect(() => {
    if (!isOpen) {
      offset.set(withTiming(-(shift ?? 0), timed));
      grown.set(withTiming(0, timed));
      shown.set(
        withTiming(0, timed, isFinished => {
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
    grown.set(withSpring(1, MENU_SPRING));
    shown.set(withTiming(1, timed));
    // oxlint-disable-next-line react/exhaustive-deps -- a new place moves nothing: everything is there already
  }, [isOpen, isPlaced]);
  useEffect(() => () => isLifted.set(false), [isLifted]);

  return {
    dim: useAnimatedStyle(() => ({opacity: shown.get()})),
    stage: useAnimatedStyle(() => ({opacity: isLifted.get() ? 1 : 0, transform: [{translateY: offset.get()}]})),
    copy: useAnimatedStyle(() => ({transform: [{scale: scale.get()}]})),
    menu: useAnimatedStyle(() => ({opacity: shown.get(), transform: [{scale: grown.get()}]})),
  };
}
