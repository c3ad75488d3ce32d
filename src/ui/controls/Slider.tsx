/*
 * Lets the user pick a whole number by dragging a track or by pressing one of the numbers printed
 * below it. Both ways end in the same `onChange`, and the parent has to pass the new number back
 * as `value` before the thumb, the highlighted numbers and the bubble move. The track also signals
 * the start and end of a slide, and between the two a bubble with the value floats above the
 * current number.
 */
import {memo, useState} from 'react';
import Svg, {Path} from 'react-native-svg';

import {Stack, XStack, YStack} from '../layout/Stack';
import {Text} from '../text/Text';
import {palette} from '../theme/palette';
import {useColors} from '../theme/VexiaThemeProvider';
import {SliderTrack} from './SliderTrack';

/**
 * Matches the default `thumbSize` of `SliderTrack`, which keeps each number centred under its
 * thumb position. At a width of 320, the thumb for 3 of 10 is centred at 10 + 0.3 * 300 = 100, and
 * the fourth column runs from 90 to 110. Changing one size without the other shifts the numbers
 * near the ends.
 */
const NUMBER_WIDTH = 20;
/**
 * The 7 units between `bodyHeight` and `height` are the pointer, so the text is centred in the
 * body alone. The SVG path is drawn for exactly this size.
 */
const BUBBLE = {width: 40, bodyHeight: 32, height: 39};

interface SliderProps {
  /**
   * Null and undefined both mean no answer. The text colour needs its explicit null check because
   * `null >= 0` is true in JavaScript, which would highlight the 0.
   */
  value?: number | null;
  onChange?: (value: number) => void;
  disabled?: boolean;
  /**
   * The highest number, so `scale + 1` numbers are drawn: 5 gives 0 to 5.
   */
  scale?: number;
  /** Labels below the two ends. */
  legend?: {startLabel: string; endLabel: string} | null;
  accessibilityLabel?: string;
}

/**
 * The exported `Slider` wraps this in `memo`, which compares props shallowly. A `legend` object or
 * `onChange` function created anew on each render makes it render again.
 */
export function SliderComponent({
  value,
  onChange,
  disabled = false,
  scale = 10,
  legend,
  accessibilityLabel,
}: SliderProps) {
  const colors = useColors();
  const [isDragging, setIsDragging] = useState(false);
  return (
    <YStack width="100%" flexShrink={1} gap="$12">
      <Stack height="$8" zIndex={1} justifyContent="center">
        <SliderTrack
          value={value}
          maximumValue={scale}
          step={1}
          disabled={disabled}
          onChange={onChange}
          onSlideStart={() => setIsDragging(true)}
          onSlideEnd={() => setIsDragging(false)}
          trackColor={disabled ? colors.controlsDisabledHandle : colors.progressBackground}
          fillColor={disabled ? colors.controlsUnselected : colors.progressBackgroundActive}
          accessibilityLabel={accessibilityLabel ?? (legend ? `${legend.startLabel} – ${legend.endLabel}` : undefined)}
        />
      </Stack>
      <XStack justifyContent="space-between">
        {Array.from({length: scale + 1}, (_, number) => (
          <Stack
            key={number}
            role="button"
            // Keyboard users focus the slider itself.
            tabIndex={-1}
            disabled={disabled}
            onPress={() => onChange?.(number)}
            hitSlop={{top: 8, bottom: 8, left: 6, right: 6}}
            width={NUMBER_WIDTH}
            alignItems="center"
            pressStyle={{opacity: 0.2}}
          >
            {isDragging && number === value && <ValueBubble value={value} />}
            <Text
              variant="subtitle1"
              fontWeight={number === value ? '$semiBold' : '$regular'}
              color={value != null && value >= number ? '$textPrimary' : '$textTertiary'}
              textAlign="center"
              // Space for enlarged digits.
              mx={-6}
              numberOfLines={1}
              maxFontSizeMultiplier={1.6}
            >
              {String(number)}
            </Text>
          </Stack>
        ))}
      </XStack>
      {legend && (
        <XStack justifyContent="space-between" gap="$16">
          <Text variant="caption1" flexShrink={1}>
            {legend.startLabel}
          </Text>
          <Text variant="caption1" flexShrink={1} textAlign="right">
            {legend.endLabel}
          </Text>
        </XStack>
      )}
    </YStack>
  );
}

/** Selects a whole number from 0 to `scale`. */
export const Slider = memo(SliderComponent);

function ValueBubble({value}: {value: number}) {
  return (
    <Stack
      aria-hidden
      pointerEvents="none"
      position="absolute"
      left={(NUMBER_WIDTH - BUBBLE.width) / 2}
      top={-70}
      width={BUBBLE.width}
    >
      <Svg width={BUBBLE.width} height={BUBBLE.height} viewBox="0 0 40 39">
        <Path
          d="M8 0h24a8 8 0 0 1 8 8v16a8 8 0 0 1-8 8h-5l-7 7-7-7H8a8 8 0 0 1-8-8V8a8 8 0 0 1 8-8Z"
          fill={palette.grey900}
        />
      </Svg>
      <Stack position="absolute" width="100%" height={BUBBLE.bodyHeight} alignItems="center" justifyContent="center">
        <Text color="$white" maxFontSizeMultiplier={1.3}>
          {String(value)}
        </Text>
      </Stack>
    </Stack>
  );
}
