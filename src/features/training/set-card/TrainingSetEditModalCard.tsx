/*
 * Shows a floating card with a repetitions and a weight field, which stays above the keyboard. The
 * fields display the state of the first atom, but an entry is written to all atoms through the
 * Jotai store. Only the entered field is merged into each state, so the rounds keep their other
 * differences.
 */
import {useAtomValue, useStore} from 'jotai';
import {useWindowDimensions} from 'react-native';
import Animated, {FadeInDown, FadeOutDown, useAnimatedStyle} from 'react-native-reanimated';

import {WeightType} from '@/api/schemaTypes.generated';
import {Card} from '@/ui';
import {useKeyboardAnimationFix} from '@/ui/inputs/useKeyboardAnimationFix';

import type {PerformanceItemAtom} from '../model/performanceItems';
import type {SetValues} from '../model/setValues';
import type {TrainingSetExercise} from '../model/slides';
import {useTrainingRepUnit, useTrainingWeightUnit} from '../model/units';
import {useTrainingExerciseProgressPlaceholder} from '../model/useTrainingExerciseProgress';
import {SCREEN_EXERCISE_CARD_PADDING} from './cardWidth';
import {TrainingSetExerciseCardInput} from './TrainingSetExerciseCardInput';
import {VerticalSeparator} from './VerticalSeparator';

interface TrainingSetEditModalCardProps {
  /** Displays the first one and updates all of them. */
  performanceItemAtoms: [PerformanceItemAtom, ...PerformanceItemAtom[]];
  reps: TrainingSetExercise['reps'] | null | undefined;
  weight: TrainingSetExercise['weight'] | null | undefined;
}

/** Edits an exercise of a circuit, in one round or in all. */
export function TrainingSetEditModalCard({performanceItemAtoms, reps, weight}: TrainingSetEditModalCardProps) {
  // Writing through the store allows for any number of atoms. A hook for each one would break the
  // rules of hooks when the number changes.
  const store = useStore();
  // The tuple type guarantees a first atom. Where rounds differ, the values of the later ones
  // aren't visible here.
  const state = useAtomValue(performanceItemAtoms[0]);
  const {repUnit} = useTrainingRepUnit(reps);
  const {weightUnit} = useTrainingWeightUnit();
  const {repsPlaceholderText, weightPlaceholderText} = useTrainingExerciseProgressPlaceholder({
    repsRange: reps?.range,
    weightRange: weight?.range,
    repType: reps?.type,
    weightType: weight?.type,
    prefillMode: 'coach',
  });
  // Only a mass range is in the unit of this field. For another type, such as a range of 70 to 80
  // of a repetition maximum, the field gets no recommended limits. The placeholder hook still
  // receives the original range and type.
  const weightRange = weight?.type === WeightType.Mass ? weight.range : undefined;
  // Only update the edited field: the other one may differ between rounds.
  const enter = (entered: SetValues) =>
    performanceItemAtoms.forEach(itemAtom => store.set(itemAtom, old => ({...old, ...entered})));

  const windowHeight = useWindowDimensions().height;
  const {height} = useKeyboardAnimationFix();
  // The keyboard's height is negated here, so it is expected to be negative while open. In a
  // window 800 high the card sits at least 800 / 2 - 64 = 336 above the bottom: a height of -300
  // leaves it at 336, and -350 lifts it to 350.
  const aboveKeyboard = useAnimatedStyle(() => ({bottom: Math.max(-height.get(), windowHeight / 2 - 64)}));
  return (
    <Animated.View
      entering={FadeInDown}
      exiting={FadeOutDown}
      pointerEvents="box-none"
      style={[{position: 'absolute', left: 0, right: 0}, aboveKeyboard]}
    >
      <Card flexDirection="row" mx={SCREEN_EXERCISE_CARD_PADDING / 2} p={0} overflow="hidden">
        <TrainingSetExerciseCardInput
          value={state.repsDone}
          setValue={value => enter({repsDone: value})}
          recommendedMin={reps?.range?.lower}
          recommendedMax={reps?.range?.upper}
          defaultRangeText={repsPlaceholderText}
          label={repUnit}
          isCompleted={false}
        />
        <VerticalSeparator />
        <TrainingSetExerciseCardInput
          value={state.weight}
          setValue={value => enter({weight: value})}
          recommendedMin={weightRange?.lower}
          recommendedMax={weightRange?.upper}
          defaultRangeText={weightPlaceholderText}
          label={weightUnit}
          isCompleted={false}
        />
      </Card>
    </Animated.View>
  );
}
