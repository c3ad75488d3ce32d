/*
 * Shows a card with the upcoming exercise at the bottom of the rest view. The circuit has already
 * moved to the next page when a rest starts, so the exercise in the context is the one to come.
 * The line of details joins work time, weight and rest, and leaves out what the plan doesn't have.
 */
import Animated, {FadeInDown, FadeOutDown} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {WeightType} from '@/api/schemaTypes.generated';
import {getPercentSign, useMobileTranslation} from '@/i18n';
import {Card, Text, YStack} from '@/ui';
import {useScreenBottomPadding} from '@/ui/inputs/useScreenBottomPadding';

import {rangeToString} from '../model/setValues';
import {useTrainingExerciseContext} from '../model/TrainingExerciseContext';
import {useTrainingWeightUnit} from '../model/units';
import {useTrainingExerciseDuration, useTrainingExerciseWeight} from '../model/useTrainingExerciseValues';
import {SCREEN_EXERCISE_CARD_PADDING} from '../set-card/cardWidth';
import {TrainingSupersetRoundIndicator} from '../slides/TrainingSupersetRoundIndicator';
import {CircuitExerciseImage} from './CircuitExerciseImage';

/** The exercise after the rest. */
export function TrainingSessionCircuitScreenRestTimerUpcoming() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.activity'});
  const {bottom} = useSafeAreaInsets();
  const {paddingBottom} = useScreenBottomPadding();
  const {slide} = useTrainingExerciseContext();
  const {exercise, exerciseIndex, restTime} = slide;
  // Both hooks run on each render, whatever they return, and the filter removes empty results
  // afterwards. A restTime of 10,000 ms is shown as 10 seconds, and one of 0 is dropped, so that
  // no 0 appears in the text.
  const details = [
    t('xs_work', {count: useTrainingExerciseDuration(slide)}),
    useWeightText(),
    restTime && t('xs_rest', {count: restTime / 1000}),
  ].filter(Boolean);
  return (
    <Animated.View
      entering={FadeInDown}
      exiting={FadeOutDown}
      pointerEvents="none"
      style={{position: 'absolute', zIndex: 2, left: 0, right: 0, bottom: bottom + paddingBottom, gap: 12}}
    >
      <TrainingSupersetRoundIndicator />
      <Card flexDirection="row" ai="center" gap="$12" p="$12" mx={SCREEN_EXERCISE_CARD_PADDING / 2}>
        <CircuitExerciseImage exercise={exercise} index={exerciseIndex} />
        <YStack f={1}>
          <Text variant="subtitle1Bold" numberOfLines={1}>
            {exercise.name}
          </Text>
          <Text variant="caption1" color="$textSecondary">
            {details.join(', ')}
          </Text>
        </YStack>
      </Card>
    </Animated.View>
  );
}

/**
 * Prefers actual weights, shown with the client's unit, over a planned percentage of the
 * one-repetition maximum. A planned range that reads 70 is followed by the percent sign and 1RM.
 * With neither, the result is falsy and the caller drops it.
 */
function useWeightText() {
  const {weight} = useTrainingExerciseContext().slide;
  const {weightUnit} = useTrainingWeightUnit();
  const range = useTrainingExerciseWeight();
  // Entered and previous weights are never percentages, even if the plan has one.
  if (range) return `${rangeToString(range)} ${weightUnit}`;
  return weight.type === WeightType.Rm && weight.range && `${rangeToString(weight.range)}${getPercentSign()} 1RM`;
}
