/*
 * Wraps content in a hold or tap gesture that shrinks it briefly and opens a `HoldMenu` for it.
 * The gesture runs `open`, which plays the haptic, waits for the keyboard to close and then sets
 * `isOpen`. Closing takes two steps: `onClose` clears `isOpen`, and `onClosed` calls `unmount`.
 * `scale` and `isLifted` are created here but shared with the menu, so the item and its copy can
 * be animated together.
 */
import {
  impactAsync,
  ImpactFeedbackStyle,
  notificationAsync,
  NotificationFeedbackType,
  selectionAsync,
} from 'expo-haptics';
import {type ReactNode, useMemo, useRef, useState} from 'react';
import {type StyleProp, View, type ViewStyle} from 'react-native';
import {Gesture, GestureDetector} from 'react-native-gesture-handler';
import {KeyboardController} from 'react-native-keyboard-controller';
import Animated, {useAnimatedStyle, useSharedValue, withDelay, withSequence, withTiming} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {suppressNextClick} from '@/ui/overlays/suppressNextClick';
import {usePresence} from '@/ui/overlays/usePresence';

import {HoldMenu} from './HoldMenu';
import type {HoldMenuItem} from './MenuRow';
import {HOLD_DELAY_MS, PRESS_MS, PRESSED_SCALE, RELEASE} from './timing';

type HapticFeedback = 'None' | 'Selection' | 'Light' | 'Medium' | 'Heavy' | 'Success' | 'Warning' | 'Error';

interface HoldItemProps {
  /**
   * Rendered a second time inside the menu, so state kept in these components isn't shared between
   * the item and its copy.
   */
  children: ReactNode;
  items: readonly HoldMenuItem[];
  /** Adds emoji reactions to the menu. */
  onReaction?: (emoji: string) => void;
  activateOn?: 'hold' | 'tap' | 'double-tap';
  hapticFeedback?: HapticFeedback;
  /** Opens the menu above the item. */
  bottom?: boolean;
  /** Keeps the item in place, even if the menu doesn't fit. */
  disableMove?: boolean;
  /** Closes the menu when the item is tapped. */
  closeOnTap?: boolean;
  containerStyles?: StyleProp<ViewStyle>;
}

/**
 * The early returns leave just "Light", "Medium" and "Heavy" for the last line, which are keys of
 * `ImpactFeedbackStyle`. The promises are dropped, so opening the menu doesn't wait for the
 * vibration.
 */
function playHaptic(kind: HapticFeedback) {
  if (kind === 'None') return;
  if (kind === 'Selection') return void selectionAsync();
  if (kind === 'Success' || kind === 'Warning' || kind === 'Error') {
    return void notificationAsync(NotificationFeedbackType[kind]);
  }
  void impactAsync(ImpactFeedbackStyle[kind]);
}

/** Opens a context menu when the item is held. */
export function HoldItem({
  children,
  activateOn = 'hold',
  hapticFeedback = 'Medium',
  containerStyles,
  ...menu
}: HoldItemProps) {
  // Refers to the outer view, which isn't scaled, so the press animation on the inner view doesn't
  // distort its measured size.
  const itemRef = useRef<View>(null);
  const [isOpen, setIsOpen] = useState(false);
  const {isRendered, unmount} = usePresence(isOpen);
  const scale = useSharedValue(1);
  /** Hides the item while the menu shows a copy of it. */
  const isLifted = useSharedValue(false);
  // True from a recognized tap until its animation ends, so that further taps in between don't
  // restart it.
  const isTapped = useSharedValue(false);

  const open = useLatestCallback(async () => {
    playHaptic(hapticFeedback);
    // The item moves when the keyboard closes, so wait before measuring it.
    await KeyboardController.dismiss();
    setIsOpen(true);
  });

  const gesture = useMemo(() => {
    // The shrinking starts after `HOLD_DELAY_MS` and takes `PRESS_MS`. The minimum duration is
    // their sum, so the menu opens when the item reaches its smallest size. `onFinalize` also runs
    // for a press that was too short or cancelled, and brings the scale back to 1. `onEnd` follows
    // an activated hold, whose release could otherwise still count as a click.
    if (activateOn === 'hold') {
      return Gesture.LongPress()
        .withTestId('hold-item')
        .minDuration(HOLD_DELAY_MS + PRESS_MS)
        .onBegin(() => scale.set(withDelay(HOLD_DELAY_MS, withTiming(PRESSED_SCALE, {duration: PRESS_MS}))))
        .onStart(() => scheduleOnRN(open))
        .onEnd(() => scheduleOnRN(suppressNextClick))
        .onFinalize(() => scale.set(withTiming(1, RELEASE)));
    }
    // A tap is over before a press could be seen, so the whole animation plays afterwards and the
    // menu opens at its end.
    return Gesture.Tap()
      .withTestId('hold-item')
      .numberOfTaps(activateOn === 'tap' ? 1 : 2)
      .onEnd(() => {
        if (isTapped.get()) return;
        isTapped.set(true);
        const press = withTiming(PRESSED_SCALE, {duration: PRESS_MS});
        const release = withTiming(1, RELEASE, isFinished => {
          isTapped.set(false);
          // `isFinished` is false if another animation takes over `scale`. The menu then stays
          // closed, but `isTapped` is cleared either way, so the next tap works.
          if (isFinished) scheduleOnRN(open);
        });
        scale.set(withSequence(press, release));
      });
  }, [activateOn, isTapped, open, scale]);

  // The item turns transparent instead of being removed, so it keeps its space in the layout while
  // the copy is shown.
  const style = useAnimatedStyle(() => ({opacity: isLifted.get() ? 0 : 1, transform: [{scale: scale.get()}]}));
  return (
    <>
      <GestureDetector gesture={gesture} touchAction="manipulation" userSelect="none" enableContextMenu={false}>
        <View ref={itemRef} collapsable={false} style={containerStyles}>
          <Animated.View style={style}>{children}</Animated.View>
        </View>
      </GestureDetector>
      {isRendered && (
        <HoldMenu
          {...menu}
          itemRef={itemRef}
          isOpen={isOpen}
          isLifted={isLifted}
          scale={scale}
          onClose={() => setIsOpen(false)}
          onClosed={unmount}
        >
          {children}
        </HoldMenu>
      )}
    </>
  );
}
