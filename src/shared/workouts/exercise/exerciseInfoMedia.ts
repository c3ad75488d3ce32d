import type {TrainingExerciseFragment} from '@/api/operations/training/Exercise.generated';

const PLAYED_TYPE = 'video/mp4';

/** The addresses of an exercise's video and picture, as far as it has them. */
export function getExerciseInfoMedia({image, video}: Pick<TrainingExerciseFragment, 'image' | 'video'>) {
  const file = video?.filesByKind?.find(candidate => candidate?.mimeType === PLAYED_TYPE);
  return {
    videoUri: file?.publicPath ?? undefined,
    posterUri: image?.posterThumbnailPath ?? file?.posterThumbnailPath ?? undefined,
    pictureUri: image?.publicPath ?? image?.thumbnailPath ?? undefined,
  };
}
