import {FileKind} from '@/api/schemaTypes.generated';

import {getSupportedAttachment} from './supportedAttachment';

const mp4 = {mimeType: 'video/mp4'};
const sources = (...types: string[]) => types.map(mimeType => ({mimeType}));

it.each([
  ['the preferred rendition', FileKind.Video, sources('video/webm', 'video/mp4'), {kind: 'video', attachment: mp4}],
  ['no rendition yet', FileKind.Video, sources('video/quicktime'), {kind: 'video', attachment: undefined}],
  ['a kind that isn’t shown', FileKind.Multipart, sources('video/mp4'), undefined],
])('%s', (_name, kind, videoSources, expected) => {
  expect(getSupportedAttachment({kind, videoSources, audioSources: []})).toEqual(expected);
});

it('a picture stands for itself', () => {
  const picture = {kind: FileKind.Image, videoSources: null, publicPath: 'a.png'};
  expect(getSupportedAttachment(picture)).toEqual({kind: 'image', attachment: picture});
});
