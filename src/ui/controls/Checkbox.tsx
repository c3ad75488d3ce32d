/*
 * Draws a checkbox in two layers: an animated frame with its fill at the back, and a transparent
 * stack with the icon on top, which also takes the presses. The caller owns the state: a press
 * only calls `onChange`, and the look follows the next `checkState`. Without `onChange`, the top
 * layer gets no control props and is hidden from screen readers, so a surrounding row can act as
 * the control.
 */
import {StyleSheet} from 'react-native';
import Animated from 'react-native-reanimated';

import {Stack} from '../layout/Stack';
import {radius} from '../theme/tokens';
import {useColors} from '../theme/VexiaThemeProvider';
import {CheckMarkSvg, IndeterminateSvg} from './CheckMarkSvg';
import {activateOnSpace} from './keyboard';
import {lightImpact} from './lightImpact';
import {useControlName} from './RowTitleContext';
import {type CheckState, useCheckboxAnimation} from './useCheckboxAnimation';

/**
 * Used for the border and, negated, for the fill's inset. An absolutely positioned child starts
 * inside its parent's border, so the fill has to reach out by exactly this width to cover it.
 */
const FRAME_WIDTH = 2;

interface CheckboxProps {
  checkState: CheckState;
  /** Without it, the checkbox only displays its state and lets presses through. */
  onChange?: () => void;
  /**
   * Has an effect only together with `onChange`, as there is no press handler otherwise.
   */
  withHaptic?: boolean;
  isDisabled?: boolean;
  colorVariant?: 'positive' | 'black';
  /** Defaults to the title of the surrounding row. */
  accessibilityLabel?: string;
  testID?: string;
}

export function Checkbox({
  checkState,
  onChange,
  withHaptic = true,
  isDisabled = false,
  colorVariant = 'positive',
  accessibilityLabel,
  testID,
}: CheckboxProps) {
  const colors = useColors();
  const name = useControlName(accessibilityLabel);
  const {animatedStyle, animatedBackground, animatedIcon} = useCheckboxAnimation(checkState);
  // The indeterminate state is dark even in the 'positive' variant. The disabled colour, chosen
  // first below, outranks both.
  const isDark = colorVariant === 'black' || checkState === 'indeterminate';
  const fill = isDisabled ? colors.controlsDisabled : isDark ? colors.controlsSelected : colors.textSuccess;

  const press = () => {
    if (withHaptic) lightImpact();
    onChange?.();
  };

  // 'mixed' is the ARIA value for a partly checked box. The disabled flag is needed in three
  // places: to block presses, to announce the state and to keep the keyboard focus away.
  const control = {
    ...activateOnSpace,
    role: 'checkbox',
    'aria-checked': checkState === 'indeterminate' ? 'mixed' : checkState,
    'aria-disabled': isDisabled,
    focusable: !isDisabled,
    'aria-label': name,
    disabled: isDisabled,
    hitSlop: 12,
    onPress: press,
  } as const;

  return (
    <Stack width="$24" height="$24">
      <Animated.View
        style={[
          styles.frame,
          {borderColor: isDisabled ? colors.controlsDisabled : colors.controlsUnselected},
          animatedStyle,
        ]}
      >
        <Animated.View style={[styles.fill, {backgroundColor: fill}, animatedBackground]} />
      </Animated.View>
      <Stack
        {...(onChange ? control : {'aria-hidden': true})}
        testID={testID}
        width="$24"
        height="$24"
        borderRadius="$8"
        outlineOffset={2}
        alignItems="center"
        justifyContent="center"
      >
        <Animated.View style={animatedIcon}>
          {checkState === 'indeterminate' ? <IndeterminateSvg /> : checkState && <CheckMarkSvg />}
        </Animated.View>
      </Stack>
    </Stack>
  );
}

const styles = StyleSheet.create({
  frame: {
    ...StyleSheet.absoluteFill,
    borderWidth: FRAME_WIDTH,
    borderRadius: radius[8],
    borderCurve: 'continuous',
  },
  /** Covers the frame's border too. */
  fill: {
    position: 'absolute',
    inset: -FRAME_WIDTH,
    borderRadius: radius[8],
    borderCurve: 'continuous',
  },
});
