import {useEffect, useRef} from 'react';
import {Pressable, ScrollView, StyleSheet, View} from 'react-native';

import {IS_WEB} from '@/platform/target';

import {sliderKeys} from '../controls/keyboard';
import {Text} from '../text/Text';
import {useColors} from '../theme/VexiaThemeProvider';

const ROW = 40;
const ROWS_AROUND = 2;
const SETTLED_AFTER = 120;

interface WheelProps {
  label: string;
  /** The wheel offers the numbers from 0 up to this one, without it. */
  count: number;
  value: number;
  /** Called when the wheel comes to rest on another number. */
  onChange: (value: number) => void;
}

/** A wheel of numbers that is turned by scrolling, or by a press on one of them. */
export function Wheel({label, count, value, onChange}: WheelProps) {
  const {surfaceTertiary} = useColors();
  const scroller = useRef<ScrollView>(null);
  const settling = useRef<ReturnType<typeof setTimeout>>(undefined);
  const resting = useRef(value);

  useEffect(() => {
    resting.current = value;
    scroller.current?.scrollTo({y: value * ROW, animated: false});
  }, [value]);
  useEffect(() => () => clearTimeout(settling.current), []);

  const settle = (offset: number) => {
    clearTimeout(settling.current);
    const next = Math.min(count - 1, Math.max(0, Math.round(offset / ROW)));
    // A browser reports no end of a scroll.
    settling.current = setTimeout(() => {
      if (next === resting.current) return;
      resting.current = next;
      onChange(next);
    }, SETTLED_AFTER);
  };
  const step = (by: number) => {
    const next = Math.min(count - 1, Math.max(0, value + by));
    if (next !== value) onChange(next);
  };

  return (
    <View
      {...sliderKeys(step)}
      accessible
      focusable
      role="slider"
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={count - 1}
      aria-valuenow={value}
      accessibilityActions={[{name: 'increment'}, {name: 'decrement'}]}
      onAccessibilityAction={event => step(event.nativeEvent.actionName === 'increment' ? 1 : -1)}
      style={styles.wheel}
    >
      <View style={[styles.chosen, {backgroundColor: surfaceTertiary}]} />
      <ScrollView
        ref={scroller}
        showsVerticalScrollIndicator={false}
        contentOffset={{x: 0, y: value * ROW}}
        snapToInterval={ROW}
        // In a browser this snaps to every row.
        pagingEnabled={IS_WEB}
        decelerationRate="fast"
        scrollEventThrottle={16}
        onScroll={event => settle(event.nativeEvent.contentOffset.y)}
      >
        {Array.from({length: count + 2 * ROWS_AROUND}, (_, row) => {
          const number = row - ROWS_AROUND;
          if (number < 0 || number >= count) return <View key={row} style={styles.row} />;
          return (
            <Pressable
              key={row}
              tabIndex={-1}
              style={styles.row}
              onPress={() => scroller.current?.scrollTo({y: number * ROW})}
            >
              <Text fontSize={20} lineHeight={26}>
                {number}
              </Text>
            </Pressable>
          );
        })}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  wheel: {width: 60, height: ROW * (2 * ROWS_AROUND + 1), borderRadius: 8},
  chosen: {position: 'absolute', top: ROW * ROWS_AROUND, left: 0, right: 0, height: ROW, borderRadius: 8},
  row: {height: ROW, alignItems: 'center', justifyContent: 'center'},
});
