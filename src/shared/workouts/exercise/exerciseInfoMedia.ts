/*
 * Picks the video, poster and image of an exercise from its media, with fallbacks where a path is
 * missing.
 */
import type {TrainingExerciseFragment} from '@/api/operations/training/Exercise.generated';

import placeholder from '../../../../assets/icons/activity_placeholder/activity_placeholder.png';

const PLAYABLE_TYPE = 'video/mp4';

export function getExerciseInfoMedia({image, video}: Pick<TrainingExerciseFragment, 'image' | 'video'>) {
  // Without an MP4 file there is no video, and the poster can only come from the image.
  const file = video?.filesByKind?.find(candidate => candidate?.mimeType === PLAYABLE_TYPE);
  return {
    videoUri: file?.publicPath ?? undefined,
    posterUri: image?.posterThumbnailPath ?? file?.posterThumbnailPath ?? undefined,
    imageUri: image?.publicPath ?? image?.thumbnailPath ?? undefined,
  };
}

/**
 * Only null and undefined lead to the placeholder.
 */
export const getExerciseImageSource = (uri: string | null | undefined) => uri ?? placeholder;
