import {useNavigation} from '@react-navigation/native';
import {useAtom} from 'jotai';

import {WeightType} from '@/api/schemaTypes.generated';
import {formatPercent, useMobileTranslation} from '@/i18n';
import {formatAmount} from '@/shared/measurement';
import {IconButton, Stack, Text, XStack, YStack} from '@/ui';
import {AnimatedBackdrop} from '@/ui/overlays/AnimatedBackdrop';

import type {PerformanceItemAtom} from '../model/performanceItems';
import {getPlannedValues, toggleSlot} from '../model/setValues';
import type {TrainingSetExercise} from '../model/slides';
import {useTrainingRepUnit, useTrainingWeightUnit} from '../model/units';
import {SetCheckbox} from '../set-card/SetCheckbox';
import {TrainingSetEditModalCard} from '../set-card/TrainingSetEditModalCard';
import {CircuitExercisePicture} from './CircuitExercisePicture';

interface CircuitExerciseListItemProps {
  trainingExercise: TrainingSetExercise;
  /** The exercise's position in the circuit. */
  index: number;
  /** Of one round or of several: what is entered goes to all. */
  performanceItemAtoms: [PerformanceItemAtom, ...PerformanceItemAtom[]];
  /** Gives the row a checkbox. It stands for one round. */
  isCompletable?: boolean;
}

const write = (amount: number | null | undefined) => (typeof amount === 'number' ? formatAmount(amount) : '-');

/** An exercise of a circuit with what is planned or done. A press on the row edits it. */
export function CircuitExerciseListItem({
  trainingExercise,
  index,
  performanceItemAtoms,
  isCompletable = false,
}: CircuitExerciseListItemProps) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {exercise, reps, weight} = trainingExercise;
  const [{repsDone, weight: weightDone, isCompleted}, setState] = useAtom(performanceItemAtoms[0]);
  const {repUnit} = useTrainingRepUnit(reps);
  const {weightUnit} = useTrainingWeightUnit();
  const planned = getPlannedValues(trainingExercise);
  const percentage = weight.type === WeightType.Rm ? weight.range?.lower : undefined;
  const values = [
    `${write(repsDone ?? planned.repsRange?.lower)} ${repUnit}`,
    `${write(weightDone ?? planned.weightRange?.lower)} ${weightUnit}`,
    percentage && `${formatPercent(percentage)} 1RM`,
  ].filter(Boolean);

  const openExercise = () => navigation.navigate('ExerciseInfoScreen', {exercise});
  const edit = () =>
    AnimatedBackdrop.show({
      content: <TrainingSetEditModalCard performanceItemAtoms={performanceItemAtoms} reps={reps} weight={weight} />,
    });
  const tick = () => setState(old => toggleSlot(old, planned));
  return (
    <XStack
      ai="center"
      pl="$16"
      pr={isCompletable ? 0 : '$16'}
      gap="$12"
      minHeight={64}
      accessible={false}
      tabIndex={-1}
      onPress={edit}
    >
      <Stack accessible={false} tabIndex={-1} onPress={openExercise}>
        <CircuitExercisePicture exercise={exercise} index={index} />
      </Stack>
      <YStack f={1} ai="flex-start">
        <Text
          variant="subtitle1Bold"
          color="$textInvertPrimary"
          numberOfLines={1}
          accessibilityRole="link"
          py="$4"
          onPress={openExercise}
        >
          {exercise.name}
        </Text>
        <Stack accessibilityRole="button" hitSlop={10} pb="$4" onPress={edit}>
          <Text variant="subtitle2" color="$textInvertSecondary">
            {values.join(' · ')}
          </Text>
        </Stack>
      </YStack>
      {isCompletable ? (
        <SetCheckbox isCompleted={isCompleted} label={exercise.name ?? ''} width={56} onChange={tick} />
      ) : (
        <IconButton
          icon="InfoIcon"
          variant="primaryLight"
          aria-label={t('workouts.activity.exercise_details')}
          onPress={openExercise}
        />
      )}
    </XStack>
  );
}
