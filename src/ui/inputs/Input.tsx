/*
 * Renders the standard text field: label row, bordered box with optional adornments, and a row for
 * the error message and counter. The caller owns the text; only the focus is kept here, to style
 * the border. Edits pass through a length check before they reach the caller. Disabled, error and
 * focus states are combined once and then shared by the box, the colours and the accessibility
 * props. Other fields reuse the exported label, box and base styles.
 */
import {type ReactNode, type Ref, useId, useMemo, useState} from 'react';
import {type ColorValue, Pressable, StyleSheet, TextInput, type TextInputProps, type TextStyle} from 'react-native';

import {IS_WEB} from '@/platform/target';

import {Stack, type StackProps, XStack} from '../layout/Stack';
import {countGraphemes} from '../text/graphemes';
import {Text, type TextProps} from '../text/Text';
import {getScaledLineCount} from '../text/textScale';
import {fontFaces} from '../theme/tokens';
import {useColors} from '../theme/VexiaThemeProvider';
import {useIsFieldLocked} from './FieldLock';
import {type FieldPart, getFieldContent} from './getFieldContent';
import {isWithinLimit} from './isWithinLimit';
import {useCombinedRefs} from './useCombinedRefs';
import {useFieldState} from './useFieldState';

/**
 * `style` is left out because the field composes its own. The focus and press handlers are
 * redeclared without an event argument.
 */
export interface InputProps extends Omit<TextInputProps, 'onFocus' | 'onBlur' | 'onPressIn' | 'style'> {
  ref?: Ref<TextInput>;
  label?: string;
  /** Displayed to the right of the label. */
  labelAddon?: ReactNode;
  required?: boolean;
  /** The value split into parts, to highlight some of them. Browsers ignore the highlighting. */
  parts?: readonly FieldPart[];
  /** Limits the length, in visible characters, and shows a counter. */
  maxInputLength?: number;
  /** Overrides the counter, for texts measured differently. */
  inputLength?: number;
  /**
   * Also turns on the error style. Hidden while the field is disabled.
   */
  errorMessage?: string;
  /** Shows the error style without a message. */
  isErroring?: boolean;
  /**
   * Greys out the field and, unless `editable` is given, makes it read-only.
   */
  isDisabled?: boolean;
  /** Forces the focused style. */
  focused?: boolean;
  /** Displays the value as text, truncated with "…". Used by fields that open a picker. */
  isDisplayOnly?: boolean;
  /** Displayed before and after the text. Single-line fields only. */
  startAdornment?: ReactNode;
  endAdornment?: ReactNode;
  /** Styles `endAdornment` like the value, for units. */
  endAdornmentAsValue?: boolean;
  /**
   * A fixed height for multiline fields without `autoGrow`, otherwise a minimum. Defaults to 124
   * for multiline fields and 48 for single-line ones.
   */
  height?: number;
  /** Multiline fields only: the height follows the text. */
  autoGrow?: boolean;
  /**
   * The layout props from here to `flexShrink` apply to the outer stack, which includes the label
   * and the message row.
   */
  width?: StackProps['width'];
  maxWidth?: StackProps['maxWidth'];
  flexGrow?: number;
  flexShrink?: number;
  color?: ColorValue;
  onFocus?: () => void;
  onBlur?: () => void;
  onPressIn?: () => void;
}

