/*
 * Draws the round checkbox of a set row and decides what a press does. If the box is checked or
 * the set has no timer, the press reports the opposite state at once. Otherwise it opens the timer
 * screen, and the set is reported as done when that screen calls back with the seconds. The
 * checked state belongs to the parent; the component keeps just the animation that follows it.
 */
import {useNavigation} from '@react-navigation/native';
import {LinearGradient} from 'expo-linear-gradient';
import {useEffect} from 'react';
import {StyleSheet} from 'react-native';
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated';

import type {ActivityType, RepType} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useMobileTranslation} from '@/i18n';
import {isTimed, repValueToSeconds, secondsToRepValue} from '@/shared/workouts';
import {Stack} from '@/ui';
import {MaterialCommunityIcon, useCoachTheme} from '@/ui/legacy';

/**
 * repValue counts in the unit of repType, and the callback hands a value back in that same unit.
 */
interface ExerciseCheckboxProps {
  checked: boolean;
  repType: RepType;
  repValue: number;
  exerciseName: string;
  exerciseType: ActivityType;
  onPressExerciseCheckbox: (checked: boolean, repValue: number) => void;
}

/** Timed exercises open the timer first. */
export function ExerciseCheckbox({
  checked,
  repType,
  repValue,
  exerciseName,
  exerciseType,
  onPressExerciseCheckbox,
}: ExerciseCheckboxProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const navigation = useNavigation();
  const {trackEvent} = useAnalyticsTracker();
  // A timed set with the value 0 has nothing to count, so it is checked off like a set of
  // repetitions.
  const hasTimer = repValue > 0 && isTimed(repType);

  const handlePress = () => {
    // Unchecking skips the timer and passes the value back unchanged.
    if (checked || !hasTimer) return onPressExerciseCheckbox(!checked, repValue);
    trackEvent({feature: 'WorkoutTracker', action: 'ExerciseTimerStarted', pageOrScreen: 'WorkoutTrackerScreen'});
    navigation.navigate('TimedExerciseScreen', {
      cardText: exerciseName,
      cardHeader: t(`activity.type_.${exerciseType}`),
      duration: repValueToSeconds(repValue, repType),
      // The timer reports seconds, which are converted back to the unit of repType before the
      // parent gets them.
      onComplete: seconds => {
        // Reporting comes before going back, so the change is already on its way when the player
        // is in front again.
        onPressExerciseCheckbox(true, secondsToRepValue(seconds, repType));
        // Go back only from the timer: once more would offer to discard the workout.
        if (!navigation.isFocused()) navigation.goBack();
      },
    });
  };
  return (
    <ActivityScreenCheckboxRound checked={checked} playIcon={hasTimer} label={exerciseName} onPress={handlePress} />
  );
}

interface CheckboxRoundProps {
  checked: boolean;
  playIcon: boolean;
  label: string;
  onPress: () => void;
}

/**
 * The circle is 44 wide and hitSlop adds 10 on each side, so presses count in an area of up to 64
 * by 64. An absolutely filled child covers just the area inside the border, so the border drops to
 * 0 when checked and the gradient reaches the edge.
 */
function ActivityScreenCheckboxRound({checked, playIcon, label, onPress}: CheckboxRoundProps) {
  const {primaryDark, primaryHighlight} = useCoachTheme().colors;
  const fill = useSharedValue(0);
  // Also runs on mount: since fill starts at 0, a box that is checked from the beginning fades in
  // over 200 ms.
  useEffect(() => {
    fill.set(withTiming(checked ? 1 : 0, {duration: 200}));
  }, [checked, fill]);
  // The filled layer stays mounted and turns transparent, so unchecking can fade out as well.
  const fillStyle = useAnimatedStyle(() => ({opacity: fill.get()}));
  return (
    <Stack
      w={44}
      h={44}
      br={22}
      ai="center"
      jc="center"
      overflow="hidden"
      bg="$surfacePrimary"
      borderWidth={checked ? 0 : 2}
      borderColor="$borderSecondary"
      hitSlop={10}
      pressStyle={{opacity: 0.5}}
      role="checkbox"
      aria-checked={checked}
      aria-label={label}
      onPress={onPress}
    >
      {playIcon && !checked && <MaterialCommunityIcon name="play" size={7} color="primary.600" />}
      <Animated.View pointerEvents="none" style={[StyleSheet.absoluteFill, fillStyle]}>
        <LinearGradient colors={[primaryDark, primaryHighlight]} style={styles.fill}>
          <MaterialCommunityIcon name="check-bold" size="sm" color="text.onPrimary" />
        </LinearGradient>
      </Animated.View>
    </Stack>
  );
}

const styles = StyleSheet.create({fill: {flex: 1, alignItems: 'center', justifyContent: 'center'}});
