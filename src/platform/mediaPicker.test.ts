/*
 * Tests how the picker recovers after Android has killed the app, and how it cleans up after a
 * failed recording. The file system and the picker's launch functions are mocked, so each test
 * decides which result is pending and which files lie in the cache folder. Times are in
 * milliseconds and are compared with the moment the camera was opened.
 */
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
/**
 * Built on the mocked `File.prototype`, because the picker recognises files with `instanceof
 * File`.
 */
const file = (name: string, size: number, modificationTime: number): File =>
  Object.assign(Object.create(File.prototype) as File, {
    name,
    size,
    uri: `file:///cache/${name}`,
    info: () => ({exists: true, modificationTime}),
  });
/**
 * A constructor that returns an object yields that object, so `new Directory(…)` gives this fake
 * folder. Without files, the folder doesn't exist.
 */
const mockCacheFiles = (...files: File[]) =>
  jest.mocked(Directory).mockImplementation(() => ({exists: files.length > 0, list: () => files}) as never);
const photo = {uri: 'file:///cache/me.jpeg', type: 'image' as const, width: 3, height: 4};

// A pending result wins over files. Otherwise a file counts only if it isn't empty and was
// modified at 1000 or later: `a.jpeg` from 500 is too old, and `b.jpeg` with size 0 is skipped
// although it dates from 2000.
describe('getPendingResult, after Android has killed the app while the camera was open', () => {
  it.each([
    ['returns the pending result', {canceled: false, assets: [photo]}, [file('b.jpeg', 9, 2000)], photo.uri],
    [
      'finds the file that the camera has written',
      null,
      [file('a.jpeg', 9, 500), file('b.mp4', 9, 2000)],
      'file:///cache/b.mp4',
    ],
    [
      'finds the file if the pending result is an error',
      {code: 'E', message: 'No'},
      [file('b.jpeg', 9, 2000)],
      'file:///cache/b.jpeg',
    ],
    ['returns nothing if there is no new file', null, [file('a.jpeg', 9, 500), file('b.jpeg', 0, 2000)], undefined],
    ['returns nothing if the cache folder doesn’t exist', null, [], undefined],
  ])('%s', async (_name, pending, files, uri) => {
    jest.mocked(getPendingResultAsync).mockResolvedValue(pending as never);
    mockCacheFiles(...files);
    const result = await mediaPicker.getPendingResult(OPENED_AT);
    expect(result?.uri).toBe(uri);
    if (result) expect(result.type).toBe(result.uri.endsWith('.mp4') ? 'video' : 'image');
  });

  it('discards the pending result once the camera is opened again', async () => {
    let pending: unknown = {canceled: false, assets: [photo]};
    // Like the real function, gives the result only once. `openCamera` uses it up before
    // launching, so the later `getPendingResult` finds neither a result nor a file.
    jest.mocked(getPendingResultAsync).mockImplementation(async () => {
      const result = pending;
      pending = null;
      return result as never;
    });
    jest.mocked(launchCameraAsync).mockResolvedValue({canceled: true, assets: null});
    mockCacheFiles();
    await mediaPicker.openCamera({kind: 'image', maxVideoSeconds: 60});
    expect(await mediaPicker.getPendingResult(OPENED_AT)).toBeNull();
  });
});

it('deletes an incomplete video if the storage is full', async () => {
  const removeCopy = jest.spyOn(localFiles, 'removeCopy').mockImplementation();
  jest.mocked(getPendingResultAsync).mockResolvedValue(null);
  jest.mocked(launchCameraAsync).mockRejectedValue(new Error('No space left on device'));
  // `openCamera` takes the current time as its limit. `old.mp4` from 1000 is far older and must
  // survive, while `half.mp4` lies a second ahead, so it counts as written during this recording.
  mockCacheFiles(file('old.mp4', 9, OPENED_AT), file('half.mp4', 9, Date.now() + 1000));
  await expect(mediaPicker.openCamera({kind: 'video', maxVideoSeconds: 60})).rejects.toThrow('No space left');
  expect(removeCopy.mock.calls).toEqual([['file:///cache/half.mp4']]);
});
