import {type ReactNode, type Ref, useId, useMemo, useState} from 'react';
import {type ColorValue, Pressable, StyleSheet, TextInput, type TextInputProps, type TextStyle} from 'react-native';

import {IS_WEB} from '@/platform/target';

import {Stack, type StackProps, XStack} from '../layout/Stack';
import {countGraphemes} from '../text/graphemes';
import {Text, type TextProps} from '../text/Text';
import {getScaledLineCount} from '../text/textScale';
import {fontFaces} from '../theme/tokens';
import {useColors} from '../theme/VexiaThemeProvider';
import {type FieldPart, getFieldContent} from './fieldContent';
import {isWithinLimit} from './textLimit';
import {useCombinedRefs} from './useCombinedRefs';
import {useFieldState} from './useFieldState';

export interface InputProps extends Omit<TextInputProps, 'onFocus' | 'onBlur' | 'onPressIn' | 'style'> {
  ref?: Ref<TextInput>;
  label?: string;
  /** At the right end of the label's row. */
  labelAddon?: ReactNode;
  required?: boolean;
  /** The whole value, when some of it stands out. A browser shows it in one look. */
  parts?: readonly FieldPart[];
  /** In characters as a reader counts them. Shows a counter. */
  maxInputLength?: number;
  /** What the counter says where a text is measured in another way than a reader's. */
  inputLength?: number;
  errorMessage?: string;
  /** Looks wrong without saying why. */
  isErroring?: boolean;
  isDisabled?: boolean;
  /** Looks focused whether it is or not. */
  focused?: boolean;
  /** Only shows its value, for a field that opens a picker: a text without room ends in "…". */
  isFace?: boolean;
  /** Before and after the text, in fields of one line. */
  startAdornment?: ReactNode;
  endAdornment?: ReactNode;
  /** A unit belongs to the value and looks like it; a hint does not. */
  endAdornmentAsValue?: boolean;
  height?: number;
  /** Several lines: gets higher with its text. */
  grows?: boolean;
  width?: StackProps['width'];
  maxWidth?: StackProps['maxWidth'];
  flexGrow?: number;
  flexShrink?: number;
  color?: ColorValue;
  onFocus?: () => void;
  onBlur?: () => void;
  onPressIn?: () => void;
}

/** Of every field in the app: its line and its ground. */
export function getBoxStyle(isDisabled: boolean, hasError: boolean, isFocused: boolean) {
  if (isDisabled) return {borderColor: '$borderPrimary', backgroundColor: '$formDisabled'} as const;
  const look = hasError
    ? ({resting: '$borderError', focused: '$borderErrorActive', backgroundColor: '$formNegative'} as const)
    : ({resting: '$borderPrimary', focused: '$borderPrimaryActive', backgroundColor: '$white'} as const);
  return {borderColor: isFocused ? look.focused : look.resting, backgroundColor: look.backgroundColor};
}

