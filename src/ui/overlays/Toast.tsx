import {notificationAsync, NotificationFeedbackType} from 'expo-haptics';
import {type ReactNode, useCallback, useEffect, useState} from 'react';
import {StyleSheet, useWindowDimensions} from 'react-native';
import {Gesture, GestureDetector} from 'react-native-gesture-handler';
import Animated, {FadeOut, SlideInDown, useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {scheduleOnRN} from 'react-native-worklets';

import {createEvents, useEvents} from '@/core/events';
import {IS_IOS} from '@/platform/target';

import {useKeyboardAnimationFix} from '../inputs/useKeyboardAnimationFix';
import {Alert, type AlertVariant} from './Alert';
import {useBottomBars} from './bottomBars';
import {AboveOverlays} from './layers';
import {swallowClick} from './swallowClick';

interface ToastOptions {
  title: ReactNode;
  status?: AlertVariant;
  /** In milliseconds. */
  duration?: number;
  /** The toast stays when it is pressed, unless the handler calls `hide`. */
  actionButton?: {label: ReactNode; onPress: (toast: {hide: () => void}) => void};
}

interface ShownToast extends ToastOptions {
  id: string;
  shownAt: number;
  /** As measured. */
  height?: number;
}

const BOTTOM_GAP = 20;
const OVERLAP = 12;
const SCALE_FACTOR = 0.03;
const SWIPEABLE_THRESHOLD = 50;
const SWIPE = {duration: 500};

const events = createEvents<{
  show: (toast: ShownToast) => void;
  hide: (id: string) => void;
  hideSuccesses: () => void;
}>();
const hide = (id: string) => events.emit('hide', id);
/** For a celebration, which would lie below what has told of its reason. */
const hideSuccesses = () => events.emit('hideSuccesses');
let count = 0;

function show(options: ToastOptions): string {
  const id = `toast${++count}`;
  events.emit('show', {...options, id, shownAt: Date.now()});
  setTimeout(hide, options.duration ?? 5000, id);
  return id;
}

const haptics = {
  success: NotificationFeedbackType.Success,
  error: NotificationFeedbackType.Error,
  warning: NotificationFeedbackType.Warning,
  info: undefined,
};

function playHaptic(status: AlertVariant = 'info') {
  const kind = haptics[status];
  if (IS_IOS && kind) void notificationAsync(kind);
}

function Container() {
  const [toasts, setToasts] = useState<ShownToast[]>([]);
  useEvents(events, {
    show: toast => {
      setToasts(current => [...current, toast]);
      playHaptic(toast.status);
    },
    hide: id => setToasts(current => current.filter(toast => toast.id !== id)),
    hideSuccesses: () => setToasts(current => current.filter(({status}) => status !== 'success')),
  });
  const measure = useCallback(
    (id: string, height: number) =>
      setToasts(current => current.map(toast => (toast.id === id ? {...toast, height} : toast))),
    [],
  );

  const insets = useSafeAreaInsets();
  const keyboard = useKeyboardAnimationFix();
  const tallest = useSharedValue(0);
  const tallestNow = Math.max(0, ...toasts.map(toast => toast.height ?? 0));
  useEffect(() => tallest.set(withTiming(tallestNow)), [tallest, tallestNow]);
  const {top, riding} = useBottomBars();
  const edge = useSharedValue(insets.bottom);
  const edgeNow = Math.max(insets.bottom, top);
  useEffect(() => edge.set(withTiming(edgeNow)), [edge, edgeNow]);
  // All toasts hang from one line, which rises with the tallest, with the keyboard, and with what stands at the bottom.
  const lineStyle = useAnimatedStyle(() => {
    const keyboardHeight = -keyboard.height.get();
    const keyboardEdge = keyboardHeight > 0 ? keyboardHeight + riding : 0;
    return {bottom: Math.max(edge.get(), keyboardEdge) + tallest.get() + BOTTOM_GAP};
  });

  return (
    <AboveOverlays>
      <Animated.View style={[styles.line, lineStyle]} pointerEvents="box-none">
        {toasts.map((toast, index) => (
          <ToastCard
            key={toast.id}
            toast={toast}
            depth={toasts.length - 1 - index}
            coverHeight={toasts.at(-1)?.height}
            onMeasure={measure}
          />
        ))}
      </Animated.View>
    </AboveOverlays>
  );
}

interface ToastCardProps {
  toast: ShownToast;
  /** How many newer toasts stand before it. */
  depth: number;
  /** Of the newest. What is longer would show below it. */
  coverHeight?: number;
  onMeasure: (id: string, height: number) => void;
}

function ToastCard({toast, depth, coverHeight, onMeasure}: ToastCardProps) {
  const {id, title, status, actionButton} = toast;
  const {width} = useWindowDimensions();
  // A toast that only moves above an overlay, or back, is there already.
  const [isNew] = useState(() => Date.now() - toast.shownAt < 100);
  const place = useSharedValue(depth);
  useEffect(() => place.set(withTiming(depth)), [place, depth]);

  const offset = useSharedValue(0);
  const isLeaving = useSharedValue(false);
  const swipe = Gesture.Pan()
    .enabled(depth === 0)
    .activeOffsetX([-8, 8])
    .onUpdate(({translationX}) => {
      if (isLeaving.get()) return;
      if (Math.abs(translationX) <= SWIPEABLE_THRESHOLD) {
        offset.set(translationX);
        return;
      }
      isLeaving.set(true);
      offset.set(
        withTiming(Math.sign(translationX) * width, SWIPE, isFinished => {
          if (isFinished) scheduleOnRN(hide, id);
        }),
      );
    })
    .onEnd(() => scheduleOnRN(swallowClick))
    .onFinalize(() => {
      if (!isLeaving.get()) offset.set(withTiming(0, SWIPE));
    });

  const placeStyle = useAnimatedStyle(() => ({
    transform: [
      {translateX: offset.get()},
      {translateY: -place.get() * OVERLAP},
      {scale: 1 - place.get() * SCALE_FACTOR},
    ],
  }));

  return (
    <Animated.View
      entering={isNew ? SlideInDown.springify().mass(0.35).duration(600) : undefined}
      exiting={FadeOut}
      style={styles.toast}
      pointerEvents="box-none"
    >
      <GestureDetector gesture={swipe}>
        <Animated.View
          style={[placeStyle, depth > 0 && [styles.covered, {maxHeight: coverHeight}]]}
          accessibilityLiveRegion="polite"
          role="alert"
        >
          <Alert
            variant={status}
            text={title}
            maxLines={4}
            mx="$16"
            action={
              actionButton && {label: actionButton.label, onPress: () => actionButton.onPress({hide: () => hide(id)})}
            }
            onLayout={event => onMeasure(id, event.nativeEvent.layout.height)}
          />
        </Animated.View>
      </GestureDetector>
    </Animated.View>
  );
}

/** Short messages at the bottom of the screen. Any code shows one with `Toast.show`, which gives the id for `Toast.hide`. */
export const Toast = {Container, show, hide, hideSuccesses};

const styles = StyleSheet.create({
  line: {position: 'absolute', left: 0, right: 0, height: 0},
  covered: {overflow: 'hidden'},
  toast: {position: 'absolute', top: 0, left: 0, right: 0},
});
