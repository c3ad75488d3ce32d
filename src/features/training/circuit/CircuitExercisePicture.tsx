/*
 * Draws an exercise's thumbnail in layers: the picture at the bottom, a tinted overlay above it
 * and the letter for its position on top.
 */
import {Image, Stack, Text} from '@/ui';

import type {TrainingSetExercise} from '../model/slides';
import {SUPER_SET_CHARS} from '../slides/superSetChars';

interface CircuitExercisePictureProps {
  exercise: TrainingSetExercise['exercise'];
  /** The exercise's position in the circuit. */
  index: number;
}

/** An exercise's picture under its letter. */
export function CircuitExercisePicture({exercise: {video, image}, index}: CircuitExercisePictureProps) {
  // Prefers the poster of the converted video over the exercise's image. If both are missing, the
  // picture layer is skipped and the letter still shows.
  const picture = video?.convertedVersion?.posterThumbnailPath ?? image?.thumbnailPath;
  return (
    <Stack width={48} height={48} br="$12" overflow="hidden" ai="center" jc="center" bg="$surfaceOverlay">
      {picture && <Image source={picture} recyclingKey={picture} pos="absolute" width={48} height={48} />}
      <Stack pos="absolute" width={48} height={48} bg="$surfaceOverlay" />
      <Text variant="headline" color="$textInvertPrimary">
        {SUPER_SET_CHARS[index]}
      </Text>
    </Stack>
  );
}
