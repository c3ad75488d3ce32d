/*
 * Shows an on/off toggle whose state belongs to the parent. A press reports the opposite of
 * `checked` and changes nothing itself; once the parent passes the new `checked`, a spring moves
 * one shared number between 0 and 1. Track colour and thumb position are both derived from that
 * number, so they stay in step.
 */
import {useEffect} from 'react';
import {Pressable, StyleSheet} from 'react-native';
import Animated, {interpolateColor, useAnimatedStyle, useSharedValue, withSpring} from 'react-native-reanimated';

import type {StackProps} from '../layout/Stack';
import {splitStyleProps} from '../theme/styleProps';
import {useColors} from '../theme/VexiaThemeProvider';
import {activateOnSpace} from './keyboard';
import {useControlName} from './RowTitleContext';

const TRACK_WIDTH = 40;
const TRACK_BORDER = 2;
const THUMB_DIAMETER = 20;
/**
 * The free space inside the borders: 40 - 2 * 2 - 20 = 16.
 */
const THUMB_TRANSLATE_DISTANCE = TRACK_WIDTH - 2 * TRACK_BORDER - THUMB_DIAMETER;

export interface SwitchProps extends Omit<
  StackProps,
  'children' | 'onPress' | 'hitSlop' | 'disabled' | 'pressStyle' | 'hoverStyle'
> {
  checked?: boolean;
  disabled?: boolean;
  onCheckedChange?: (checked: boolean) => void;
}

/** A controlled toggle. In a list row, it is labelled by the row's title. */
export function Switch({checked = false, disabled = false, onCheckedChange, style, ...props}: SwitchProps) {
  const colors = useColors();
  // `own` is applied after the track's base style and before `style`, so each can override the one
  // before. `rest` is spread ahead of the role, state and press handler, which therefore cannot be
  // replaced through it.
  const {style: own, rest} = splitStyleProps(props, colors);
  const name = useControlName(props['aria-label'] ?? props.accessibilityLabel);
  // Starts at the end that matches `checked`, so a switch that mounts as on does not slide there
  // first.
  const transition = useSharedValue(checked ? 1 : 0);
  useEffect(() => {
    transition.set(withSpring(checked ? 1 : 0, {damping: 20, mass: 0.5, stiffness: 250}));
  }, [checked, transition]);

  // A disabled switch that is on has the same track colour as an enabled one that is off. The
  // position and colour of the thumb tell them apart.
  const off = disabled ? colors.controlsDisabled : colors.controlsUnselected;
  const on = disabled ? colors.controlsUnselected : colors.controlsSelected;
  const trackColor = useAnimatedStyle(() => ({backgroundColor: interpolateColor(transition.get(), [0, 1], [off, on])}));
  const thumbPosition = useAnimatedStyle(() => ({
    transform: [{translateX: transition.get() * THUMB_TRANSLATE_DISTANCE}],
  }));

  return (
    <Pressable
      {...activateOnSpace}
      {...rest}
      role="switch"
      aria-checked={checked}
      aria-label={name}
      disabled={disabled}
      hitSlop={12}
      onPress={() => onCheckedChange?.(!checked)}
      style={[styles.track, own, style]}
    >
      {({pressed}) => (
        <>
          <Animated.View style={[StyleSheet.absoluteFill, styles.round, trackColor]} />
          <Animated.View
            style={[
              styles.thumb,
              {
                backgroundColor: disabled
                  ? colors.controlsDisabledHandle
                  : pressed
                    ? colors.surfaceTertiary
                    : colors.surfacePrimary,
              },
              thumbPosition,
            ]}
          />
        </>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  round: {borderRadius: 1000},
  track: {
    width: TRACK_WIDTH,
    height: THUMB_DIAMETER + 2 * TRACK_BORDER,
    padding: TRACK_BORDER,
    borderRadius: 1000,
    outlineOffset: 2,
  },
  thumb: {
    width: THUMB_DIAMETER,
    height: THUMB_DIAMETER,
    borderRadius: 1000,
    boxShadow: '0 1px 0 rgba(0, 0, 0, 0.12)',
  },
});
