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
import {AboveOverlays, useLayerCount} from './layers';
import {suppressNextClick} from './suppressNextClick';
import {useToastsTop} from './useToastOffset';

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
}

const GAP = 8;
/** A header's buttons stay free on both sides: one, and two where there is room. */
const BESIDE = 56;
const BESIDE_ON_WIDE = 75;
const WIDE = 375;
const SWIPEABLE_THRESHOLD = 50;
const SWIPE = {duration: 500};
/** A success that is told in the moment in which a screen or sheet opens belongs to it. */
const SAME_MOMENT_MS = 500;

const events = createEvents<{
  show: (toast: ShownToast) => void;
  hide: (id: string) => void;
  hideSuccesses: (toldBefore: number) => void;
}>();
const hide = (id: string) => events.emit('hide', id);
/** For a celebration, which tells the same better. */
const hideSuccesses = () => events.emit('hideSuccesses', Infinity);
/** For what opens: the user has gone on. */
const hideEarlierSuccesses = () => events.emit('hideSuccesses', Date.now() - SAME_MOMENT_MS);
let count = 0;

function show(options: ToastOptions): string {
  const id = `toast${++count}`;
  events.emit('show', {...options, id, shownAt: Date.now()});
  return id;
}

/** Whether a newer toast makes an older one needless: it says the same, or both only say that something went well. */
const replaces = (newer: ToastOptions, older: ToastOptions) =>
  !older.actionButton && newer.status === older.status && (newer.status === 'success' || newer.title === older.title);

/** Only so many can be read, and leave the screen to be seen. */
const MOST = 3;

function add(toasts: ShownToast[], toast: ShownToast): ShownToast[] {
  const others = toasts.filter(older => !replaces(toast, older));
  // What offers something stays until its time is over.
  const surplus = others.length < MOST ? undefined : others.find(({actionButton}) => !actionButton);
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
    hideSuccesses: toldBefore =>
      setToasts(current => current.filter(({status, shownAt}) => status !== 'success' || shownAt >= toldBefore)),
  });
  // While the app is in the background nobody can read.
  const [readableSince, setReadableSince] = useState(0);
  useAppStateEffect({
    onChange: useCallback(state => setReadableSince(state === 'active' ? Date.now() : Infinity), []),
  });
  const layers = useLayerCount();
  const layersBefore = useRef(layers);
  useEffect(() => {
    if (layers > layersBefore.current) hideEarlierSuccesses();
    layersBefore.current = layers;
  }, [layers]);

  const {width} = useWindowDimensions();
  const top = useSafeAreaInsets().top + useToastsTop() + GAP;
  const beside = width < WIDE ? BESIDE : BESIDE_ON_WIDE;
  return (
    <AboveOverlays>
      <View style={[styles.column, {top, left: beside, right: beside}]} pointerEvents="box-none">
        {toasts.map(toast => (
          <ToastCard key={toast.id} toast={toast} readableSince={readableSince} />
        ))}
      </View>
    </AboveOverlays>
  );
}

/** Android's "Time to take action" setting prolongs a toast that offers an action. */
function useDuration({duration = 5000, actionButton}: ToastOptions) {
  const [prolonged, setProlonged] = useState(duration);
  const hasAction = Boolean(actionButton);
  useEffect(() => {
    if (!IS_ANDROID || !hasAction) return;
    void AccessibilityInfo.getRecommendedTimeoutMillis(duration).then(recommended =>
      setProlonged(Math.max(duration, recommended)),
    );
  }, [hasAction, duration]);
  return prolonged;
}

function ToastCard({toast, readableSince}: {toast: ShownToast; readableSince: number}) {
  const {id, title, status, actionButton, shownAt} = toast;
  const duration = useDuration(toast);
  const readFrom = Math.max(shownAt, readableSince);
  useEffect(() => {
    if (readFrom === Infinity) return;
    const timer = setTimeout(hide, readFrom + duration - Date.now(), id);
    return () => clearTimeout(timer);
  }, [id, readFrom, duration]);
  const {width} = useWindowDimensions();
  // A toast that only moves above an overlay, or back, is there already.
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
 * Short messages at the top of the window, between the header's buttons, one below the other. So they lie on nothing that is
 * needed next: buttons, menus, tabs and what one writes in are further down. Any code shows one with `Toast.show`, which gives
 * the id for `Toast.hide`. One action tells one thing: there is none beside a celebration.
 */
export const Toast = {Container, show, hide, hideSuccesses, hideEarlierSuccesses};

const styles = StyleSheet.create({
  column: {position: 'absolute', gap: GAP},
});
