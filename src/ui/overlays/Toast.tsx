import {notificationAsync, NotificationFeedbackType} from 'expo-haptics';
import {type ReactNode, useCallback, useEffect, useRef, useState} from 'react';
import {AccessibilityInfo, StyleSheet, useWindowDimensions, View} from 'react-native';
import {Gesture, GestureDetector} from 'react-native-gesture-handler';
import Animated, {
  FadeOut,
  LinearTransition,
  SlideInUp,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {scheduleOnRN} from 'react-native-worklets';

import {createEvents, useEvents} from '@/core/events';
import {useAppStateEffect} from '@/core/useAppStateEffect';
import {IS_ANDROID, IS_IOS} from '@/platform/target';

import {Alert, type AlertVariant} from './Alert';
import {ignoreDoublePress} from './doublePress';
import {AboveOverlays, useOverlayCount} from './openOverlays';
import {suppressNextClick} from './suppressNextClick';
import {useToastsTop} from './useToastOffset';

interface ToastOptions {
  title: ReactNode;
  status?: AlertVariant;
  duration?: number;
  /** Pressing the button doesn't hide the toast; call `hide` for that. */
  actionButton?: {label: ReactNode; onPress: (toast: {hide: () => void}) => void};
}

interface ShownToast extends ToastOptions {
  id: string;
  shownAt: number;
}

const GAP = 8;
/** Keeps the header's buttons uncovered: one per side, or two on wide screens. */
const SIDE_MARGIN = 56;
const WIDE_SIDE_MARGIN = 75;
const WIDE_SCREEN = 375;
const SWIPEABLE_THRESHOLD = 50;
const SWIPE = {duration: 500};
/** A success toast this recent belongs to the screen or sheet that is opening. */
const SAME_MOMENT_MS = 500;

const events = createEvents<{
  show: (toast: ShownToast) => void;
  hide: (id: string) => void;
  hideSuccesses: (shownBefore: number) => void;
}>();
const hide = (id: string) => events.emit('hide', id);
/** For celebrations, which make success toasts redundant. */
const hideSuccesses = () => events.emit('hideSuccesses', Infinity);
/** Call it when a screen or overlay opens: earlier success toasts are outdated. */
const hideEarlierSuccesses = () => events.emit('hideSuccesses', Date.now() - SAME_MOMENT_MS);
let count = 0;

function show(options: ToastOptions): string {
  const id = `toast${++count}`;
  events.emit('show', {...options, id, shownAt: Date.now()});
  return id;
}

/** A new toast replaces one with the same text, and any earlier success toast. */
const replaces = (newer: ToastOptions, older: ToastOptions) =>
  !older.actionButton && newer.status === older.status && (newer.status === 'success' || newer.title === older.title);

const MAX_TOASTS = 3;

function add(toasts: ShownToast[], toast: ShownToast): ShownToast[] {
  const others = toasts.filter(older => !replaces(toast, older));
  // Never drop a toast with an action early.
  const surplus = others.length < MAX_TOASTS ? undefined : others.find(({actionButton}) => !actionButton);
  return [...others.filter(older => older !== surplus), toast];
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
      setToasts(current => add(current, toast));
      playHaptic(toast.status);
    },
    hide: id => setToasts(current => current.filter(toast => toast.id !== id)),
    hideSuccesses: shownBefore =>
      setToasts(current => current.filter(({status, shownAt}) => status !== 'success' || shownAt >= shownBefore)),
  });
  // Toasts don't time out while the app is in the background.
  const [activeSince, setActiveSince] = useState(0);
  useAppStateEffect({
    onChange: useCallback(state => setActiveSince(state === 'active' ? Date.now() : Infinity), []),
  });
  const layers = useOverlayCount();
  const layersBefore = useRef(layers);
  useEffect(() => {
    if (layers > layersBefore.current) hideEarlierSuccesses();
    layersBefore.current = layers;
  }, [layers]);

  const {width} = useWindowDimensions();
  const top = useSafeAreaInsets().top + useToastsTop() + GAP;
  const sideMargin = width < WIDE_SCREEN ? SIDE_MARGIN : WIDE_SIDE_MARGIN;
  return (
    <AboveOverlays>
      <View style={[styles.column, {top, left: sideMargin, right: sideMargin}]} pointerEvents="box-none">
        {toasts.map(toast => (
          <ToastCard key={toast.id} toast={toast} activeSince={activeSince} />
        ))}
      </View>
    </AboveOverlays>
  );
}

/** Android's "Time to take action" setting prolongs a toast that offers an action. */
function useDuration({duration = 5000, actionButton}: ToastOptions) {
  const [extended, setExtended] = useState(duration);
  const hasAction = Boolean(actionButton);
  useEffect(() => {
    if (!IS_ANDROID || !hasAction) return;
    void AccessibilityInfo.getRecommendedTimeoutMillis(duration).then(recommended =>
      setExtended(Math.max(duration, recommended)),
    );
  }, [hasAction, duration]);
  return extended;
}

function ToastCard({toast, activeSince}: {toast: ShownToast; activeSince: number}) {
  const {id, title, status, actionButton, shownAt} = toast;
  const duration = useDuration(toast);
  const startsAt = Math.max(shownAt, activeSince);
  useEffect(() => {
    if (startsAt === Infinity) return;
    const timer = setTimeout(hide, startsAt + duration - Date.now(), id);
    return () => clearTimeout(timer);
  }, [id, startsAt, duration]);
  const {width} = useWindowDimensions();
  // Don't animate again when a toast moves into or out of an overlay.
  const [isNew] = useState(() => Date.now() - shownAt < 100);

  const offset = useSharedValue(0);
  const isLeaving = useSharedValue(false);
  const swipe = Gesture.Pan()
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
    .onEnd(() => scheduleOnRN(suppressNextClick))
    .onFinalize(() => {
      if (!isLeaving.get()) offset.set(withTiming(0, SWIPE));
    });
  const swipedStyle = useAnimatedStyle(() => ({transform: [{translateX: offset.get()}]}));

  const hideByPress = () => {
    hide(id);
    ignoreDoublePress();
  };
  return (
    <Animated.View
      entering={isNew ? SlideInUp.springify().mass(0.35).duration(600) : undefined}
      exiting={FadeOut}
      layout={LinearTransition}
      pointerEvents="box-none"
    >
      <GestureDetector gesture={swipe}>
        <Animated.View style={swipedStyle} accessibilityLiveRegion="polite" role="alert">
          <Alert
            variant={status}
            text={title}
            action={
              actionButton && {label: actionButton.label, onPress: () => actionButton.onPress({hide: hideByPress})}
            }
          />
        </Animated.View>
      </GestureDetector>
    </Animated.View>
  );
}

/**
 * Short messages at the top of the screen, where they cover no buttons, menus or text fields. `Toast.show` can be
 * called from anywhere and returns the id for `Toast.hide`. Don't add a toast to a celebration: confirm each action
 * only once.
 */
export const Toast = {Container, show, hide, hideSuccesses, hideEarlierSuccesses};

const styles = StyleSheet.create({
  column: {position: 'absolute', gap: GAP},
});
