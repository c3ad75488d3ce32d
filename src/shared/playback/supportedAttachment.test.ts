/*
 * Checks which version of a file is chosen for each kind, and that an unsupported kind differs
 * from a video without a playable version.
 */
import {FileKind} from '@/api/schemaTypes.generated';

import {getSupportedAttachment} from './supportedAttachment';

const mp4 = {mimeType: 'video/mp4'};
const sources = (...types: string[]) => types.map(mimeType => ({mimeType}));

// WebM comes first in the sources, so getting MP4 shows that our order of preference decides, not
// theirs.
it.each([
  [
    'the preferred version of a video',
    FileKind.Video,
    sources('video/webm', 'video/mp4'),
    {kind: 'video', attachment: mp4},
  ],
  [
    'no version of an unconverted video',
    FileKind.Video,
    sources('video/quicktime'),
    {kind: 'video', attachment: undefined},
  ],
  ['undefined for an unsupported kind', FileKind.Multipart, sources('video/mp4'), undefined],
])('returns %s', (_name, kind, videoSources, expected) => {
  expect(getSupportedAttachment({kind, videoSources, audioSources: []})).toEqual(expected);
});

it('returns an image as it is', () => {
  const picture = {kind: FileKind.Image, videoSources: null, publicPath: 'a.png'};
  expect(getSupportedAttachment(picture)).toEqual({kind: 'image', attachment: picture});
});
