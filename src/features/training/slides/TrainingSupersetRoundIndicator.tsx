/*
 * Shows the current round of a superset and a letter for each of its exercises, with the current
 * one marked as active.
 */
import {useMobileTranslation} from '@/i18n';
import {Text, XStack, YStack} from '@/ui';

import {useTrainingExerciseContext} from '../model/TrainingExerciseContext';
import {SUPER_SET_CHARS} from '../set-card/superSetChars';
import {TrainingSetCharIndicator} from '../set-card/TrainingSetCharIndicator';

export function TrainingSupersetRoundIndicator() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  // `roundIndex` starts at 0, so index 1 of 3 rounds is displayed as round 2. A slide without an
  // index counts as the first round.
  const {roundIndex = 0, rounds, exercises, exerciseIndex} = useTrainingExerciseContext().slide;
  return (
    <YStack gap="$8" px="$16">
      <Text variant="subtitle1Bold" color="$textInvertPrimary">
        {t('round_count_of', {count: roundIndex + 1, total: rounds})}
      </Text>
      <XStack gap="$4" flexWrap="wrap">
        {exercises.map(({id}, index) => (
          <TrainingSetCharIndicator key={id} char={SUPER_SET_CHARS[index] ?? '?'} active={index === exerciseIndex} />
        ))}
      </XStack>
    </YStack>
  );
}
