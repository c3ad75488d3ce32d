/*
 * Lists a circuit's exercises once per round, under a heading that counts from 1. Each row gets
 * the state of one exercise in one round from the training session, so checking it off in round 1
 * leaves round 2 untouched.
 */
import {useMobileTranslation} from '@/i18n';
import {Text, YStack} from '@/ui';

import type {TrainingSlide} from '../model/slides';
import {useTrainingSessionContext} from '../model/TrainingSessionContext';
import {CircuitExerciseListItem} from './CircuitExerciseListItem';

/** The exercises of a circuit by round, each with a checkbox. */
export function CircuitExerciseList({slide: {rounds, exercises}}: {slide: TrainingSlide}) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {getPerformanceItem} = useTrainingSessionContext();
  return Array.from({length: rounds}, (_, roundIndex) => (
    <YStack key={roundIndex} gap="$4">
      <Text variant="subtitle1Bold" color="$textInvertPrimary" px="$16" accessibilityRole="header">
        {t('round_count_of', {count: roundIndex + 1, total: rounds})}
      </Text>
      {exercises.map((exercise, index) => {
        // May be missing, in which case the row is left out. The others keep their `index`, so an
        // exercise has the same letter in each round.
        const item = getPerformanceItem({uniqueExerciseId: exercise.uniqueExerciseId, roundIndex});
        return (
          item && (
            <CircuitExerciseListItem
              key={exercise.id}
              trainingExercise={exercise}
              index={index}
              performanceItemAtoms={[item.atom]}
              isCompletable
            />
          )
        );
      })}
    </YStack>
  ));
}
