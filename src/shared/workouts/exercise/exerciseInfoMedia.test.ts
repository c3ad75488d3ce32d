/*
 * Checks which files are chosen for an exercise's video, poster and image, with one table row for
 * each combination of media.
 */
import {getExerciseInfoMedia} from './exerciseInfoMedia';

/**
 * Paths are derived from the name, so an expected value such as 'b.mp4 poster' shows which file
 * was chosen.
 */
const file = (name: string, mimeType: string) => ({
  __typename: 'File' as const,
  id: name,
  mimeType,
  publicPath: name,
  posterThumbnailPath: `${name} poster`,
});
const image = {...file('squat.jpg', 'image/jpeg'), thumbnailPath: 'small.jpg'};
const video = (...filesByKind: ReturnType<typeof file>[]) => ({
  __typename: 'Video' as never,
  id: 'video',
  convertedVersion: null,
  filesByKind,
});

it.each([
  ['nothing if the exercise has no media', {image: null, video: null}, {}],
  [
    'the first playable video',
    {image: null, video: video(file('a.mov', 'video/quicktime'), file('b.mp4', 'video/mp4'))},
    {videoUri: 'b.mp4', posterUri: 'b.mp4 poster'},
  ],
  [
    'only the image if the video is not playable',
    {image, video: video(file('a.mov', 'video/quicktime'))},
    {posterUri: 'squat.jpg poster', imageUri: 'squat.jpg'},
  ],
  [
    'the thumbnail if there is no larger image',
    {image: {...image, publicPath: null, posterThumbnailPath: null}, video: null},
    {imageUri: 'small.jpg'},
  ],
])('returns %s', (_, exercise, expected) => {
  // `toEqual` ignores undefined properties, so `{}` matches a result in which all three are
  // undefined.
  expect(getExerciseInfoMedia(exercise as never)).toEqual(expected);
});
