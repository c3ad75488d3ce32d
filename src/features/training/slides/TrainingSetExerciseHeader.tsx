/*
 * Renders the head of an exercise slide: the name and buttons, with the note, instructions,
 * equipment and rest times handed to `ExtendableText`. All of it comes from the slide in the
 * exercise context, except the last button, which the caller supplies. Slides of type `Video` get
 * no mute and autoplay buttons.
 */
import type {ReactNode} from 'react';

import {ActivityType} from '@/api/schemaTypes.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {Text, XStack} from '@/ui';

import {useTrainingExerciseContext} from '../model/TrainingExerciseContext';
import {ExtendableText} from './ExtendableText';
import {AutoPlayButton, MuteButton} from './VideoSettingButtons';

interface TrainingSetExerciseHeaderProps {
  /** A close or menu button. */
  endComponent: ReactNode;
}

export function TrainingSetExerciseHeader({endComponent}: TrainingSetExerciseHeaderProps) {
  const {exerciseInstructions} = useCoachFeatures();
  const {type, note, exercise, restTime, restTimeAfterFormat} = useTrainingExerciseContext().slide;
  // With the feature off, the instructions are dropped before they reach either the text or the
  // `key`, which then depends on the note alone.
  const instructions = exerciseInstructions ? exercise.instructions : undefined;
  return (
    <ExtendableText
      // Collapses when the text changes.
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
