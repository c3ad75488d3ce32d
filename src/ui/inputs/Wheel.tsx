import {useEffect, useRef, useState} from 'react';
import {type ColorValue, Pressable, ScrollView, StyleSheet, View, type ViewStyle} from 'react-native';

import {formatLocaleNumber} from '@/i18n';
import {IS_WEB} from '@/platform/target';

import {sliderKeys} from '../controls/keyboard';
import {useScrollEnd} from '../layout/useScrollEnd';
import {Text} from '../text/Text';
import {useColors} from '../theme/VexiaThemeProvider';

const ROW_HEIGHT = 40;
/** Rows rendered above and below the selected one, enough for a fast flick. */
const RENDERED_ROWS = 40;

interface WheelProps {
  /** For screen readers. */
  label: string;
  values: readonly number[];
  /** If it isn't in `values`, the first one is selected. */
  value: number;
  /** Called when scrolling ends on another number. */
  onChange: (value: number) => void;
  /** Called when the selected number is pressed, for example to type one. */
  onPressSelected?: () => void;
  /** Called while scrolling, with the number closest to the centre. Lets "Save" work before scrolling ends. */
  onScrollValue?: (value: number) => void;
  /** Visible rows above and below the selected one. */
  rowsAround?: number;
  width?: number;
  /** Background of the selected number. */
  bandColor?: ColorValue;
}

/** Whole numbers from `first` to `last`, inclusive. */
export const range = (first: number, last: number) => Array.from({length: last - first + 1}, (_, step) => first + step);

/** A number picker, operated by scrolling, pressing a number or with the arrow keys. */
export function Wheel({
  label,
  values,
  value,
  onChange,
  onPressSelected,
  onScrollValue,
  rowsAround = 2,
  width = 60,
  bandColor,
}: WheelProps) {
  const {surfaceTertiary} = useColors();
  const scroller = useRef<ScrollView>(null);
  const selectedIndex = Math.max(0, values.indexOf(value));
  const settledIndex = useRef(selectedIndex);
  const [centerIndex, setCenterIndex] = useState(selectedIndex);

  useEffect(() => {
    settledIndex.current = selectedIndex;
    scroller.current?.scrollTo({y: selectedIndex * ROW_HEIGHT, animated: false});
  }, [selectedIndex]);

  const clampIndex = (index: number) => Math.min(values.length - 1, Math.max(0, index));
  const select = (index: number) => {
    const next = values[index];
    if (next !== undefined && next !== value) onChange(next);
  };
  const settle = useScrollEnd(index => {
    if (index === settledIndex.current) return;
    settledIndex.current = index;
    select(index);
  });
  const handleScroll = (offset: number) => {
    const index = clampIndex(Math.round(offset / ROW_HEIGHT));
    const number = values[index];
    if (number !== undefined) onScrollValue?.(number);
    if (Math.abs(index - centerIndex) > RENDERED_ROWS / 4) setCenterIndex(index);
    settle(index);
  };
  const step = (by: number) => select(clampIndex(selectedIndex + by));

  const first = Math.max(0, centerIndex - RENDERED_ROWS);
  const last = clampIndex(centerIndex + RENDERED_ROWS);
  return (
    <View
      {...sliderKeys(step)}
      accessible
      focusable
      role="slider"
      aria-label={label}
      aria-valuemin={values[0]}
      aria-valuemax={values.at(-1)}
      aria-valuenow={value}
      accessibilityActions={[{name: 'increment'}, {name: 'decrement'}]}
      onAccessibilityAction={event => step(event.nativeEvent.actionName === 'increment' ? 1 : -1)}
      style={[styles.wheel, {width, height: ROW_HEIGHT * (2 * rowsAround + 1)}]}
    >
      <View style={[styles.band, {top: ROW_HEIGHT * rowsAround, backgroundColor: bandColor ?? surfaceTertiary}]} />
      <ScrollView
        ref={scroller}
        // Needed inside scrolling dialogs.
        nestedScrollEnabled
        showsVerticalScrollIndicator={false}
        contentOffset={{x: 0, y: selectedIndex * ROW_HEIGHT}}
        snapToInterval={ROW_HEIGHT}
        style={IS_WEB && (snapping.wheel as ViewStyle)}
        decelerationRate="fast"
        scrollEventThrottle={16}
        onScroll={event => handleScroll(event.nativeEvent.contentOffset.y)}
      >
        <View style={{height: (first + rowsAround) * ROW_HEIGHT}} />
        {values.slice(first, last + 1).map((number, offset) => (
          <Pressable
            key={number}
            accessible={false}
            tabIndex={-1}
            style={[styles.row, IS_WEB && (snapping.row as ViewStyle)]}
            onPress={() => {
              const index = first + offset;
              if (index === selectedIndex) onPressSelected?.();
              else scroller.current?.scrollTo({y: index * ROW_HEIGHT});
            }}
          >
            <Text fontSize={20} lineHeight={26} maxFontSizeMultiplier={1.3}>
              {formatLocaleNumber(number)}
            </Text>
          </Pressable>
        ))}
        <View style={{height: (values.length - 1 - last + rowsAround) * ROW_HEIGHT}} />
      </ScrollView>
    </View>
  );
}

// Browsers ignore `snapToInterval`.
const snapping = {wheel: {scrollSnapType: 'y mandatory'}, row: {scrollSnapAlign: 'center'}};

const styles = StyleSheet.create({
  wheel: {borderRadius: 8},
  band: {position: 'absolute', left: 0, right: 0, height: ROW_HEIGHT, borderRadius: 8},
  row: {height: ROW_HEIGHT, alignItems: 'center', justifyContent: 'center'},
});
