/*
 * Draws the square thumbnail of a circuit exercise with its letter on top.
 */
import {Image, Stack, Text} from '@/ui';

import type {TrainingSetExercise} from '../model/slides';
import {SUPER_SET_CHARS} from '../set-card/superSetChars';

interface CircuitExerciseImageProps {
  exercise: TrainingSetExercise['exercise'];
  /** The exercise's position in the circuit. */
  index: number;
}

export function CircuitExerciseImage({exercise: {video, image}, index}: CircuitExerciseImageProps) {
  // The video's poster comes first, and the exercise's own image is used only if there is none.
  // With neither, the letter stands on the plain background.
  const imageUri = video?.convertedVersion?.posterThumbnailPath ?? image?.thumbnailPath;
  return (
    <Stack width={48} height={48} br="$12" overflow="hidden" ai="center" jc="center" bg="$surfaceOverlay">
      {imageUri && <Image source={imageUri} recyclingKey={imageUri} pos="absolute" width={48} height={48} />}
      <Stack pos="absolute" width={48} height={48} bg="$surfaceOverlay" />
      <Text variant="headline" color="$textInvertPrimary">
        {SUPER_SET_CHARS[index]}
      </Text>
    </Stack>
  );
}
