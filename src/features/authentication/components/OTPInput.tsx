/*
 * Draws a one-time code as separate cells while a single invisible text field on top receives the
 * input. The field's text passes through `change`, which cleans it and reports it to the parent;
 * the parent's `value` then fills the cells. Using one field is what lets a pasted or suggested
 * code arrive in one piece.
 */
import {type Ref, useState} from 'react';
// oxlint-disable-next-line no-restricted-imports -- an invisible field; the cells below it show the text
import {StyleSheet, TextInput} from 'react-native';

import {IS_IOS} from '@/platform/target';
import {Stack, Text, XStack} from '@/ui';

/**
 * Sets the number of cells as well as the length at which input is cut off.
 */
export const CODE_LENGTH = 6;
const monospace = {fontFamily: IS_IOS ? 'Courier' : 'monospace', fontWeight: 'bold'} as const;

interface OTPInputProps {
  /**
   * Points to the invisible field, so a parent can focus it.
   */
  ref?: Ref<TextInput>;
  value: string;
  onChange: (text: string) => void;
  /** Ignores input, but keeps the keyboard open. */
  disabled?: boolean;
  isInvalid?: boolean;
  label: string;
}

/** One cell per digit. Supports pasting and the system's code suggestions. */
export function OTPInput({ref, value, onChange, disabled = false, isInvalid = false, label}: OTPInputProps) {
  const [isFocused, setIsFocused] = useState(false);
  // The cell that receives the next digit. With "123" it is index 3, the fourth cell; with all six
  // digits it stays at 5, since there is no cell at 6.
  const current = Math.min(value.length, CODE_LENGTH - 1);
  const change = (text: string) => {
    // Non-digits are removed before cutting, so a pasted "123 456" becomes "123456" and doesn't
    // lose its last digit to the space. While disabled, the text is dropped here instead of making
    // the field read-only, which could close the keyboard.
    if (!disabled) onChange(text.replace(/\D/g, '').slice(0, CODE_LENGTH));
  };
  // The cells are hidden from screen readers, which would otherwise read them in addition to the
  // labelled field.
  return (
    <Stack>
      <XStack gap="$8" aria-hidden importantForAccessibility="no-hide-descendants">
        {Array.from({length: CODE_LENGTH}, (_, index) => (
          <Stack
            key={index}
            flex={1}
            maxWidth={56}
            height={56}
            alignItems="center"
            justifyContent="center"
            borderRadius="$12"
            borderWidth={1}
            borderColor={
              isInvalid ? '$borderError' : isFocused && index === current ? '$borderPrimaryActive' : '$borderPrimary'
            }
            backgroundColor={isFocused && index === current ? 'lightgray' : '$white'}
            opacity={disabled ? 0.5 : 1}
          >
            <Text variant="title2" style={monospace}>
              {value[index]}
            </Text>
          </Stack>
        ))}
      </XStack>
      <TextInput
        ref={ref}
        style={styles.field}
        value={value}
        onChangeText={change}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        aria-label={label}
        aria-invalid={isInvalid}
        autoFocus
        caretHidden
        inputMode="numeric"
        autoComplete="one-time-code"
        textContentType="oneTimeCode"
      />
    </Stack>
  );
}

/**
 * The field covers the whole row, so a tap on any cell focuses it.
 */
const styles = StyleSheet.create({
  // Transparent instead of `opacity: 0`, or some phones don't suggest the code.
  field: {
    ...StyleSheet.absoluteFill,
    color: 'transparent',
    backgroundColor: 'transparent',
    fontSize: 16,
    // The cells show the focus.
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
});
