/*
 * Lays the pages side by side and lets the user drag them sideways or down. During a drag, the
 * gestures move two shared values on the UI thread, and React hears only of the start and the
 * outcome. The parent owns `page`: after a swipe it is told the target, and passing a new `page`
 * back animates `position` to it, just as when a story ends without a gesture. Only the first of
 * the two gestures to activate takes effect.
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

interface SwipeablePagesProps {
  page: number;
  count: number;
  renderPage: (page: number) => ReactNode;
  /** Called with the index of an adjacent page, or one beyond the last. */
  onPageChange: (page: number) => void;
  /** Called when a drag starts and ends. */
  onPauseChange: (isPaused: boolean) => void;
  onClose: () => void;
}

const settleTiming = {duration: 250};
/** Distance before a touch counts as a drag. */
const SLOP = 12;
/** Distance to drag the pages down to close them. A fast swipe needs less. */
const CLOSING_DISTANCE = 120;
const FLICK_VELOCITY = 800;

/** Drag sideways to change the page, or down to close. */
export function SwipeablePages({page, count, renderPage, onPageChange, onPauseChange, onClose}: SwipeablePagesProps) {
  const {width, height} = useWindowDimensions();
  // In pages, not pixels, and fractional during a drag: 1.5 is halfway between pages 1 and 2.
  const position = useSharedValue(page);
  const offsetY = useSharedValue(0);
  useEffect(() => {
    position.set(withTiming(page, settleTiming));
  }, [page, position]);

  const begin = useLatestCallback(() => onPauseChange(true));
  const end = useLatestCallback((targetPage: number, isClosed: boolean) => {
    // On the web, releasing a drag can be followed by a click, which would step to another story.
    suppressNextClick();
    // Comes before closing or changing the page, so the viewer isn't left paused.
    onPauseChange(false);
    if (isClosed) onClose();
    else if (targetPage !== page) onPageChange(targetPage);
  });

  const start = () => {
    'worklet';
    // Gesture callbacks run on the UI thread, while `begin` calls into React, so it has to be
    // scheduled on the JS thread.
    scheduleOnRN(begin);
  };
  /** Resets the pages if the gesture is cancelled. */
  const finalize = (_event: unknown, isDone: boolean) => {
    'worklet';
    // After a successful gesture, `onEnd` has already chosen where the pages settle, and resetting
    // them here would undo that.
    if (isDone) return;
    offsetY.set(withTiming(0, settleTiming));
    position.set(withTiming(page, settleTiming));
    scheduleOnRN(onPauseChange, false);
  };

  // Gives up if the finger moves 12 points up or down first. The pages can be pulled 0.2 beyond
  // either end: with three groups, `position` stays between -0.2 and 2.2.
  const sideways = Gesture.Pan()
    .maxPointers(1)
    .activeOffsetX([-SLOP, SLOP])
    .failOffsetY([-SLOP, SLOP])
    .onStart(start)
    .onUpdate(({translationX}) => position.set(clamp(page - translationX / width, -0.2, count - 0.8)))
    .onEnd(({translationX, velocityX}) => {
      const isPageChange = Math.abs(translationX) > width / 3 || Math.abs(velocityX) > FLICK_VELOCITY;
      // Dragging left gives a negative translation and leads to the next page: on a width of 390,
      // -150 exceeds a third, so page 1 becomes 2.
      const targetPage = isPageChange ? page - Math.sign(translationX) : page;
      // The animation stops at the last page, while `end` gets the target unclamped. From page 2
      // of three, a swipe left passes on 3, which tells the parent that the user went past the
      // end.
      position.set(withTiming(clamp(targetPage, 0, count - 1), settleTiming));
      scheduleOnRN(end, targetPage, false);
    })
    .onFinalize(finalize);
  const downwards = Gesture.Pan()
    .maxPointers(1)
    .activeOffsetY(SLOP)
    .failOffsetX([-SLOP, SLOP])
    .onStart(start)
    .onUpdate(({translationY}) => offsetY.set(Math.max(0, translationY)))
    .onEnd(({translationY, velocityY}) => {
      // Either is enough: a slow drag of more than 120, or a short but fast swipe.
      const isClosed = translationY > CLOSING_DISTANCE || velocityY > FLICK_VELOCITY;
      // When closing, the pages go on sliding out by the full height instead of springing back.
      offsetY.set(withTiming(isClosed ? height : 0, settleTiming));
      scheduleOnRN(end, page, isClosed);
    })
    .onFinalize(finalize);

  // The corners reach their full radius at the closing distance: 60 down gives 12, and 120 or more
  // gives 24. The scale shrinks over the whole height instead.
  const style = useAnimatedStyle(() => ({
    borderRadius: interpolate(offsetY.get(), [0, CLOSING_DISTANCE], [0, 24], 'clamp'),
    transform: [{translateY: offsetY.get()}, {scale: interpolate(offsetY.get(), [0, height], [1, 0.7])}],
  }));
  // Mounts the neighbors so that a drag has something to reveal. Keyed by index, a neighbor that
  // becomes current isn't mounted again.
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
  // Page 2 at position 1.5 and width 390 sits 195 to the right, so half of it is visible.
  const style = useAnimatedStyle(() => ({transform: [{translateX: (page - position.get()) * width}]}));
  return (
    <Animated.View style={[StyleSheet.absoluteFill, style]} aria-hidden={!isCurrent}>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({pages: {backgroundColor: 'black', overflow: 'hidden'}});