/** The kit's text field. It shows the `value` that it is given. */
export function Input({
  ref,
  label,
  labelAddon,
  required = false,
  value = '',
  parts,
  onChangeText,
  maxInputLength,
  inputLength,
  errorMessage,
  isErroring = false,
  isDisabled = false,
  editable = !isDisabled,
  focused = false,
  isFace = false,
  startAdornment,
  endAdornment,
  endAdornmentAsValue = false,
  multiline = false,
  height,
  grows = false,
  width,
  maxWidth,
  flexGrow = 1,
  flexShrink,
  color,
  onFocus,
  onBlur,
  onPressIn,
  ...fieldProps
}: InputProps) {
  const colors = useColors();
  const field = useCombinedRefs(ref);
  const [hasFocus, setHasFocus] = useState(false);
  const count = useMemo(
    () => inputLength ?? (maxInputLength ? countGraphemes(value) : 0),
    [inputLength, maxInputLength, value],
  );
  const hasError = Boolean(errorMessage) || isErroring;
  const shownError = isDisabled ? undefined : errorMessage;
  const errorId = useId();
  const state = useFieldState({
    isRequired: required,
    isInvalid: hasError && !isDisabled,
    errorMessage: shownError,
    errorId,
  });
  const textColor = isDisabled ? colors.textTertiary : colors.textPrimary;
  const hintColor = isDisabled ? '$textTertiary' : '$textSecondary';

  const change = (text: string) => {
    if (!maxInputLength || isWithinLimit(text, value, maxInputLength)) onChangeText?.(text);
  };

  return (
    <Stack width={width} maxWidth={maxWidth} flexGrow={flexGrow} flexShrink={flexShrink}>
      {Boolean(label || labelAddon) && (
        <XStack mb="$8" gap="$8" justifyContent="space-between" alignItems="center">
          <FieldLabel label={label} required={required} color={hintColor} flexShrink={1} />
          {labelAddon}
        </XStack>
      )}
      <Pressable
        accessible={false}
        tabIndex={-1}
        onPressIn={() => {
          field.current?.focus();
          onPressIn?.();
        }}
      >
        <XStack
          alignItems="center"
          borderWidth={1}
          borderRadius="$16"
          overflow="hidden"
          {...(multiline && !grows ? {height: height ?? 124} : {minHeight: height ?? (multiline ? 124 : 48)})}
          {...getBoxStyle(isDisabled, hasError, focused || hasFocus)}
        >
          {!multiline && (
            <Adornment
              content={startAdornment}
              color={hintColor}
              ml={typeof startAdornment === 'string' ? '$16' : 14}
            />
          )}
          {isFace ? (
            <Text
              testID={fieldProps.testID}
              numberOfLines={value ? getScaledLineCount(1) : 1}
              flex={1}
              px="$16"
              py="$4"
              style={{color: value ? (color ?? textColor) : colors.textTertiary}}
            >
              {value || fieldProps.placeholder}
            </Text>
          ) : (
            <TextInput
              ref={field}
              accessibilityLabel={label}
              {...state}
              {...getFieldContent(value, parts, colors)}
              onChangeText={change}
              editable={editable}
              multiline={multiline}
              placeholderTextColor={colors.textTertiary}
              onFocus={() => {
                setHasFocus(true);
                onFocus?.();
              }}
              onBlur={() => {
                setHasFocus(false);
                onBlur?.();
              }}
              onPressIn={onPressIn}
              // Browsers know `submitBehavior` by its older name alone.
              blurOnSubmit={fieldProps.submitBehavior && fieldProps.submitBehavior === 'blurAndSubmit'}
              style={[
                styles.field,
                multiline ? styles.multiline : Boolean(endAdornment) && styles.besideAdornment,
                grows && autoGrowStyle,
                {color: color ?? textColor},
              ]}
              {...fieldProps}
            />
          )}
          {!multiline && (
            <Adornment
              content={endAdornment}
              color={!isDisabled && endAdornmentAsValue ? '$textPrimary' : '$textTertiary'}
              mr={typeof endAdornment === 'string' ? '$16' : 12}
            />
          )}
        </XStack>
      </Pressable>
      {Boolean(errorMessage || maxInputLength) && (
        <XStack mt="$4" gap="$8" justifyContent="flex-end">
          {Boolean(shownError) && (
            <Text nativeID={errorId} variant="caption1" color="$textError" flex={1} accessibilityLiveRegion="polite">
              {shownError}
            </Text>
          )}
          {Boolean(maxInputLength) && (
            <Text variant="caption1" color="$textSecondary">
              {`${count} / ${maxInputLength}`}
            </Text>
          )}
        </XStack>
      )}
    </Stack>
  );
}

interface FieldLabelProps extends Omit<TextProps, 'children'> {
  label?: string;
  required?: boolean;
}

/** What a field asks for, with a star where it has to be answered. */
export const FieldLabel = ({label, required, ...props}: FieldLabelProps) => (
  <Text variant="subtitle2" color="$textSecondary" {...props}>
    {label}
    {Boolean(label) && required && (
      <Text variant="subtitle2" color="$textError">
        *
      </Text>
    )}
  </Text>
);

interface AdornmentProps extends Pick<StackProps, 'ml' | 'mr'> {
  content: ReactNode;
  color: '$textPrimary' | '$textSecondary' | '$textTertiary';
}

function Adornment({content, color, ...margins}: AdornmentProps) {
  if (!content) return null;
  return <Stack {...margins}>{typeof content === 'string' ? <Text color={color}>{content}</Text> : content}</Stack>;
}

/** What the kit's native fields have in common. Their boxes show the focus in place of a browser's outline. */
export const fieldText: TextStyle = {
  fontFamily: fontFaces.$regular,
  letterSpacing: 0,
  borderWidth: 0,
  outlineWidth: 0,
  outlineStyle: 'solid',
};

/** A phone's field grows with its lines by itself; a browser has to be told. */
export const autoGrowStyle = IS_WEB ? ({fieldSizing: 'content'} as TextStyle) : undefined;

const styles = StyleSheet.create({
  // As high as the box, so that a touch anywhere in it places the caret.
  field: {
    ...fieldText,
    flex: 1,
    minWidth: 0,
    alignSelf: 'stretch',
    fontSize: 15,
    lineHeight: 19,
    paddingHorizontal: 16,
    paddingVertical: 0,
    textAlignVertical: 'center',
    includeFontPadding: false,
  },
  multiline: {paddingVertical: 12, textAlignVertical: 'top'},
  besideAdornment: {paddingRight: 8},
});
