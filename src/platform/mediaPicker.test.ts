import {Directory, File} from 'expo-file-system';
import {getPendingResultAsync, launchCameraAsync} from 'expo-image-picker';

import {localFiles} from './localFiles';
import {mediaPicker} from './mediaPicker';

jest.mock('expo-image-picker', () => ({
  ...jest.requireActual<object>('expo-image-picker'),
  getPendingResultAsync: jest.fn(),
  launchCameraAsync: jest.fn(),
}));
jest.mock('expo-file-system', () => ({File: jest.fn(), Directory: jest.fn(), Paths: {cache: 'file:///cache'}}));

const OPENED_AT = 1000;
const file = (name: string, size: number, modificationTime: number): File =>
  Object.assign(Object.create(File.prototype) as File, {
    name,
    size,
    uri: `file:///cache/${name}`,
    info: () => ({exists: true, modificationTime}),
  });
const fill = (...files: File[]) =>
  jest.mocked(Directory).mockImplementation(() => ({exists: files.length > 0, list: () => files}) as never);
const photo = {uri: 'file:///cache/me.jpeg', type: 'image' as const, width: 3, height: 4};

describe('after Android has ended the app behind its camera', () => {
  it.each([
    ['gives what came back', {canceled: false, assets: [photo]}, [file('b.jpeg', 9, 2000)], photo.uri],
    [
      'finds what the camera has written',
      null,
      [file('a.jpeg', 9, 500), file('b.mp4', 9, 2000)],
      'file:///cache/b.mp4',
    ],
    ['also after an error', {code: 'E', message: 'No'}, [file('b.jpeg', 9, 2000)], 'file:///cache/b.jpeg'],
    ['gives nothing when nothing was taken', null, [file('a.jpeg', 9, 500), file('b.jpeg', 0, 2000)], undefined],
    ['gives nothing on a phone that has taken no picture yet', null, [], undefined],
  ])('%s', async (_name, pending, files, uri) => {
    jest.mocked(getPendingResultAsync).mockResolvedValue(pending as never);
    fill(...files);
    const taken = await mediaPicker.getPendingResult(OPENED_AT);
    expect(taken?.uri).toBe(uri);
    if (taken) expect(taken.type).toBe(taken.uri.endsWith('.mp4') ? 'video' : 'image');
  });

  it('doesn’t answer the next question with it', async () => {
    let pending: unknown = {canceled: false, assets: [photo]};
    jest.mocked(getPendingResultAsync).mockImplementation(async () => {
      const result = pending;
      pending = null;
      return result as never;
    });
    jest.mocked(launchCameraAsync).mockResolvedValue({canceled: true, assets: null});
    fill();
    await mediaPicker.openCamera({kind: 'image', longestVideo: 60});
    expect(await mediaPicker.getPendingResult(OPENED_AT)).toBeNull();
  });
});

it('leaves nothing of a video for which the phone has no room', async () => {
  const removeCopy = jest.spyOn(localFiles, 'removeCopy').mockImplementation();
  jest.mocked(getPendingResultAsync).mockResolvedValue(null);
  jest.mocked(launchCameraAsync).mockRejectedValue(new Error('No space left on device'));
  fill(file('others.mp4', 9, OPENED_AT), file('half.mp4', 9, Date.now() + 1000));
  await expect(mediaPicker.openCamera({kind: 'video', longestVideo: 60})).rejects.toThrow('No space left');
  expect(removeCopy.mock.calls).toEqual([['file:///cache/half.mp4']]);
});
