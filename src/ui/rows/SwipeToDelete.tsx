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
/** How far ahead, in seconds, a quick finger is taken to be when it lets go. */
const LOOK_AHEAD = 0.1;
/** What a browser does by itself: scrolls up and down, and pages back when the finger moves to the right. */
const SCROLLS = 'pan-y pan-left';

interface SwipeToDeleteProps {
  /** What the row is called: its delete button says what it deletes. */
  name?: string;
  onDelete: () => void;
  /** The row's, so that its rounded corners stay round while it is open. */
  corners: ViewStyle;
  /** Draws the row, with what lets a screen reader delete it without a swipe. */
  children: (deleteAction: AccessibilityProps) => ReactNode;
}

/** A row that a swipe to the left moves aside from its delete button. */
export function SwipeToDelete({name, onDelete, corners, children}: SwipeToDeleteProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {textError} = useColors();
  const [isOpen, setIsOpen] = useState(false);
  const offset = useSharedValue(0);
  const movedStyle = useAnimatedStyle(() => ({transform: [{translateX: offset.get()}]}));
  // Else its colour would shine through at the closed row's edges.
  const underlayStyle = useAnimatedStyle(() => ({opacity: offset.get() === 0 ? 0 : 1}));

  const settle = (open: boolean) => {
    setIsOpen(open);
    offset.set(withTiming(open ? -DELETE_WIDTH : 0, {duration: 200}));
  };
  const swipe = Gesture.Pan()
    .withTestId('swipe-to-delete')
    // A closed row leaves a movement to the right to the pager that it may lie in.
    .activeOffsetX(isOpen ? [-ACTIVATION_DISTANCE, ACTIVATION_DISTANCE] : -ACTIVATION_DISTANCE)
    // A movement up or down scrolls the list instead.
    .failOffsetY([-10, 10])
    .onChange(({changeX}) => offset.set(Math.min(0, Math.max(-DELETE_WIDTH, offset.get() + changeX))))
    .onEnd(({velocityX}) => {
      scheduleOnRN(suppressNextClick);
      scheduleOnRN(settle, offset.get() + velocityX * LOOK_AHEAD < -DELETE_WIDTH / 2);
    });

  return (
    <GestureDetector gesture={swipe} touchAction={SCROLLS as 'pan-y'}>
      <View style={[styles.frame, corners]}>
        <Animated.View style={[styles.row, movedStyle]}>
          {children({
            accessible: true,
            accessibilityActions: [{name: 'delete', label: t('delete')}],
            onAccessibilityAction: event => {
              if (event.nativeEvent.actionName === 'delete') onDelete();
            },
          })}
          {isOpen && (
            // A press on an open row only closes it.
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
            // The keyboard reaches the button under a closed row: uncover it.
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
  // Comes before its button for whoever listens, and lies over it.
  row: {zIndex: 1},
  // Reaches under the row's rounded corners.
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