/** Border and background, shared by all text fields. */
export function getBoxStyle(isDisabled: boolean, hasError: boolean, isFocused: boolean) {
  // Disabled wins over error and focus: a disabled field with an error gets the neutral border,
  // not the red one.
  if (isDisabled) return {borderColor: '$borderPrimary', backgroundColor: '$formDisabled'} as const;
  const colors = hasError
    ? ({resting: '$borderError', focused: '$borderErrorActive', backgroundColor: '$formNegative'} as const)
    : ({resting: '$borderPrimary', focused: '$borderPrimaryActive', backgroundColor: '$white'} as const);
  // Focus changes only the border. An unfocused field with an error gets `$borderError` on
  // `$formNegative`; focusing it switches the border to `$borderErrorActive`.
  return {borderColor: isFocused ? colors.focused : colors.resting, backgroundColor: colors.backgroundColor};
}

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
  isDisplayOnly = false,
  startAdornment,
  endAdornment,
  endAdornmentAsValue = false,
  multiline = false,
  height,
  autoGrow = false,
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
  // Resolved colours for native props and styles; the layout and text components take the `$`
  // tokens instead.
  const colors = useColors();
  // Serves the caller's `ref` and also lets the box focus the field when pressed.
  const field = useCombinedRefs(ref);
  // `FieldLock` itself stops only touches and clicks. Making the field read-only as well blocks
  // the keyboard, while the colours stay those of an enabled field.
  const isLocked = useIsFieldLocked();
  const [hasFocus, setHasFocus] = useState(false);
  // Graphemes are counted only if there is a limit to display, and again only when the text
  // changes. A limit of 0 counts as none.
  const count = useMemo(
    () => inputLength ?? (maxInputLength ? countGraphemes(value) : 0),
    [inputLength, maxInputLength, value],
  );
  // True for a message or for `isErroring` alone, so the box can look wrong without any text below
  // it.
  const hasError = Boolean(errorMessage) || isErroring;
  const shownError = isDisabled ? undefined : errorMessage;
  // Links the field to its message: the same id goes to `useFieldState` and to the text that
  // displays the error.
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
    // An edit that fails the check is dropped without calling `onChangeText`, so the caller's
    // value stays as it was. The check uses the text itself; `inputLength` affects only the
    // displayed counter.
    if (!maxInputLength || isWithinLimit(text, value, maxInputLength)) onChangeText?.(text);
  };

  // The box is a `Pressable` so that presses on its adornments also focus the field. It is hidden
  // from screen readers and the tab order, which should reach only the text field inside.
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
          // A display-only field renders no `TextInput`, so there is nothing to focus and only the
          // handler runs.
          field.current?.focus();
          onPressIn?.();
        }}
      >
        <XStack
          alignItems="center"
          borderWidth={1}
          borderRadius="$16"
          overflow="hidden"
          {...(multiline && !autoGrow ? {height: height ?? 124} : {minHeight: height ?? (multiline ? 124 : 48)})}
          {...getBoxStyle(isDisabled, hasError, focused || hasFocus)}
        >
          {!multiline && (
            <Adornment
              content={startAdornment}
              color={hintColor}
              ml={typeof startAdornment === 'string' ? '$16' : 14}
            />
          )}
          {isDisplayOnly ? (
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
              editable={editable && !isLocked}
              multiline={multiline}
              placeholderTextColor={colors.textTertiary}
              onFocus={() => {
                // Kept separately from the `focused` prop; either one is enough for the focused
                // border.
                setHasFocus(true);
                onFocus?.();
              }}
              onBlur={() => {
                setHasFocus(false);
                onBlur?.();
              }}
              onPressIn={onPressIn}
              // React Native Web only supports the older `blurOnSubmit`.
              blurOnSubmit={fieldProps.submitBehavior && fieldProps.submitBehavior === 'blurAndSubmit'}
              style={[
                styles.field,
                multiline ? styles.multiline : Boolean(endAdornment) && styles.besideAdornment,
                autoGrow && autoGrowStyle,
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

/** Adds an asterisk to required fields. */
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

/**
 * The margins sit on the adornment's outer side: left for the first, right for the last.
 */
interface AdornmentProps extends Pick<StackProps, 'ml' | 'mr'> {
  content: ReactNode;
  color: '$textPrimary' | '$textSecondary' | '$textTertiary';
}

function Adornment({content, color, ...margins}: AdornmentProps) {
  // Covers `false` and empty strings too, so callers can pass a condition such as `canClear && …`
  // without leaving an empty margin.
  if (!content) return null;
  // React Native can't render a bare string outside a text component, so strings are wrapped.
  // Other content brings its own colours, and `color` is ignored for it.
  return <Stack {...margins}>{typeof content === 'string' ? <Text color={color}>{content}</Text> : content}</Stack>;
}

/** Shared by all native text fields. Their container shows the focus instead of the browser's outline. */
export const baseFieldStyle: TextStyle = {
  fontFamily: fontFaces.$regular,
  letterSpacing: 0,
  borderWidth: 0,
  outlineWidth: 0,
  outlineStyle: 'solid',
};

/** Browsers need `fieldSizing` to grow a field with its text; phones do it by default. */
export const autoGrowStyle = IS_WEB ? ({fieldSizing: 'content'} as TextStyle) : undefined;

/**
 * `minWidth: 0` lets the field shrink below a browser input's natural width, so adornments stay
 * inside the box. Beside an end adornment, the right padding drops from 16 to 8.
 */
const styles = StyleSheet.create({
  // Fills the box, so that a tap anywhere sets the cursor.
  field: {
    ...baseFieldStyle,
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
