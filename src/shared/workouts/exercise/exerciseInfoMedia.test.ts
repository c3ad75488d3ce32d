import {getExerciseInfoMedia} from './exerciseInfoMedia';

const file = (name: string, mimeType: string) => ({
  __typename: 'File' as const,
  id: name,
  mimeType,
  publicPath: name,
  posterThumbnailPath: `${name} poster`,
});
const picture = {...file('squat.jpg', 'image/jpeg'), thumbnailPath: 'small.jpg'};
const video = (...filesByKind: ReturnType<typeof file>[]) => ({
  __typename: 'Video' as never,
  id: 'video',
  convertedVersion: null,
  filesByKind,
});

it.each([
  ['nothing', {image: null, video: null}, {}],
  [
    'a video that plays, after one that does not',
    {image: null, video: video(file('a.mov', 'video/quicktime'), file('b.mp4', 'video/mp4'))},
    {videoUri: 'b.mp4', posterUri: 'b.mp4 poster'},
  ],
  [
    'a picture alone, as the video does not play',
    {image: picture, video: video(file('a.mov', 'video/quicktime'))},
    {posterUri: 'squat.jpg poster', pictureUri: 'squat.jpg'},
  ],
  [
    'a small picture',
    {image: {...picture, publicPath: null, posterThumbnailPath: null}, video: null},
    {pictureUri: 'small.jpg'},
  ],
])('shows of an exercise %s', (_, exercise, expected) => {
  expect(getExerciseInfoMedia(exercise as never)).toEqual(expected);
});
