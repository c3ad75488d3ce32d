/*
 * Picks the URLs and orientation with which an exercise is displayed. Null from the API becomes
 * undefined.
 */
import type {TrainingExerciseFragment} from '@/api/operations/training/Exercise.generated';
import {MediaOrientation} from '@/api/schemaTypes.generated';
import {isSupportedAttachment} from '@/shared/playback';

export type ExerciseWithMedia = Pick<TrainingExerciseFragment, 'image' | 'video'>;

/** `imageUri` is displayed until the video has loaded, or if there is none. */
export function getExerciseMedia({image, video}: ExerciseWithMedia) {
  // The converted version wins. Otherwise the first file with a supported type is used, and a file
  // without a type is tested as an empty string.
  const file =
    video?.convertedVersion ?? video?.filesByKind?.find(candidate => isSupportedAttachment(candidate?.mimeType ?? ''));
  const posterUri = file?.posterThumbnailPath ?? undefined;
  return {
    videoUri: file?.publicPath ?? undefined,
    posterUri,
    imageUri: posterUri ?? image?.publicPath ?? undefined,
    isPortrait: video?.metadata?.mediaOrientation === MediaOrientation.Portrait,
  };
}
