import type {ReactNode} from 'react';

import {ActivityType} from '@/api/schemaTypes.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {Text, XStack} from '@/ui';

import {useTrainingExerciseContext} from '../model/TrainingExerciseContext';
import {AutoPlayButton, MuteButton} from './VideoSettingButtons';
import {ExtendableText} from './ExtendableText';

interface TrainingSetExerciseHeaderProps {
  /** At the end of the row: the way out, or a menu. */
  endComponent: ReactNode;
}

/** The top of a slide: the exercise's name, and below it all that the coach has written about it. */
export function TrainingSetExerciseHeader({endComponent}: TrainingSetExerciseHeaderProps) {
  const {exerciseInstructions} = useCoachFeatures();
  const {type, note, exercise, restTime, restTimeAfterFormat} = useTrainingExerciseContext().trainingExercise;
  const instructions = exerciseInstructions ? exercise.instructions : undefined;
  return (
    <ExtendableText
      // Other texts begin anew, folded.
      key={[note, instructions].filter(Boolean).join('\n')}
      noteText={note}
      instructionText={instructions}
      equipment={exercise.equipment}
      restTimeBetweenSets={restTime}
      restTimeAfterExercise={restTimeAfterFormat}
      header={
        <XStack ai="center" jc="space-between" gap="$16" pb="$4">
          <Text
            variant="title2"
            color="$textInvertPrimary"
            flex={1}
            numberOfLines={2}
            ellipsizeMode="tail"
            accessibilityRole="header"
          >
            {exercise.name}
          </Text>
          <XStack ai="center" gap="$4">
            {type !== ActivityType.Video && (
              <>
                <MuteButton />
                <AutoPlayButton />
              </>
            )}
            {endComponent}
          </XStack>
        </XStack>
      }
    />
  );
}
