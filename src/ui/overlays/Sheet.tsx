import {type ReactNode, useEffect, useRef, useState} from 'react';
import {type DimensionValue, Keyboard, StyleSheet, useWindowDimensions, View, type ViewStyle} from 'react-native';
import {Gesture, GestureDetector} from 'react-native-gesture-handler';
import Animated, {
  interpolate,
  useAnimatedRef,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

import {useLatestCallback} from '@/core/react/useLatestCallback';

import {useKeyboardAnimationFix} from '../inputs/useKeyboardAnimationFix';
import {Backdrop} from './Backdrop';
import {isTyping} from './isTyping';
import {heightAt, SHEET_MOVE, type SnapPoint, snapHeights} from './sheetPositions';
import {useSheetPan} from './useSheetPan';

const CLOSED = -1;

export interface SheetProps {
  /** The snap point where the sheet stands, by its place in `snapPoints`; -1 is closed. */
  position: number;
  /** Called when the user has dragged the sheet to another snap point, or closed it. */
  onPositionChange: (position: number) => void;
  /** Called when the sheet has left the screen. */
  onClosed?: () => void;
  snapPoints?: readonly SnapPoint[];
  /** Its whole height, for a sheet that is not as tall as its content. */
  height?: DimensionValue;
  canDragToClose?: boolean;
  /** The screen behind is dimmed, and takes no touches, from this snap point up. */
  dimmedFrom?: number;
  dimColor: string;
  onPressOutside?: () => void;
  /** Stands above the scrolling content. The sheet can always be dragged by it, and by the footer. */
  header?: ReactNode;
  /** Stays at the bottom edge of what shows of the sheet. */
  footer?: ReactNode;
  style?: ViewStyle;
  children: ReactNode;
}

/**
 * A sheet at the bottom edge of what it stands in. Its `position` may change at any moment, also while it moves. It is as
 * tall as its content, up to nearly the whole height; what is taller scrolls.
 */
export function Sheet({
  position,
  onPositionChange,
  onClosed,
  snapPoints = ['content'],
  height,
  canDragToClose = true,
  dimmedFrom = 0,
  dimColor,
  onPressOutside,
  header,
  footer,
  style,
  children,
}: SheetProps) {
  const window = useWindowDimensions();
  const sheetHeight = useSharedValue(window.height);
  const shown = useSharedValue(CLOSED);
  const isClosing = useSharedValue(false);
  const keyboard = useKeyboardAnimationFix();

  const reportClosed = useLatestCallback(onClosed);
  useEffect(() => {
    isClosing.set(position === CLOSED);
    shown.set(
      withTiming(position, SHEET_MOVE, isFinished => {
        if (isFinished && position === CLOSED) scheduleOnRN(reportClosed);
      }),
    );
  }, [position, shown, isClosing, reportClosed]);

  // Beside a sheet that someone writes in, the first press only ends the writing.
  const wasTyping = useRef(false);
  const pressOutside = () => {
    if (wasTyping.current) Keyboard.dismiss();
    else onPressOutside?.();
  };

  const scroller = useAnimatedRef<Animated.ScrollView>();
  const scrolled = useSharedValue(0);
  const followScroll = useAnimatedScrollHandler(event => scrolled.set(event.contentOffset.y));
  const [scrollerHeight, setScrollerHeight] = useState(0);
  const [contentHeight, setContentHeight] = useState(0);
  // In a browser a scroller keeps all touches to itself, so one that has nothing to scroll must not be one.
  const canScroll = contentHeight > scrollerHeight + 1;

  const movement = {shown, isClosing, sheetHeight, snapPoints, canDragToClose, position, onPositionChange};
  const headerPan = useSheetPan(movement);
  const footerPan = useSheetPan(movement);
  const contentPan = useSheetPan(movement, {scroller, scrolled});

  const sheetStyle = useAnimatedStyle(() => {
    const full = sheetHeight.get();
    return {transform: [{translateY: full - heightAt(shown.get(), snapHeights(snapPoints, full))}]};
  });
  const footerStyle = useAnimatedStyle(() => {
    const full = sheetHeight.get();
    return {transform: [{translateY: heightAt(Math.max(0, shown.get()), snapHeights(snapPoints, full)) - full}]};
  });
  const dimStyle = useAnimatedStyle(() => ({
    opacity: interpolate(shown.get(), [dimmedFrom - 1, dimmedFrom], [0, 1], 'clamp'),
  }));
  const aboveKeyboard = useAnimatedStyle(() => ({paddingBottom: -keyboard.height.get()}));

  return (
    <Animated.View style={[StyleSheet.absoluteFill, styles.room, aboveKeyboard]} pointerEvents="box-none">
      <Animated.View
        style={[StyleSheet.absoluteFill, {backgroundColor: dimColor}, dimStyle]}
        pointerEvents={position < dimmedFrom ? 'none' : 'auto'}
        onStartShouldSetResponderCapture={() => {
          // The press takes the focus from the field before it ends.
          wasTyping.current = isTyping();
          return false;
        }}
      >
        <Backdrop testID="sheet-backdrop" onPress={pressOutside} />
      </Animated.View>
      <Animated.View
        style={[styles.sheet, {height}, style, sheetStyle]}
        pointerEvents={position === CLOSED ? 'none' : 'auto'}
        onLayout={event => sheetHeight.set(event.nativeEvent.layout.height)}
      >
        <GestureDetector gesture={headerPan}>
          <View>{header}</View>
        </GestureDetector>
        <GestureDetector gesture={canScroll ? Gesture.Simultaneous(contentPan, Gesture.Native()) : contentPan}>
          <Animated.ScrollView
            ref={scroller}
            style={[styles.scroller, height !== undefined && styles.fill]}
            bounces={false}
            overScrollMode="never"
            scrollEnabled={canScroll}
            onScroll={followScroll}
            keyboardShouldPersistTaps="handled"
            onLayout={event => setScrollerHeight(event.nativeEvent.layout.height)}
            onContentSizeChange={(_, contentSize) => setContentHeight(contentSize)}
          >
            {children}
          </Animated.ScrollView>
        </GestureDetector>
        {footer && (
          <GestureDetector gesture={footerPan}>
            <Animated.View style={footerStyle}>{footer}</Animated.View>
          </GestureDetector>
        )}
      </Animated.View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  room: {justifyContent: 'flex-end', overflow: 'hidden'},
  fill: {flex: 1},
  sheet: {maxHeight: '92%'},
  scroller: {flexGrow: 0, flexShrink: 1},
});
