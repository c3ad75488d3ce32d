import {useRef, useState} from 'react';
// oxlint-disable-next-line no-restricted-imports -- the card provides the field's border
import {StyleSheet, TextInput} from 'react-native';

import {formatLocaleNumber} from '@/i18n';
import {Add, Stack, Subtract, Text, XStack} from '@/ui';
import {fontFaces} from '@/ui/theme/tokens';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

import {MAX_VALUE, stepDown, stepUp} from './typedNumber';
import {useTypedNumber} from './useTypedNumber';

interface TrainingSetExerciseCardInputProps {
  value: number | undefined;
  setValue: (value: number) => void;
  /** The placeholder. */
  defaultRangeText: string;
  /** The unit. */
  label: string;
  recommendedMin?: number | null;
  recommendedMax?: number | null;
  isCompleted: boolean;
}

/** A number field with large buttons to increase and decrease it. */
export function TrainingSetExerciseCardInput({
  value,
  setValue,
  defaultRangeText,
  label,
  recommendedMin,
  recommendedMax,
  isCompleted,
}: TrainingSetExerciseCardInputProps) {
  const colors = useColors();
  const field = useRef<TextInput>(null);
  const valueText = value === undefined ? '' : formatLocaleNumber(value, {isGrouped: false});
  const {typedText, start, type, store} = useTypedNumber(valueText, setValue);
  const {caretProps, moveCaretToEnd, releaseCaret} = useCaret();
  const steps = {value, recommendedMin, recommendedMax};
  const isFocused = typedText !== null;
  // Hide the buttons while typing, to make room. They can still be reached with the Tab key.
  const collapsedStyle = isFocused && collapsed;
  const text = typedText ?? valueText;
  const color = isCompleted ? colors.textPrimary : colors.textSecondary;

  return (
    <XStack f={1} ai="stretch" minHeight={64}>
      {!isCompleted && (
        <Subtract
          {...stepButton}
          {...collapsedStyle}
          aria-label={`− ${label}`}
          opacity={isFocused ? 0 : 0.7}
          disabled={value === 0}
          onPress={() => setValue(stepDown(steps))}
        />
      )}
      <Stack
        f={1}
        minWidth={0}
        jc="center"
        accessible={false}
        tabIndex={-1}
        bg={isFocused ? '$surfaceTertiary' : 'transparent'}
        onPress={() => field.current?.focus()}
      >
        <TextInput
          ref={field}
          accessibilityLabel={label}
          value={text}
          placeholder={defaultRangeText}
          placeholderTextColor={color}
          keyboardType="decimal-pad"
          returnKeyType="done"
          {...caretProps}
          onFocus={() => {
            start();
            moveCaretToEnd(valueText);
          }}
          onChangeText={changed => {
            releaseCaret();
            type(changed);
          }}
          onBlur={store}
          maxFontSizeMultiplier={isLong(text || defaultRangeText) ? 1.15 : 1.3}
          style={[styles.field, {color, fontSize: getFontSize(text || defaultRangeText)}]}
        />
        <Text variant="caption1" color="$textSecondary" textAlign="center" numberOfLines={1}>
          {label}
        </Text>
      </Stack>
      {!isCompleted && (
        <Add
          {...stepButton}
          {...collapsedStyle}
          aria-label={`+ ${label}`}
          disabled={(value ?? 0) >= MAX_VALUE}
          onPress={() => setValue(stepUp(steps))}
        />
      )}
    </XStack>
  );
}

/** A tap puts the caret in the middle of the number. This moves it to the end. */
function useCaret() {
  const [caret, setCaret] = useState<{start: number; end: number}>();
  const frame = useRef(0);
  return {
    caretProps: {selection: caret, onSelectionChange: () => setCaret(undefined)},
    moveCaretToEnd: ({length}: string) => {
      frame.current = requestAnimationFrame(() => setCaret({start: length, end: length}));
    },
    /** Lets the user move the caret once they type. */
    releaseCaret: () => {
      cancelAnimationFrame(frame.current);
      setCaret(undefined);
    },
  };
}

const isLong = ({length}: string) => length > 7;

/** Makes ranges and decimals fit on small phones. */
function getFontSize(text: string) {
  if (isLong(text)) return 12;
  return text.length > 5 ? 15 : 18;
}

/** As high as the row, for a large touch target. */
const stepButton = {width: 36, height: '100%', borderRadius: 0, backgroundColor: 'transparent', hitSlop: 0} as const;
const collapsed = {width: 0, opacity: 0} as const;

const styles = StyleSheet.create({
  field: {
    // Extends the field up to the icons of the buttons beside it.
    marginHorizontal: -8,
    minWidth: 0,
    padding: 0,
    minHeight: 28,
    textAlign: 'center',
    fontFamily: fontFaces.$semiBold,
    // The background shows the focus.
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
});
