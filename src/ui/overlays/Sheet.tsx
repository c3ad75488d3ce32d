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
import {heightAt, SHEET_ANIMATION, snapHeights, type SnapPoint} from './sheetPositions';
import {useSheetPan} from './useSheetPan';

const CLOSED = -1;

export interface SheetProps {
  /** Index of the current snap point; -1 is closed. */
  position: number;
  /** Called when the user has dragged the sheet to another snap point or closed it. */
  onPositionChange: (position: number) => void;
  /** Called after the closing animation. */
  onClosed?: () => void;
  snapPoints?: readonly SnapPoint[];
  /** A fixed height. By default, the sheet is as tall as its content. */
  height?: DimensionValue;
  canDragToClose?: boolean;
  /** The first snap point at which the screen behind is dimmed and blocked. */
  dimmedFrom?: number;
  dimColor: string;
  onPressOutside?: () => void;
  /** Fixed above the scrolling content. The sheet can always be dragged by its header and footer. */
  header?: ReactNode;
  /** Fixed to the bottom edge of the visible part. */
  footer?: ReactNode;
  style?: ViewStyle;
  children: ReactNode;
}

/**
 * A draggable sheet at the bottom of its parent. `position` may change during an animation. Content that doesn't fit
 * scrolls.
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
  const currentPosition = useSharedValue(CLOSED);
  const isClosing = useSharedValue(false);
  const keyboard = useKeyboardAnimationFix();

  const reportClosed = useLatestCallback(onClosed);
  useEffect(() => {
    isClosing.set(position === CLOSED);
    currentPosition.set(
      withTiming(position, SHEET_ANIMATION, isFinished => {
        if (isFinished && position === CLOSED) scheduleOnRN(reportClosed);
      }),
    );
  }, [position, currentPosition, isClosing, reportClosed]);

  // While the user is typing, the first press outside only closes the keyboard.
  const wasTyping = useRef(false);
  const pressOutside = () => {
    if (wasTyping.current) Keyboard.dismiss();
    else onPressOutside?.();
  };

  const scroller = useAnimatedRef<Animated.ScrollView>();
  const scrollOffset = useSharedValue(0);
  const followScroll = useAnimatedScrollHandler(event => scrollOffset.set(event.contentOffset.y));
  const [scrollerHeight, setScrollerHeight] = useState(0);
  const [contentHeight, setContentHeight] = useState(0);
  // In browsers, a scroll view captures all touches, so enable it only if there is something to scroll.
  const canScroll = contentHeight > scrollerHeight + 1;

  const movement = {currentPosition, isClosing, sheetHeight, snapPoints, canDragToClose, position, onPositionChange};
  const headerPan = useSheetPan(movement);
  const footerPan = useSheetPan(movement);
  const contentPan = useSheetPan(movement, {scroller, scrollOffset});

  const sheetStyle = useAnimatedStyle(() => {
    const full = sheetHeight.get();
    return {transform: [{translateY: full - heightAt(currentPosition.get(), snapHeights(snapPoints, full))}]};
  });
  const footerStyle = useAnimatedStyle(() => {
    const full = sheetHeight.get();
    return {
      transform: [{translateY: heightAt(Math.max(0, currentPosition.get()), snapHeights(snapPoints, full)) - full}],
    };
  });
  const dimStyle = useAnimatedStyle(() => ({
    opacity: interpolate(currentPosition.get(), [dimmedFrom - 1, dimmedFrom], [0, 1], 'clamp'),
  }));
  const aboveKeyboard = useAnimatedStyle(() => ({paddingBottom: -keyboard.height.get()}));

  return (
    <Animated.View style={[StyleSheet.absoluteFill, styles.container, aboveKeyboard]} pointerEvents="box-none">
      <Animated.View
        style={[StyleSheet.absoluteFill, {backgroundColor: dimColor}, dimStyle]}
        pointerEvents={position < dimmedFrom ? 'none' : 'auto'}
        onStartShouldSetResponderCapture={() => {
          // Check now: the field has lost the focus by the time the press ends.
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
  container: {justifyContent: 'flex-end', overflow: 'hidden'},
  fill: {flex: 1},
  sheet: {maxHeight: '92%'},
  scroller: {flexGrow: 0, flexShrink: 1},
});
