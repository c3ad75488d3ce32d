/*
 * Turns a vertical drag into a sheet position. Each step converts the position to a height, moves
 * it with the finger and converts it back, and the end picks the snap point to rest at. Gesture
 * callbacks work on shared values, and `scheduleOnRN` takes calls to ordinary functions back to
 * the React Native thread.
 */
import {Gesture} from 'react-native-gesture-handler';
import type Animated from 'react-native-reanimated';
import {type AnimatedRef, scrollTo, type SharedValue, withTiming} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

import {heightAt, positionAt, restingPosition, SHEET_ANIMATION, snapHeights, type SnapPoint} from './sheetPositions';
import {suppressNextClick} from './suppressNextClick';

interface SheetPan {
  /** The animated position, which is fractional between snap points. */
  currentPosition: SharedValue<number>;
  /** Ignores drags while closing, which would interrupt the closing animation. */
  isClosing: SharedValue<boolean>;
  sheetHeight: SharedValue<number>;
  snapPoints: readonly SnapPoint[];
  canDragToClose: boolean;
  position: number;
  onPositionChange: (position: number) => void;
}

interface Content {
  scroller: AnimatedRef<Animated.ScrollView>;
  scrollOffset: SharedValue<number>;
}

/** Lets the user drag a sheet. When dragging the content down, it scrolls to its start before the sheet moves. */
export function useSheetPan(
  {currentPosition, isClosing, sheetHeight, snapPoints, canDragToClose, position, onPositionChange}: SheetPan,
  content?: Content,
) {
  return Gesture.Pan()
    .activeOffsetY([-8, 8])
    .failOffsetX([-16, 16])
    .onChange(event => {
      if (isClosing.get()) return;
      const heights = snapHeights(snapPoints, sheetHeight.get());
      const top = heights[heights.length - 1] ?? 0;
      const current = heightAt(currentPosition.get(), heights);
      // At full height, the content keeps the drag while it goes up or is still scrolled.
      if (content && current >= top && (event.changeY < 0 || content.scrollOffset.get() > 0)) return;
      const lowest = canDragToClose ? 0 : (heights[0] ?? 0);
      // `changeY` grows downwards, so a height of 280 and a step of 10 give 270, kept between
      // `lowest` and `top`.
      currentPosition.set(positionAt(Math.min(top, Math.max(lowest, current - event.changeY)), heights));
      if (content) scrollTo(content.scroller, 0, 0, false);
    })
    .onEnd(event => {
      scheduleOnRN(suppressNextClick);
      if (isClosing.get() || (content && content.scrollOffset.get() > 0)) return;
      const heights = snapHeights(snapPoints, sheetHeight.get());
      const next = restingPosition(heightAt(currentPosition.get(), heights), event.velocityY, heights, canDragToClose);
      // An unchanged position isn't reported, so the sheet has to be animated back here.
      if (next === position) currentPosition.set(withTiming(next, SHEET_ANIMATION));
      else scheduleOnRN(onPositionChange, next);
    });
}
