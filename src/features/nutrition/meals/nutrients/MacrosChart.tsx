/*
 * Shows a meal's energy as a ring of arcs around a calorie count, next to a column with the grams
 * and the percentage of each macronutrient. `MacrosChart` owns one shared progress value, which
 * moves the arcs, the middle circle and the bars. The calorie number counts up separately in React
 * state, because its text has to be rendered anew for each step. Both run for
 * `ANIMATION.duration`. The arcs are computed on the first render and kept, while the numbers
 * follow the props.
 */
import {useEffect, useState} from 'react';
import {StyleSheet, useWindowDimensions, View} from 'react-native';
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

import {formatLocaleNumber, formatPercent, useMobileTranslation} from '@/i18n';
import {Macro} from '@/shared/nutrition';
import {Circle, Square, Text, XStack, YStack} from '@/ui';

import {AnimatedArc} from './AnimatedArc';
import {getArcs, getPercent, type MacroGrams} from './macroShares';

/**
 * Spread into `AnimatedArc`, so the keys must match its prop names.
 */
const RING = {diameter: 140, lineWidth: 11};
/** The largest text size that fits into the ring. */
const MAX_TEXT_SCALE = 1.3;
/**
 * The easing applies to the shared progress value; `useCountUp` takes just the duration and has a
 * curve of its own.
 */
const ANIMATION = {duration: 1000, easing: Easing.inOut(Easing.quad)};
/**
 * The size of both the track and the bar inside it. The height is also the distance that the bar
 * slides.
 */
const BAR = {width: 8, height: 36};

/* oxlint-disable vexia/no-raw-colors -- the colours of macronutrients don't depend on the brand */
export const MacroElementsColorsMap = {
  protein: '#69AECB',
  carbohydrate: '#ED7D31',
  fat: '#72C293',
  calories_background: '#F0F2F3',
  calories_text: '#737171',
};
/* oxlint-enable vexia/no-raw-colors */

const isMacro = (name: string): name is Macro => Object.values<string>(Macro).includes(name);

interface MacrosChartProps {
  /** In display order. */
  macros: MacroGrams;
  /** In kcal. */
  calories: number;
  /** Adds a note that the values are per serving. */
  showServingsNote: boolean;
}

/** Animates once, when it is mounted. */
export function MacrosChart({macros, calories, showServingsNote}: MacrosChartProps) {
  const {t} = useMobileTranslation({keyPrefix: 'dynamic_meal_plans.detailed_recipe'});
  const {width} = useWindowDimensions();
  // Starts at 0, which means empty arcs, an invisible middle circle and bars below their tracks.
  const progress = useSharedValue(0);
  // The shared value keeps its identity between renders, so a new render doesn't restart the
  // animation.
  useEffect(() => {
    progress.set(withTiming(1, ANIMATION));
  }, [progress]);
  // The shares don't depend on the number of servings.
  const [arcs] = useState(() => getArcs(macros, calories));

  return (
    <XStack ai="center" jc="space-between" gap="$16">
      <Square size={RING.diameter} accessible aria-label={t('spoken_calories', {calories})} role="img">
        {arcs.map(({macro, start, sweep}) => (
          <AnimatedArc
            key={macro}
            {...RING}
            color={MacroElementsColorsMap[macro]}
            rotation={start}
            arcSweepAngle={sweep}
            progress={progress}
          />
        ))}
        <CaloriesGoal progress={progress} calories={calories} suffix={showServingsNote ? '*' : undefined} />
      </Square>
      <YStack gap="$12" miw={width / 2.5}>
        {Object.entries(macros).map(
          ([macro, grams]) =>
            isMacro(macro) && (
              <MacroDetails
                key={macro}
                type={macro}
                targetValue={grams}
                calorieGoal={calories}
                progress={progress}
                showStar={showServingsNote}
              />
            ),
        )}
        {showServingsNote && (
          <Text variant="caption1" color="$textSecondary">
            *{t('per_serving')}
          </Text>
        )}
      </YStack>
    </XStack>
  );
}

interface CaloriesGoalProps {
  /**
   * The same value that drives the arcs, so the circle grows in step with them.
   */
  progress: SharedValue<number>;
  calories: number;
  suffix?: string;
}

