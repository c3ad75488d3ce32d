import {type ReactNode, useState} from 'react';
import {type AccessibilityProps, Pressable, StyleSheet, View, type ViewStyle} from 'react-native';
import {Gesture, GestureDetector} from 'react-native-gesture-handler';
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

import {useMobileTranslation} from '@/i18n';

import {Icon} from '../icons/Icon';
import {Stack} from '../layout/Stack';
import {suppressNextClick} from '../overlays/suppressNextClick';
import {radius} from '../theme/tokens';
import {useColors} from '../theme/VexiaThemeProvider';

const DELETE_WIDTH = 71;
const ACTIVATION_DISTANCE = 5;
/** A fast swipe counts as if it had continued for this long. */
const LOOK_AHEAD_SECONDS = 0.1;
/** Gestures left to the browser: vertical scrolling, and swiping right to go back a page. */
const TOUCH_ACTION = 'pan-y pan-left';

interface SwipeToDeleteProps {
  /** The row's name, for the delete button's accessibility label. */
  name?: string;
  onDelete: () => void;
  /** The row's corner radii, which also clip the delete button. */
  cornerStyle: ViewStyle;
  /** Renders the row. Spread `deleteAction` on it, so that screen readers can delete without a swipe. */
  children: (deleteAction: AccessibilityProps) => ReactNode;
}

/** Reveals a delete button when the row is swiped to the left. */
export function SwipeToDelete({name, onDelete, cornerStyle, children}: SwipeToDeleteProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {textError} = useColors();
  const [isOpen, setIsOpen] = useState(false);
  const offset = useSharedValue(0);
  const movedStyle = useAnimatedStyle(() => ({transform: [{translateX: offset.get()}]}));
  // Hidden while closed, or its colour would show at the row's edges.
  const underlayStyle = useAnimatedStyle(() => ({opacity: offset.get() === 0 ? 0 : 1}));

  const settle = (open: boolean) => {
    setIsOpen(open);
    offset.set(withTiming(open ? -DELETE_WIDTH : 0, {duration: 200}));
  };
  const swipe = Gesture.Pan()
    .withTestId('swipe-to-delete')
    // While closed, swipes to the right belong to a surrounding pager.
    .activeOffsetX(isOpen ? [-ACTIVATION_DISTANCE, ACTIVATION_DISTANCE] : -ACTIVATION_DISTANCE)
    // Vertical drags scroll the list.
    .failOffsetY([-10, 10])
    .onChange(({changeX}) => offset.set(Math.min(0, Math.max(-DELETE_WIDTH, offset.get() + changeX))))
    .onEnd(({velocityX}) => {
      scheduleOnRN(suppressNextClick);
      scheduleOnRN(settle, offset.get() + velocityX * LOOK_AHEAD_SECONDS < -DELETE_WIDTH / 2);
    });

  return (
    <GestureDetector gesture={swipe} touchAction={TOUCH_ACTION as 'pan-y'}>
      <View style={[styles.frame, cornerStyle]}>
        <Animated.View style={[styles.row, movedStyle]}>
          {children({
            accessible: true,
            accessibilityActions: [{name: 'delete', label: t('delete')}],
            onAccessibilityAction: event => {
              if (event.nativeEvent.actionName === 'delete') onDelete();
            },
          })}
          {isOpen && (
            // Pressing an open row only closes it.
            <Pressable accessible={false} tabIndex={-1} style={styles.cover} onPress={() => settle(false)} />
          )}
        </Animated.View>
        <Animated.View style={[styles.underlay, {backgroundColor: textError}, underlayStyle]}>
          <Stack
            role="button"
            aria-label={[t('delete'), name].filter(Boolean).join(', ')}
            onPress={() => {
              onDelete();
              settle(false);
            }}
            // Keyboard users can focus the button while the row is closed, so reveal it.
            onFocus={() => settle(true)}
            onBlur={() => settle(false)}
            width={DELETE_WIDTH}
            alignItems="center"
            justifyContent="center"
            outlineOffset={-4}
            backgroundColor="$textError"
            pressStyle={{backgroundColor: '$buttonNegativePressed'}}
          >
            <Icon name="TrashIcon" color="white" />
          </Stack>
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  cover: {...StyleSheet.absoluteFill, touchAction: 'pan-y'} as ViewStyle,
  frame: {overflow: 'hidden'},
  // Covers the delete button, although screen readers read the row first.
  row: {zIndex: 1},
  // Extends below the row's rounded corners.
  underlay: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    right: 0,
    width: DELETE_WIDTH + radius[16],
    flexDirection: 'row',
    justifyContent: 'flex-end',
  },
});
