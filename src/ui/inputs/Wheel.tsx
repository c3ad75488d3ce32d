import {useEffect, useRef, useState} from 'react';
import {type ColorValue, Pressable, ScrollView, StyleSheet, View, type ViewStyle} from 'react-native';

import {formatLocaleNumber} from '@/i18n';
import {IS_WEB} from '@/platform/target';

import {sliderKeys} from '../controls/keyboard';
import {useScrollEnd} from '../layout/useScrollEnd';
import {Text} from '../text/Text';
import {useColors} from '../theme/VexiaThemeProvider';

const ROW = 40;
/** Rows that are drawn to each side of the chosen one: more than a flick turns before the next ones are drawn. */
const DRAWN = 40;

interface WheelProps {
  /** What the number is: a screen reader says it. */
  label: string;
  /** The numbers on the wheel, in their order: `range(1, 10)`. */
  values: readonly number[];
  /** Where it is none of the wheel's numbers, the wheel stands at the first. */
  value: number;
  /** Called when the wheel comes to rest on another number. */
  onChange: (value: number) => void;
  /** Called for a press on the number in the middle: the place to let it be typed. */
  onPressChosen?: () => void;
  /** The number that a wheel which still turns would stop at: what a quick press on "Save" means. */
  onTurn?: (value: number) => void;
  /** How many rows show above the chosen one, and as many below. */
  rowsAround?: number;
  width?: number;
  /** Of the band behind the chosen number. */
  bandColor?: ColorValue;
}

/** Whole numbers from the first to the last. */
export const range = (first: number, last: number) => Array.from({length: last - first + 1}, (_, step) => first + step);

/** A wheel of numbers that is turned by scrolling, by a press on one of them, or by the arrow keys. */
export function Wheel({
  label,
  values,
  value,
  onChange,
  onPressChosen,
  onTurn,
  rowsAround = 2,
  width = 60,
  bandColor,
}: WheelProps) {
  const {surfaceTertiary} = useColors();
  const scroller = useRef<ScrollView>(null);
  const chosen = Math.max(0, values.indexOf(value));
  const resting = useRef(chosen);
  const [passing, setPassing] = useState(chosen);

  useEffect(() => {
    resting.current = chosen;
    scroller.current?.scrollTo({y: chosen * ROW, animated: false});
  }, [chosen]);

  const within = (index: number) => Math.min(values.length - 1, Math.max(0, index));
  const choose = (index: number) => {
    const next = values[index];
    if (next !== undefined && next !== value) onChange(next);
  };
  const settle = useScrollEnd(index => {
    if (index === resting.current) return;
    resting.current = index;
    choose(index);
  });
  const turn = (offset: number) => {
    const index = within(Math.round(offset / ROW));
    const number = values[index];
    if (number !== undefined) onTurn?.(number);
    if (Math.abs(index - passing) > DRAWN / 4) setPassing(index);
    settle(index);
  };
  const step = (by: number) => choose(within(chosen + by));

  const first = Math.max(0, passing - DRAWN);
  const last = within(passing + DRAWN);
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
      style={[styles.wheel, {width, height: ROW * (2 * rowsAround + 1)}]}
    >
      <View style={[styles.band, {top: ROW * rowsAround, backgroundColor: bandColor ?? surfaceTertiary}]} />
      <ScrollView
        ref={scroller}
        // Also within a dialog that scrolls.
        nestedScrollEnabled
        showsVerticalScrollIndicator={false}
        contentOffset={{x: 0, y: chosen * ROW}}
        snapToInterval={ROW}
        style={IS_WEB && (snapping.wheel as ViewStyle)}
        decelerationRate="fast"
        scrollEventThrottle={16}
        onScroll={event => turn(event.nativeEvent.contentOffset.y)}
      >
        <View style={{height: (first + rowsAround) * ROW}} />
        {values.slice(first, last + 1).map((number, place) => (
          <Pressable
            key={number}
            accessible={false}
            tabIndex={-1}
            style={[styles.row, IS_WEB && (snapping.row as ViewStyle)]}
            onPress={() => {
              const index = first + place;
              if (index === chosen) onPressChosen?.();
              else scroller.current?.scrollTo({y: index * ROW});
            }}
          >
            <Text fontSize={20} lineHeight={26} maxFontSizeMultiplier={1.3}>
              {formatLocaleNumber(number)}
            </Text>
          </Pressable>
        ))}
        <View style={{height: (values.length - 1 - last + rowsAround) * ROW}} />
      </ScrollView>
    </View>
  );
}

// A phone snaps by the interval; a browser knows none.
const snapping = {wheel: {scrollSnapType: 'y mandatory'}, row: {scrollSnapAlign: 'center'}};

const styles = StyleSheet.create({
  wheel: {borderRadius: 8},
  band: {position: 'absolute', left: 0, right: 0, height: ROW, borderRadius: 8},
  row: {height: ROW, alignItems: 'center', justifyContent: 'center'},
});
