import {useState} from 'react';
// oxlint-disable-next-line no-restricted-imports -- a number in a wheel's place, without a frame
import {StyleSheet, TextInput, View} from 'react-native';

import {formatLocaleNumber} from '@/i18n';
import {Wheel, XStack, YStack} from '@/ui';
import {LegacyText} from '@/ui/legacy';
import {Palette} from '@/ui/messenger';
import {fontFaces} from '@/ui/theme/tokens';

import {type ColumnType, getFirstNumber, getWheelNumbers, readTyped, roundForColumn} from './columnValues';

/** Of the three rows of a wheel. */
export const WHEEL_HEIGHT = 120;
const WIDTH = 80;

interface SetValueWheelProps {
  type: ColumnType;
  value: number;
  /** The wheel goes on to it, and always to the value itself. */
  maxValue: number;
  isDecimalReps?: boolean;
  is1RMUnit?: boolean;
  /** Below the value. */
  counterLabel: string;
  /** Beside the value. */
  unit?: string;
  /** Shows a field in place of the wheel. */
  shouldFocusItem: boolean;
  returnKeyType: 'next' | 'done';
  onChange: (value: number) => void;
  /** The client wants to type the value. */
  onEditItem: () => void;
  /** Told whether the wheel is turning to another value. */
  onScrollStateChange: (isTurning: boolean) => void;
  onSubmitEditing: () => void;
  onBlur: () => void;
}

/** One of a set's values, to be turned or typed. */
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
              onTurn={number => onScrollStateChange(number !== selected)}
              onPressChosen={onEditItem}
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

/** Keeps what is typed as it is typed: a rounded "22." would never become "22.5". */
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
      // The next field takes the keyboard over.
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
    // The band behind it shows where the client types.
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
  // The numbers to both sides of the chosen one are faint.
  neighbour: {position: 'absolute', left: 0, right: 0, height: 36, opacity: 0.7, backgroundColor: Palette.white},
  above: {top: 0},
  below: {bottom: 0},
});
