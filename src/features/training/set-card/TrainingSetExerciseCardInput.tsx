import {useRef, useState} from 'react';
// oxlint-disable-next-line no-restricted-imports -- the card is the field's frame
import {StyleSheet, TextInput} from 'react-native';

import {Add, Stack, Subtract, Text, XStack} from '@/ui';
import {fontFaces} from '@/ui/theme/tokens';
import {useColors} from '@/ui/theme/VexiaThemeProvider';

import {MAX_VALUE, stepDown, stepUp} from './typedNumber';
import {useTypedNumber} from './useTypedNumber';

interface TrainingSetExerciseCardInputProps {
  value: number | undefined;
  setValue: (value: number) => void;
  /** Shown while there is no value. */
  defaultRangeText: string;
  /** The unit. */
  label: string;
  recommendedMin?: number | null;
  recommendedMax?: number | null;
  isCompleted: boolean;
}

/** A number to type or to count up and down, with thumbs that don't aim. */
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
  const valueText = String(value ?? '');
  const {typedText, start, type, store} = useTypedNumber(valueText, setValue);
  const [caret, setCaret] = useState<{start: number; end: number}>();
  // Once the press has put the caret where it fell.
  const moveCaretToEnd = () => requestAnimationFrame(() => setCaret({start: valueText.length, end: valueText.length}));
  const steps = {value, recommendedMin, recommendedMax};
  const isFocused = typedText !== null;
  const hasButtons = !isFocused && !isCompleted;
  const text = typedText ?? valueText;
  const color = isCompleted ? colors.textPrimary : colors.textSecondary;

  return (
    <XStack f={1} ai="stretch" height={64}>
      {hasButtons && (
        <Subtract {...stepButton} opacity={0.7} disabled={value === 0} onPress={() => setValue(stepDown(steps))} />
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
          selection={caret}
          onSelectionChange={() => setCaret(undefined)}
          onFocus={() => {
            start();
            moveCaretToEnd();
          }}
          onChangeText={type}
          onBlur={store}
          style={[styles.field, {color}, (text || defaultRangeText).length > 7 && styles.longText]}
        />
        <Text variant="caption1" color="$textSecondary" textAlign="center" numberOfLines={1}>
          {label}
        </Text>
      </Stack>
      {hasButtons && (
        <Add {...stepButton} disabled={(value ?? 0) >= MAX_VALUE} onPress={() => setValue(stepUp(steps))} />
      )}
    </XStack>
  );
}

/** As high as the row: a press near the sign counts. */
const stepButton = {width: 40, height: '100%', borderRadius: 0, backgroundColor: 'transparent', hitSlop: 0} as const;

const styles = StyleSheet.create({
  field: {
    width: '100%',
    padding: 0,
    height: 28,
    textAlign: 'center',
    fontFamily: fontFaces.$semiBold,
    fontSize: 18,
    // The whole field shows the focus.
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  longText: {fontSize: 13},
});
