/*
 * Renders a multiline field inside a rounded row, without the label, counter and error message of
 * `Input`. The caller owns the text through `value` and `onChangeText`.
 */
import type {Ref} from 'react';
import {StyleSheet, TextInput, type TextInputProps} from 'react-native';

import {XStack} from '../layout/Stack';
import {useColors} from '../theme/VexiaThemeProvider';
import {autoGrowStyle, baseFieldStyle} from './Input';

interface ChatInputProps extends Pick<
  TextInputProps,
  | 'value'
  | 'onChangeText'
  | 'placeholder'
  | 'editable'
  | 'keyboardType'
  | 'autoCorrect'
  | 'autoComplete'
  | 'showSoftInputOnFocus'
  | 'caretHidden'
  | 'onFocus'
  | 'onBlur'
  | 'onPressIn'
  | 'onSelectionChange'
> {
  ref?: Ref<TextInput>;
  /**
   * Passed on as the native `maxLength`, whereas `Input` counts visible characters itself.
   */
  maxInputLength?: number;
  /**
   * Only sets the default of `editable`, so an explicit `editable` wins.
   */
  isDisabled?: boolean;
}

/** A compact text field that grows with its content. */
export function ChatInput({maxInputLength, isDisabled = false, editable = !isDisabled, ...props}: ChatInputProps) {
  const colors = useColors();
  return (
    <XStack
      alignItems="center"
      minHeight={32}
      maxHeight={98}
      py="$4"
      backgroundColor="$surfaceTertiary"
      borderRadius="$16"
    >
      <TextInput
        {...props}
        multiline
        editable={editable}
        maxLength={maxInputLength}
        accessibilityLabel={props.placeholder}
        placeholderTextColor={colors.textTertiary}
        style={[styles.field, {color: colors.textPrimary}]}
      />
    </XStack>
  );
}

/**
 * One line needs 20 + 6 + 6 = 32, the minimum height. The maximum is four lines of 20 plus one
 * padding of 6, which makes 86.
 */
const styles = StyleSheet.create({
  field: {
    ...baseFieldStyle,
    ...autoGrowStyle,
    flex: 1,
    minHeight: 32,
    // Four full lines.
    maxHeight: 86,
    paddingHorizontal: 12,
    paddingVertical: 6,
    fontSize: 16,
    lineHeight: 20,
  },
});
