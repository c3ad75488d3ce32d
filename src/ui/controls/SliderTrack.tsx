import {useEffect, useMemo} from 'react';
import {StyleSheet, View} from 'react-native';
import {Gesture, GestureDetector} from 'react-native-gesture-handler';
import {useSharedValue} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

import {useLatestCallback} from '@/core/react/useLatestCallback';

import {sliderKeys} from './keyboard';

const TRACK_HEIGHT = 4;
const TOUCH_MARGIN = 15;
const KEY_STEPS = 20;

interface SliderTrackProps {
  /** Without one no thumb shows, and 0 can be chosen too. */
  value?: number | null;
  maximumValue: number;
  /** Reported values are whole multiples of it. */
  step: number;
  /** Receives each value on the way: of a drag, a tap on the track, or a key. */
  onChange?: (value: number) => void;
  /** Begins every way to another value, before its first `onChange`. */
  onSlideStart?: () => void;
  /** Ends it, with the value that was reached: a player seeks here. */
  onSlideEnd?: (value: number) => void;
  disabled?: boolean;
  trackColor: string;
  fillColor: string;
  thumbSize?: number;
  accessibilityLabel?: string;
  testID?: string;
}

/** A slider from 0 to a highest value. It shows the value it is given and reports where it is moved to. */
export function SliderTrack({
  value,
  maximumValue,
  step,
  onChange,
  onSlideStart,
  onSlideEnd,
  disabled = false,
  trackColor,
  fillColor,
  thumbSize = 20,
  accessibilityLabel,
  testID,
}: SliderTrackProps) {
  const share = maximumValue > 0 ? Math.min(Math.max((value ?? 0) / maximumValue, 0), 1) : 0;
  const shown = useSharedValue(value ?? null);
  useEffect(() => {
    shown.set(value ?? null);
  }, [value, shown]);
  const width = useSharedValue(0);
  const report = useLatestCallback(onChange);
  const start = useLatestCallback(onSlideStart);
  const end = useLatestCallback(onSlideEnd);

  // Follows the finger on the UI side; only a new value crosses over.
  const isSliding = useSharedValue(false);
  const reached = useSharedValue<number | null>(null);
  const gesture = useMemo(() => {
    const reportAt = (x: number) => {
      'worklet';
      const position = Math.min(Math.max((x - thumbSize / 2) / (width.get() - thumbSize), 0), 1);
      const next = Math.min(Math.round((position * maximumValue) / step) * step, maximumValue);
      if (next === reached.get()) return;
      reached.set(next);
      scheduleOnRN(report, next);
    };
    const beginSlide = () => {
      'worklet';
      if (isSliding.get()) return;
      isSliding.set(true);
      scheduleOnRN(start);
    };
    const endSlide = () => {
      'worklet';
      if (!isSliding.get()) return;
      isSliding.set(false);
      scheduleOnRN(end, reached.get() ?? 0);
    };
    const drag = Gesture.Pan()
      .withTestId('slider-drag')
      .enabled(!disabled)
      .activeOffsetX([-3, 3])
      // A movement up or down scrolls the page instead.
      .failOffsetY([-TOUCH_MARGIN, TOUCH_MARGIN])
      .onBegin(({x}) => {
        reached.set(shown.get());
        const thumb = thumbSize / 2 + ((shown.get() ?? 0) / maximumValue) * (width.get() - thumbSize);
        if (Math.abs(x - thumb) <= thumbSize / 2 + TOUCH_MARGIN) beginSlide();
      })
      .onStart(beginSlide)
      .onUpdate(({x}) => reportAt(x))
      .onFinalize(endSlide);
    const tap = Gesture.Tap()
      .withTestId('slider-tap')
      .enabled(!disabled)
      .onEnd(({x}) => {
        beginSlide();
        reportAt(x);
        endSlide();
      });
    return Gesture.Race(drag, tap);
  }, [disabled, end, isSliding, maximumValue, reached, report, shown, start, step, thumbSize, width]);

  const move = (steps: number) => {
    const keyStep = Math.max(step, maximumValue / KEY_STEPS);
    const next = Math.min(Math.max((value ?? 0) + steps * keyStep, 0), maximumValue);
    if (disabled || next === value) return;
    onSlideStart?.();
    onChange?.(next);
    onSlideEnd?.(next);
  };

  return (
    <GestureDetector gesture={gesture} touchAction="pan-y">
      <View
        {...sliderKeys(move)}
        testID={testID}
        accessible
        focusable={!disabled}
        role="slider"
        aria-label={accessibilityLabel}
        aria-disabled={disabled}
        aria-valuemin={0}
        aria-valuemax={maximumValue}
        aria-valuenow={value ?? 0}
        aria-valuetext={value == null ? '–' : undefined}
        accessibilityActions={[{name: 'increment'}, {name: 'decrement'}]}
        onAccessibilityAction={({nativeEvent}) => move(nativeEvent.actionName === 'increment' ? 1 : -1)}
        onLayout={({nativeEvent}) => width.set(nativeEvent.layout.width)}
        style={[styles.touchArea, {height: thumbSize + 2 * TOUCH_MARGIN}]}
      >
        <View style={[styles.bar, {backgroundColor: trackColor}]} />
        <View style={[styles.travel, {left: thumbSize / 2, right: thumbSize / 2}]}>
          {value != null && (
            <View
              style={[styles.bar, {backgroundColor: fillColor, left: -thumbSize / 2, right: `${(1 - share) * 100}%`}]}
            />
          )}
          <View
            style={{
              position: 'absolute',
              left: `${share * 100}%`,
              marginLeft: -thumbSize / 2,
              width: thumbSize,
              height: thumbSize,
              borderRadius: thumbSize / 2,
              backgroundColor: fillColor,
              // An open question must not look answered.
              opacity: value == null ? 0 : 1,
            }}
          />
        </View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  // Takes no more room than the thumb.
  touchArea: {marginVertical: -TOUCH_MARGIN, justifyContent: 'center'},
  travel: {position: 'absolute', top: 0, bottom: 0, justifyContent: 'center'},
  bar: {position: 'absolute', left: 0, right: 0, height: TRACK_HEIGHT, borderRadius: TRACK_HEIGHT / 2},
});
