import {StyleSheet, TextInput, type TextInputProps, type TextStyle} from 'react-native';

import {IS_WEB} from '@/platform/target';

import {XStack} from '../layout/Stack';
import {useColors} from '../theme/VexiaThemeProvider';
import {fieldText} from './Input';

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
> {
  maxInputLength?: number;
  isDisabled?: boolean;
}

/** A compact field for chat lines, which grows with them. */
export function ChatInput({maxInputLength, isDisabled = false, editable = !isDisabled, ...props}: ChatInputProps) {
  const {textTertiary, textPrimary} = useColors();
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
        placeholderTextColor={textTertiary}
        style={[styles.field, {color: textPrimary}]}
      />
    </XStack>
  );
}

// A phone's field grows with its lines by itself; a browser has to be told.
const growing = IS_WEB ? ({fieldSizing: 'content'} as TextStyle) : undefined;

const styles = StyleSheet.create({
  field: {
    ...fieldText,
    ...growing,
    flex: 1,
    minHeight: 32,
    maxHeight: 90,
    paddingHorizontal: 12,
    paddingVertical: 6,
    fontSize: 16,
    lineHeight: 20,
  },
});
