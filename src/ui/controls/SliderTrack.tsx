/*
 * Turns drags, taps, keys and screen reader actions into values between 0 and `maximumValue`.
 * Gestures compute on the UI thread from shared values and send results to JS, while keys and
 * accessibility actions run in JS through `move`. Both paths call `onSlideStart`, then `onChange`,
 * then `onSlideEnd`. The thumb is drawn from the `value` prop, so it follows a slide just as far
 * as the parent feeds the reported values back.
 */
import {useEffect, useMemo} from 'react';
import {StyleSheet, View} from 'react-native';
import {Gesture, GestureDetector} from 'react-native-gesture-handler';
import {useSharedValue} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

import {useLatestCallback} from '@/core/react/useLatestCallback';

import {sliderKeys} from './keyboard';

const TRACK_HEIGHT = 4;
/**
 * Extends the touch area above and below the thumb, widens the zone in which a touch counts as
 * grabbing it, and limits how far a finger may stray vertically before the drag fails.
 */
const TOUCH_MARGIN = 15;
/**
 * Keeps large ranges usable from the keyboard, since about this many presses cross the whole
 * track.
 */
const KEY_STEPS = 20;

interface SliderTrackProps {
  /** Without a value, the thumb is hidden. */
  value?: number | null;
  maximumValue: number;
  step: number;
  /** Called for each new value while dragging, and for taps and keys. */
  onChange?: (value: number) => void;
  /** Called before the first `onChange` of a drag, tap or key press. */
  onSlideStart?: () => void;
  /** Called with the final value. A media player seeks here. */
  onSlideEnd?: (value: number) => void;
  disabled?: boolean;
  trackColor: string;
  fillColor: string;
  thumbSize?: number;
  accessibilityLabel?: string;
  testID?: string;
}

/** A controlled slider from 0 to `maximumValue`. */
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
  // A maximum of 0 would divide by zero, so the thumb then stays at the start. Values outside the
  // range are clamped: 12 of 10 gives 1.
  const fraction = maximumValue > 0 ? Math.min(Math.max((value ?? 0) / maximumValue, 0), 1) : 0;
  // Copy of the prop for the gesture callbacks. Reading it there keeps `value` out of the
  // gesture's dependencies, so the gesture is not rebuilt for every value reported during a drag.
  const currentValue = useSharedValue(value ?? null);
  useEffect(() => {
    currentValue.set(value ?? null);
  }, [value, currentValue]);
  const width = useSharedValue(0);
  const report = useLatestCallback(onChange);
  const start = useLatestCallback(onSlideStart);
  const end = useLatestCallback(onSlideEnd);

  // Gestures run on the UI thread. Only new values are sent to JS.
  const isSliding = useSharedValue(false);
  // Filters out repeated values and supplies the final value for `onSlideEnd`.
  const lastReported = useSharedValue<number | null>(null);
  const gesture = useMemo(() => {
    const reportAt = (x: number) => {
      'worklet';
      // The centre of the thumb travels from `thumbSize / 2` to `width - thumbSize / 2`. With a
      // width of 220 and a thumb of 20, x = 149 gives 139 / 200 = 0.695, which becomes 7 on a
      // scale of 10.
      const position = Math.min(Math.max((x - thumbSize / 2) / (width.get() - thumbSize), 0), 1);
      // Rounding to a step can overshoot the maximum: with step 4 and maximum 10, the far end
      // rounds to 12 and is cut to 10.
      const next = Math.min(Math.round((position * maximumValue) / step) * step, maximumValue);
      if (next === lastReported.get()) return;
      lastReported.set(next);
      scheduleOnRN(report, next);
    };
    const beginSlide = () => {
      'worklet';
      // A drag that grabs the thumb gets here twice, from `onBegin` and from `onStart`, but must
      // announce itself once.
      if (isSliding.get()) return;
      isSliding.set(true);
      scheduleOnRN(start);
    };
    const endSlide = () => {
      'worklet';
      // `onFinalize` also runs for touches that never became a slide, and those must not report an
      // end.
      if (!isSliding.get()) return;
      isSliding.set(false);
      scheduleOnRN(end, lastReported.get() ?? 0);
    };
    const drag = Gesture.Pan()
      .withTestId('slider-drag')
      .enabled(!disabled)
      .activeOffsetX([-3, 3])
      // Vertical drags scroll the page.
      .failOffsetY([-TOUCH_MARGIN, TOUCH_MARGIN])
      .onBegin(({x}) => {
        // Starting from the current value means that holding the thumb still reports no change,
        // and releasing it ends with that same value.
        lastReported.set(currentValue.get());
        const thumb = thumbSize / 2 + ((currentValue.get() ?? 0) / maximumValue) * (width.get() - thumbSize);
        // Touching the thumb starts the slide at once; elsewhere it starts after the horizontal
        // movement that activates the drag. With a thumb of 20 centred at 90, touches from 65 to
        // 115 count.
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
  }, [disabled, end, isSliding, maximumValue, lastReported, report, currentValue, start, step, thumbSize, width]);

  const move = (steps: number) => {
    // At least one step, but a twentieth of the range if that is more: 1 for a maximum of 10, 5
    // for a maximum of 100.
    const keyStep = Math.max(step, maximumValue / KEY_STEPS);
    // Home and End pass minus and plus infinity, which the clamp turns into 0 and `maximumValue`.
    const next = Math.min(Math.max((value ?? 0) + steps * keyStep, 0), maximumValue);
    // Without a value, a decrement still gets through, because 0 differs from undefined. That lets
    // the user answer 0.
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
              style={[
                styles.bar,
                {backgroundColor: fillColor, left: -thumbSize / 2, right: `${(1 - fraction) * 100}%`},
              ]}
            />
          )}
          <View
            style={{
              position: 'absolute',
              left: `${fraction * 100}%`,
              marginLeft: -thumbSize / 2,
              width: thumbSize,
              height: thumbSize,
              borderRadius: thumbSize / 2,
              backgroundColor: fillColor,
              // A visible thumb would look like an answer.
              opacity: value == null ? 0 : 1,
            }}
          />
        </View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  // The touch area is larger than the thumb but takes no extra space.
  touchArea: {marginVertical: -TOUCH_MARGIN, justifyContent: 'center'},
  travel: {position: 'absolute', top: 0, bottom: 0, justifyContent: 'center'},
  bar: {position: 'absolute', left: 0, right: 0, height: TRACK_HEIGHT, borderRadius: TRACK_HEIGHT / 2},
});
