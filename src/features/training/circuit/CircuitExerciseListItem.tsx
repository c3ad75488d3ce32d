/*
 * Shows one circuit exercise as a row with its picture, name and values, and lets the user edit or
 * complete it. The row reads its state from the first atom it is given, and falls back to the
 * planned values where nothing has been entered. Editing hands all atoms to a card on a backdrop,
 * while the checkbox changes only the first. This is why a checkbox fits a row for a single round.
 */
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
import {CircuitExerciseImage} from './CircuitExerciseImage';

interface CircuitExerciseListItemProps {
  trainingExercise: TrainingSetExercise;
  /** The exercise's position in the circuit. */
  index: number;
  /** One or more rounds. All of them get the entered values. */
  performanceItemAtoms: [PerformanceItemAtom, ...PerformanceItemAtom[]];
  /** Whether the row has a checkbox. Only for a single round. */
  isCompletable?: boolean;
}

/**
 * Checks the type instead of truthiness, so an amount of 0 is shown as a number and only a missing
 * one becomes "-".
 */
const formatValue = (amount: number | null | undefined) => (typeof amount === 'number' ? formatAmount(amount) : '-');

/** An exercise of a circuit with its planned or entered values. A tap on the row edits them. */
export function CircuitExerciseListItem({
  trainingExercise,
  index,
  performanceItemAtoms,
  isCompletable = false,
}: CircuitExerciseListItemProps) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const {exercise, reps, weight} = trainingExercise;
  // With several rounds, the values of the first one stand for all of them in the row.
  const [{repsDone, weight: weightDone, isCompleted}, setState] = useAtom(performanceItemAtoms[0]);
  const {repUnit} = useTrainingRepUnit(reps);
  const {weightUnit} = useTrainingWeightUnit();
  const planned = getPlannedValues(trainingExercise);
  // Only a weight planned relative to the one-repetition maximum has a percentage. For other types
  // the lower bound must not be formatted as one.
  const percentage = weight.type === WeightType.Rm ? weight.range?.lower : undefined;
  // Entered values win over planned ones, and for a planned range the lower end is shown. With 8
  // to 12 planned and nothing entered, the row says 8. If 10 were entered, it would say 10. The
  // filter drops the percentage if there is none.
  const values = [
    `${formatValue(repsDone ?? planned.repsRange?.lower)} ${repUnit}`,
    `${formatValue(weightDone ?? planned.weightRange?.lower)} ${weightUnit}`,
    percentage && `${formatPercent(percentage)} 1RM`,
  ].filter(Boolean);

  // Used by the picture and the name, and by the info button that replaces the checkbox. Presses
  // elsewhere on the row open the editor.
  const openExercise = () => navigation.navigate('ExerciseInfoScreen', {exercise});
  const edit = () =>
    AnimatedBackdrop.show({
      content: <TrainingSetEditModalCard performanceItemAtoms={performanceItemAtoms} reps={reps} weight={weight} />,
    });
  // Receives the planned values as well, since the user may tick a set without having entered
  // anything.
  const toggleCompleted = () => setState(old => toggleSlot(old, planned));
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
        <CircuitExerciseImage exercise={exercise} index={index} />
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
        <SetCheckbox isCompleted={isCompleted} label={exercise.name ?? ''} width={56} onChange={toggleCompleted} />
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
