import {useEffect, useMemo} from 'react';
import {StyleSheet, View} from 'react-native';
import {Gesture, GestureDetector} from 'react-native-gesture-handler';
import {useSharedValue} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';

import {useColors} from '../theme/VexiaThemeProvider';
import {sliderKeys, useFocusRing} from './keyboard';
import {useLatestCallback} from './useLatestCallback';

const TRACK_HEIGHT = 4;
const TOUCH_MARGIN = 15;
const KEY_STEPS = 20;

interface SliderTrackProps {
  value: number;
  maximumValue: number;
  /** Reported values are whole multiples of it. */
  step: number;
  /** Receives each value that the thumb is dragged to, and the one that the track is tapped at. */
  onChange?: (value: number) => void;
  /** A touch went down on the thumb, or began to drag elsewhere on the track. */
  onSlideStart?: () => void;
  onSlideEnd?: () => void;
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
  const {surfacePrimary} = useColors();
  const {isRinged, ringHandlers} = useFocusRing();
  const share = maximumValue > 0 ? Math.min(Math.max(value / maximumValue, 0), 1) : 0;
  const shownShare = useSharedValue(share);
  useEffect(() => {
    shownShare.set(share);
  }, [share, shownShare]);
  const width = useSharedValue(0);
  const report = useLatestCallback(onChange);
  const start = useLatestCallback(onSlideStart);
  const end = useLatestCallback(onSlideEnd);

  // Follows the finger on the UI side; only a new value crosses over.
  const isSliding = useSharedValue(false);
  const reached = useSharedValue(value);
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
    const drag = Gesture.Pan()
      .withTestId('slider-drag')
      .enabled(!disabled)
      .activeOffsetX([-3, 3])
      // A movement up or down scrolls the page instead.
      .failOffsetY([-TOUCH_MARGIN, TOUCH_MARGIN])
      .onBegin(({x}) => {
        reached.set(shownShare.get() * maximumValue);
        const thumb = thumbSize / 2 + shownShare.get() * (width.get() - thumbSize);
        if (Math.abs(x - thumb) <= thumbSize / 2 + TOUCH_MARGIN) beginSlide();
      })
      .onStart(beginSlide)
      .onUpdate(({x}) => reportAt(x))
      .onFinalize(() => {
        if (!isSliding.get()) return;
        isSliding.set(false);
        scheduleOnRN(end);
      });
    const tap = Gesture.Tap()
      .withTestId('slider-tap')
      .enabled(!disabled)
      .onEnd(({x}) => reportAt(x));
    return Gesture.Race(drag, tap);
  }, [disabled, end, isSliding, maximumValue, reached, report, shownShare, start, step, thumbSize, width]);

  const move = (steps: number) => {
    const keyStep = Math.max(step, maximumValue / KEY_STEPS);
    const next = Math.min(Math.max(value + steps * keyStep, 0), maximumValue);
    if (!disabled && next !== value) onChange?.(next);
  };

  return (
    <GestureDetector gesture={gesture} touchAction="pan-y">
      <View
        {...sliderKeys(move)}
        {...ringHandlers}
        testID={testID}
        accessible
        focusable={!disabled}
        role="slider"
        aria-label={accessibilityLabel}
        aria-disabled={disabled}
        aria-valuemin={0}
        aria-valuemax={maximumValue}
        aria-valuenow={value}
        accessibilityActions={[{name: 'increment'}, {name: 'decrement'}]}
        onAccessibilityAction={({nativeEvent}) => move(nativeEvent.actionName === 'increment' ? 1 : -1)}
        onLayout={({nativeEvent}) => width.set(nativeEvent.layout.width)}
        style={[styles.touchArea, {height: thumbSize + 2 * TOUCH_MARGIN}]}
      >
        <View style={[styles.bar, {backgroundColor: trackColor}]} />
        <View style={[styles.travel, {left: thumbSize / 2, right: thumbSize / 2}]}>
          <View
            style={[styles.bar, {backgroundColor: fillColor, left: -thumbSize / 2, right: `${(1 - share) * 100}%`}]}
          />
          <View
            style={{
              position: 'absolute',
              left: `${share * 100}%`,
              marginLeft: -thumbSize / 2,
              width: thumbSize,
              height: thumbSize,
              borderRadius: thumbSize / 2,
              backgroundColor: fillColor,
              boxShadow: isRinged ? `0 0 0 2px ${surfacePrimary}, 0 0 0 4px ${fillColor}` : undefined,
            }}
          />
        </View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  // Takes no more room than the thumb.
  touchArea: {marginVertical: -TOUCH_MARGIN, justifyContent: 'center', outlineWidth: 0, outlineStyle: 'solid'},
  travel: {position: 'absolute', top: 0, bottom: 0, justifyContent: 'center'},
  bar: {position: 'absolute', left: 0, right: 0, height: TRACK_HEIGHT, borderRadius: TRACK_HEIGHT / 2},
});
