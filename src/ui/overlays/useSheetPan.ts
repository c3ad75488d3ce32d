import {Gesture} from 'react-native-gesture-handler';
import type Animated from 'react-native-reanimated';
import {type AnimatedRef, scrollTo, type SharedValue, withTiming} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

import {heightAt, positionAt, restingPosition, SHEET_MOVE, snapHeights, type SnapPoint} from './sheetPositions';
import {suppressNextClick} from './suppressNextClick';

interface SheetPan {
  /** Where the sheet is now, between its snap points. */
  shown: SharedValue<number>;
  /** From then on it heeds no finger, which would end its movement before it is gone. */
  isClosing: SharedValue<boolean>;
  sheetHeight: SharedValue<number>;
  snapPoints: readonly SnapPoint[];
  canDragToClose: boolean;
  position: number;
  onPositionChange: (position: number) => void;
}

interface Content {
  scroller: AnimatedRef<Animated.ScrollView>;
  scrolled: SharedValue<number>;
}

/** Moves a sheet with the finger. Over its content, the content scrolls back to its start before the sheet follows. */
export function useSheetPan(
  {shown, isClosing, sheetHeight, snapPoints, canDragToClose, position, onPositionChange}: SheetPan,
  content?: Content,
) {
  return Gesture.Pan()
    .activeOffsetY([-8, 8])
    .failOffsetX([-16, 16])
    .onChange(event => {
      if (isClosing.get()) return;
      const heights = snapHeights(snapPoints, sheetHeight.get());
      const top = heights[heights.length - 1] ?? 0;
      const current = heightAt(shown.get(), heights);
      if (content && current >= top && (event.changeY < 0 || content.scrolled.get() > 0)) return;
      const lowest = canDragToClose ? 0 : (heights[0] ?? 0);
      shown.set(positionAt(Math.min(top, Math.max(lowest, current - event.changeY)), heights));
      if (content) scrollTo(content.scroller, 0, 0, false);
    })
    .onEnd(event => {
      scheduleOnRN(suppressNextClick);
      if (isClosing.get() || (content && content.scrolled.get() > 0)) return;
      const heights = snapHeights(snapPoints, sheetHeight.get());
      const next = restingPosition(heightAt(shown.get(), heights), event.velocityY, heights, canDragToClose);
      if (next === position) shown.set(withTiming(next, SHEET_MOVE));
      else scheduleOnRN(onPositionChange, next);
    });
}
