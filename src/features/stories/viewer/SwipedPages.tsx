/*
 * Shows the current page together with its neighbours and lets one finger drag them. Two pan
 * gestures race: the sideways one writes `position`, the downward one writes `down`, and the
 * animated styles read both without a React render. On release the gesture animates to its resting
 * value and schedules `end`, which reports a page change or a close to the parent. The parent owns
 * `page`; when it changes, an effect animates `position` to it.
 */
import {type ReactNode, useEffect} from 'react';
import {StyleSheet, useWindowDimensions} from 'react-native';
import {Gesture, GestureDetector} from 'react-native-gesture-handler';
import Animated, {
  clamp,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {suppressNextClick} from '@/ui/overlays/suppressNextClick';

interface SwipedPagesProps {
  page: number;
  count: number;
  renderPage: (page: number) => ReactNode;
  /** Told a page beside the present one, or one beyond the last. */
  onPageChange: (page: number) => void;
  /** Told when a finger begins to drag, and when it lets go. */
  onHold: (isHeld: boolean) => void;
  onClose: () => void;
}

const settle = {duration: 250};
/** How far a finger goes before it drags. */
const SLOP = 12;
/** How far the pages are dragged down to close them; with a flick, less is enough. */
const CLOSING_DISTANCE = 120;
const FLICK = 800;

/** Pages side by side: dragged sideways, the next one comes; dragged down, all of them go. */
export function SwipedPages({page, count, renderPage, onPageChange, onHold, onClose}: SwipedPagesProps) {
  const {width, height} = useWindowDimensions();
  // Measured in pages, not pixels: 2.25 means a quarter of the way from page 2 to page 3.
  const position = useSharedValue(page);
  const down = useSharedValue(0);
  useEffect(() => {
    position.set(withTiming(page, settle));
  }, [page, position]);

  const begin = useLatestCallback(() => onHold(true));
  const end = useLatestCallback((turnedTo: number, isClosed: boolean) => {
    suppressNextClick();
    onHold(false);
    if (isClosed) onClose();
    else if (turnedTo !== page) onPageChange(turnedTo);
  });

  // Declared apart from the gesture chain, so it needs its own worklet directive to run on the UI
  // thread. React callbacks are reached through `scheduleOnRN`.
  const start = () => {
    'worklet';
    scheduleOnRN(begin);
  };
  /** Whatever ends a drag, the pages come to rest. */
  const finalize = (_event: unknown, isDone: boolean) => {
    'worklet';
    // A completed gesture has already set its resting values in `onEnd`; resetting here would undo
    // the turn or the close.
    if (isDone) return;
    down.set(withTiming(0, settle));
    position.set(withTiming(page, settle));
    scheduleOnRN(onHold, false);
  };

  const sideways = Gesture.Pan()
    .maxPointers(1)
    .activeOffsetX([-SLOP, SLOP])
    .failOffsetY([-SLOP, SLOP])
    .onStart(start)
    .onUpdate(({translationX}) => position.set(clamp(page - translationX / width, -0.2, count - 0.8)))
    .onEnd(({translationX, velocityX}) => {
      // On a screen 390 wide, a drag of more than 130 turns the page, and so does a shorter but
      // fast one. Dragging left gives a negative translation, so subtracting its sign leads to the
      // next page.
      const isTurned = Math.abs(translationX) > width / 3 || Math.abs(velocityX) > FLICK;
      const turnedTo = isTurned ? page - Math.sign(translationX) : page;
      // The animation stops at the last page, but `end` gets the unclamped number. With 5 pages, a
      // swipe past page 4 settles on 4 and reports 5.
      position.set(withTiming(clamp(turnedTo, 0, count - 1), settle));
      scheduleOnRN(end, turnedTo, false);
    })
    .onFinalize(finalize);
  const downwards = Gesture.Pan()
    .maxPointers(1)
    .activeOffsetY(SLOP)
    .failOffsetX([-SLOP, SLOP])
    .onStart(start)
    .onUpdate(({translationY}) => down.set(Math.max(0, translationY)))
    .onEnd(({translationY, velocityY}) => {
      const isClosed = translationY > CLOSING_DISTANCE || velocityY > FLICK;
      down.set(withTiming(isClosed ? height : 0, settle));
      scheduleOnRN(end, page, isClosed);
    })
    .onFinalize(finalize);

  const style = useAnimatedStyle(() => ({
    borderRadius: interpolate(down.get(), [0, CLOSING_DISTANCE], [0, 24], 'clamp'),
    transform: [{translateY: down.get()}, {scale: interpolate(down.get(), [0, height], [1, 0.7])}],
  }));
  // Page 0 of 5 gives 0 and 1. Keys are page numbers, so a neighbour stays mounted when it becomes
  // the current page.
  const near = [page - 1, page, page + 1].filter(one => one >= 0 && one < count);
  return (
    <GestureDetector gesture={Gesture.Race(sideways, downwards)}>
      <Animated.View style={[StyleSheet.absoluteFill, styles.pages, style]}>
        {near.map(one => (
          <Page key={one} page={one} position={position} width={width} isCurrent={one === page}>
            {renderPage(one)}
          </Page>
        ))}
      </Animated.View>
    </GestureDetector>
  );
}

interface PageProps {
  page: number;
  position: SharedValue<number>;
  width: number;
  isCurrent: boolean;
  children: ReactNode;
}

function Page({page, position, width, isCurrent, children}: PageProps) {
  // With a width of 400 and a position of 2.25, page 2 sits at -100 and page 3 at 300.
  const style = useAnimatedStyle(() => ({transform: [{translateX: (page - position.get()) * width}]}));
  return (
    <Animated.View style={[StyleSheet.absoluteFill, style]} aria-hidden={!isCurrent}>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({pages: {backgroundColor: 'black', overflow: 'hidden'}});
