import {useState} from 'react';
// oxlint-disable-next-line no-restricted-imports -- replaces the wheel, so it needs no frame
import {StyleSheet, TextInput, View} from 'react-native';

import {formatLocaleNumber} from '@/i18n';
import {Wheel, XStack, YStack} from '@/ui';
import {LegacyText} from '@/ui/legacy';
import {Palette} from '@/ui/messenger';
import {fontFaces} from '@/ui/theme/tokens';

import {type ColumnType, getFirstNumber, getWheelNumbers, readTyped, roundForColumn} from './columnValues';

/** Three rows. */
export const WHEEL_HEIGHT = 120;
const WIDTH = 80;

interface SetValueWheelProps {
  type: ColumnType;
  value: number;
  /** End of the wheel, unless `value` is higher. */
  maxValue: number;
  isDecimalReps?: boolean;
  is1RMUnit?: boolean;
  counterLabel: string;
  unit?: string;
  /** Shows a text field instead of the wheel. */
  shouldFocusItem: boolean;
  returnKeyType: 'next' | 'done';
  onChange: (value: number) => void;
  /** Called when the user taps the selected value to type another one. */
  onEditItem: () => void;
  /** Called with true while the wheel moves to another value. */
  onScrollStateChange: (isTurning: boolean) => void;
  onSubmitEditing: () => void;
  onBlur: () => void;
}

export function SetValueWheel({
  type,
  value,
  maxValue,
  isDecimalReps,
  is1RMUnit,
  counterLabel,
  unit,
  shouldFocusItem,
  returnKeyType,
  onChange,
  onEditItem,
  onScrollStateChange,
  onSubmitEditing,
  onBlur,
}: SetValueWheelProps) {
  const [first, setFirst] = useState(() => getFirstNumber(value, 1000));
  const selected = roundForColumn(value, type);
  const read = (text: string) => {
    const typed = readTyped(text, {type, isDecimalReps, is1RMUnit});
    setFirst(getFirstNumber(typed, 100));
    onChange(typed);
  };
  return (
    <YStack ai="center" gap="$4">
      <XStack h={WHEEL_HEIGHT} ai="center">
        {shouldFocusItem ? (
          <TypedValue
            label={counterLabel}
            startValue={selected}
            returnKeyType={returnKeyType}
            onChangeText={read}
            onSubmitEditing={onSubmitEditing}
            onBlur={onBlur}
          />
        ) : (
          <View>
            <Wheel
              label={counterLabel}
              values={getWheelNumbers({first, maxValue, selected})}
              value={selected}
              onChange={onChange}
              onScrollValue={number => onScrollStateChange(number !== selected)}
              onPressSelected={onEditItem}
              rowsAround={1}
              width={WIDTH}
              bandColor="transparent"
            />
            <View pointerEvents="none" style={[styles.neighbour, styles.above]} />
            <View pointerEvents="none" style={[styles.neighbour, styles.below]} />
          </View>
        )}
        {unit && (
          <LegacyText fontSize={20} fontWeight="$bold" ml={-12}>
            {unit}
          </LegacyText>
        )}
      </XStack>
      <LegacyText variant="caption">{counterLabel}</LegacyText>
    </YStack>
  );
}

interface TypedValueProps {
  label: string;
  startValue: number;
  returnKeyType: 'next' | 'done';
  onChangeText: (text: string) => void;
  onSubmitEditing: () => void;
  onBlur: () => void;
}

/** Holds the raw text: a rounded "22." could never become "22.5". */
function TypedValue({label, startValue, returnKeyType, onChangeText, ...events}: TypedValueProps) {
  const [text, setText] = useState(() => formatLocaleNumber(startValue, {isGrouped: false}));
  return (
    <TextInput
      autoFocus
      selectTextOnFocus
      aria-label={label}
      value={text}
      maxLength={5}
      keyboardType="numeric"
      returnKeyType={returnKeyType}
      // Keeps the keyboard open for the next field.
      submitBehavior={returnKeyType === 'next' ? 'submit' : 'blurAndSubmit'}
      style={styles.field}
      onChangeText={typed => {
        setText(typed);
        onChangeText(typed);
      }}
      {...events}
    />
  );
}

const styles = StyleSheet.create({
  field: {
    width: WIDTH,
    height: 45,
    padding: 0,
    textAlign: 'center',
    fontFamily: fontFaces.$bold,
    fontSize: 20,
    color: Palette.blackText,
    // The band behind the field already shows the focus.
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  // Fades the numbers above and below the selected one.
  neighbour: {position: 'absolute', left: 0, right: 0, height: 36, opacity: 0.7, backgroundColor: Palette.white},
  above: {top: 0},
  below: {bottom: 0},
});