function CaloriesGoal({progress, calories, suffix}: CaloriesGoalProps) {
  const {t} = useMobileTranslation({keyPrefix: 'dynamic_meal_plans'});
  // Opacity and scale use the same number: halfway, the circle is half transparent and half its
  // size. At 90 it leaves 14 free on each side within the ring, whose inner diameter is 140 - 2 *
  // 11 = 118.
  const style = useAnimatedStyle(() => ({opacity: progress.get(), transform: [{scale: progress.get()}]}));
  return (
    <Animated.View style={style}>
      <Circle size={90} bg={MacroElementsColorsMap.calories_background}>
        <CaloriesGoalText maxValue={calories} suffix={suffix} />
        <Text
          variant="caption1"
          fontWeight="$semiBold"
          color={MacroElementsColorsMap.calories_text}
          maxFontSizeMultiplier={MAX_TEXT_SCALE}
        >
          {t('kcal')}
        </Text>
      </Circle>
    </Animated.View>
  );
}

/** Counts from 0 to 1 after mounting, one step per frame. */
function useCountUp() {
  const [share, setShare] = useState(0);
  useEffect(() => {
    // The share is derived from the time passed and not from the number of frames, so dropped
    // frames don't make the count longer.
    const startedAt = Date.now();
    let frame = 0;
    const count = () => {
      // The cap makes the last step exactly 1, so the count ends on the real value.
      const elapsed = Math.min(1, (Date.now() - startedAt) / ANIMATION.duration);
      // Fast at first, then slower: after 500 of 1000 ms the share is 0.5 * 1.5 = 0.75, and 416
      // kcal show as 312.
      setShare(elapsed * (2 - elapsed));
      if (elapsed < 1) frame = requestAnimationFrame(count);
    };
    frame = requestAnimationFrame(count);
    // `frame` holds the latest request, so unmounting in the middle of the count stops the loop.
    return () => cancelAnimationFrame(frame);
  }, []);
  return share;
}

/**
 * Holds the counting state itself, so the steps render this text again and not the whole chart.
 * The suffix is positioned absolutely, which keeps the number centred with or without it.
 */
function CaloriesGoalText({maxValue, suffix}: {maxValue: number; suffix?: string}) {
  const share = useCountUp();
  return (
    <View>
      <Text fontWeight="$semiBold" fontSize={20} lineHeight={24} maxFontSizeMultiplier={MAX_TEXT_SCALE}>
        {formatLocaleNumber(Math.round(maxValue * share))}
      </Text>
      {suffix && (
        <Text variant="caption1" style={styles.suffix} maxFontSizeMultiplier={MAX_TEXT_SCALE}>
          {suffix}
        </Text>
      )}
    </View>
  );
}

interface MacroDetailsProps {
  type: Macro;
  /** In grams. */
  targetValue: number;
  /** The total energy of the meal. */
  calorieGoal: number;
  progress: SharedValue<number>;
  /**
   * Adds the star that refers to the note about servings below the column.
   */
  showStar: boolean;
}

function MacroDetails({type, targetValue, calorieGoal, progress, showStar}: MacroDetailsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'dynamic_meal_plans.detailed_recipe'});
  // Slides the bar up from below: at a progress of 0.5 it is still 18 lower, and the track's
  // hidden overflow cuts off that half.
  const barStyle = useAnimatedStyle(() => ({transform: [{translateY: BAR.height * (1 - progress.get())}]}));
  const grams = formatLocaleNumber(Math.round(targetValue));
  // Takes the unrounded grams, so rounding for display doesn't distort the percentage.
  const percent = getPercent(type, targetValue, calorieGoal);
  return (
    <XStack accessible aria-label={t('spoken_macro', {grams, macro: t(type), percent})} gap="$12">
      <View style={[BAR, styles.track]}>
        <Animated.View style={[BAR, styles.bar, {backgroundColor: MacroElementsColorsMap[type]}, barStyle]} />
      </View>
      <YStack jc="center">
        <Text variant="caption1">{t(type)}</Text>
        <Text variant="subtitle2Bold">{`${grams}${t('g')}${showStar ? '*' : ''} / ${formatPercent(percent)}`}</Text>
      </YStack>
    </XStack>
  );
}

/**
 * `left: '100%'` puts the suffix right behind the number. The radius of half the width gives the
 * track and the bar round ends.
 */
const styles = StyleSheet.create({
  suffix: {position: 'absolute', left: '100%', top: 0},
  track: {overflow: 'hidden', borderRadius: BAR.width / 2},
  bar: {borderRadius: BAR.width / 2},
});
