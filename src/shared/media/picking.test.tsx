/*
 * Tests picking from the gallery and the camera through a small `Picker` that connects both hooks
 * to buttons. The platform modules are mocked, so each case sets what the phone answers, presses a
 * button and then checks `onSelect`, the messages and whether the copied file was removed. The
 * recovery tests also rely on the stored record of the field that opened the camera. It outlives
 * an unmount, which stands in for the system killing the app.
 */
import {screen, userEvent, waitFor} from '@testing-library/react-native';
import {z} from 'zod';

import {userRecord} from '@/core/storage/userRecord';
import {localFiles} from '@/platform/localFiles';
import {cameraPermission} from '@/platform/mediaPermissions';
import type {PermissionResult} from '@/platform/mediaPermissions.types';
import {mediaPicker} from '@/platform/mediaPicker';
import type {MediaTypes} from '@/platform/mediaPicker.types';
import {settingsAlert} from '@/platform/settingsAlert';
import {Button} from '@/ui';
import {renderScreen} from '@testing/renderScreen';

import {useCamera} from './useCamera';
import {useMediaPicker} from './useMediaPicker';

// Jest hoists these calls above the imports, so the hooks already receive the mocks when they
// load.
jest.mock('@/platform/mediaPicker', () => ({
  mediaPicker: {openLibrary: jest.fn(), openCamera: jest.fn(), getPendingResult: jest.fn()},
}));
jest.mock('@/platform/mediaPermissions', () => ({cameraPermission: {get: jest.fn(), request: jest.fn()}}));
jest.mock('@/platform/localFiles', () => ({localFiles: {getSize: jest.fn(), removeCopy: jest.fn()}}));
jest.mock('@/platform/settingsAlert', () => ({settingsAlert: jest.fn()}));

const onSelect = jest.fn();
const onEnd = jest.fn();
// `clearAllMocks` forgets calls but keeps implementations, so a test must set each answer it
// depends on. The default size of 1000 bytes is within both limits.
beforeEach(() => {
  jest.clearAllMocks();
  jest.mocked(localFiles.getSize).mockResolvedValue(1000);
});

/**
 * Supplies the field name for recovery. The key belongs to one user, so the same draft id gives
 * another key after a change of account.
 */
const draft = userRecord('DRAFT', z.string(), '', {expiresAfter: {days: 1}});

function Picker({allowedMediaTypes, draftId}: {allowedMediaTypes?: MediaTypes; draftId?: string}) {
  // Without a `draftId` there is no field, and so nothing to recover.
  const field = draftId && draft(draftId).key;
  const {openMediaPicker} = useMediaPicker({onSelect, onEnd, allowedMediaTypes, field});
  const {openPhotoCamera, openVideoCamera} = useCamera({onSelect, onEnd, field});
  return (
    <>
      <Button text="Pick" onPress={() => void openMediaPicker()} />
      <Button text="Photo" onPress={() => void openPhotoCamera()} />
      <Button text="Video" onPress={() => void openVideoCamera()} />
    </>
  );
}

/**
 * Waits for `onEnd`, which is expected after a success, a refusal and an error alike. A second
 * press in the same test wouldn't wait, because the first call still counts.
 */
const press = async (name: string) => {
  await userEvent.press(screen.getByRole('button', {name}));
  await waitFor(() => expect(onEnd).toHaveBeenCalled());
};

const MB = 1024 ** 2;
const video = {uri: 'file:///squat.mp4', type: 'video'} as const;

/**
 * Looks for the URL of `video`, so it only suits tests that pick that file. A refused copy has to
 * be removed, since nothing else will use it.
 */
async function expectRefusal(words: string) {
  expect(await screen.findByText(words)).toBeOnTheScreen();
  expect(onSelect).not.toHaveBeenCalled();
  expect(localFiles.removeCopy).toHaveBeenCalledWith(video.uri);
}

describe('gallery', () => {
  // The limit itself is allowed: 209,715,200 bytes pass for a client and one more is refused. A
  // coach may send 4096 MB, as the coach limit is 5 GB. A size of null means that it couldn't be
  // determined, which doesn't count as too large.
  it.each([
    ['a client’s file of 200 MB', 'client@demo.test', 200 * MB, undefined, null],
    [
      'a client’s file of 200 MB and 1 byte',
      'client@demo.test',
      200 * MB + 1,
      undefined,
      'File size exceeds limit of 200 MB.',
    ],
    ['a coach’s file of 4 GB', 'coach@demo.test', 4096 * MB, undefined, null],
    ['a file of unknown size', 'client@demo.test', null, undefined, null],
    [
      'a video where only images are allowed',
      'client@demo.test',
      1,
      'images' as const,
      "Video attachments aren't supported",
    ],
  ])('checks the limits for %s', async (_name, account, size, allowedMediaTypes, refusal) => {
    jest.mocked(mediaPicker.openLibrary).mockResolvedValue(video);
    jest.mocked(localFiles.getSize).mockResolvedValue(size);
    await renderScreen(() => <Picker allowedMediaTypes={allowedMediaTypes} />, {account});
    await press('Pick');
    if (refusal) {
      await expectRefusal(refusal);
    } else {
      expect(onSelect).toHaveBeenCalledWith({...video, previewUrl: video.uri});
      // An accepted file must stay, as the upload still has to read it.
      expect(localFiles.removeCopy).not.toHaveBeenCalled();
    }
  });

  it('shows an error if the picked file can’t be read', async () => {
    jest.spyOn(console, 'error').mockImplementation();
    jest.mocked(mediaPicker.openLibrary).mockRejectedValue(new Error('No such format'));
    await renderScreen(Picker);
    await press('Pick');
    expect(await screen.findByText(/^The file couldn't be opened/)).toBeOnTheScreen();
  });
});

describe('camera', () => {
  const granted: PermissionResult = {granted: true, status: 'granted'};
  const denied: PermissionResult = {granted: false, status: 'denied'};
  const undetermined: PermissionResult = {granted: false, status: 'undetermined'};

  // `before` is what `get` reports and `answer` what `request` returns. Only a permission that was
  // already denied and stays denied leads to the settings alert; a user who has just refused for
  // the first time isn't told again.
  it.each([
    ['is denied for the first time', undetermined, denied, {isTold: false, isOpened: false}],
    ['is denied again', denied, denied, {isTold: true, isOpened: false}],
    ['was denied before and is granted now', denied, granted, {isTold: false, isOpened: true}],
  ])('handles a permission that %s', async (_name, before, answer, {isTold, isOpened}) => {
    jest.mocked(cameraPermission.get).mockResolvedValue(before);
    jest.mocked(cameraPermission.request).mockResolvedValue(answer);
    jest.mocked(mediaPicker.openCamera).mockResolvedValue({uri: 'file:///me.jpg', type: 'image'});
    await renderScreen(() => <Picker />);
    await press('Photo');
    expect(settingsAlert).toHaveBeenCalledTimes(isTold ? 1 : 0);
    expect(onSelect).toHaveBeenCalledTimes(isOpened ? 1 : 0);
  });

  it('accepts a video over the time limit, but not over the size limit', async () => {
    jest.mocked(cameraPermission.get).mockResolvedValue(granted);
    jest.mocked(mediaPicker.openCamera).mockResolvedValue(video);
    // One byte over the client limit, which applies here because no account is given.
    jest.mocked(localFiles.getSize).mockResolvedValue(200 * MB + 1);
    await renderScreen(Picker);
    await press('Video');
    await expectRefusal('File size exceeds limit of 200 MB.');
  });
});

describe('recovery after the system has killed the app', () => {
  const photo = {uri: 'file:///me.jpg', type: 'image'} as const;
  // Waits for the button, so that the field is mounted and has had its chance to recover a pick.
  // Otherwise a check that nothing was recovered could pass too early.
  const show = async (draftId: string, account?: string) => {
    await renderScreen(() => <Picker draftId={draftId} allowedMediaTypes="images" />, {account});
    await screen.findByRole('button', {name: 'Photo'});
  };
  const endAppInCamera = async () => {
    jest.mocked(cameraPermission.get).mockResolvedValue({granted: true, status: 'granted'});
    // Never settles, so the `finally` in `pickWithRecovery` doesn't run and the record of the
    // field stays behind, as it does when the app is killed.
    jest.mocked(mediaPicker.openCamera).mockReturnValue(new Promise(() => {}));
    await show('a');
    await userEvent.press(screen.getByRole('button', {name: 'Photo'}));
    screen.unmount();
  };

  it('restores the photo once, only to the field and user it was taken for', async () => {
    jest.mocked(mediaPicker.getPendingResult).mockResolvedValue(photo);
    await endAppInCamera();
    // Another draft of the same user and the same draft of another user must both leave the record
    // alone. If either removed it, the photo couldn't be restored below.
    for (const [draftId, account] of [
      ['b', undefined],
      ['a', 'coach@demo.test'],
    ] as const) {
      await show(draftId, account);
      screen.unmount();
    }
    expect(mediaPicker.getPendingResult).not.toHaveBeenCalled();
    await show('a');
    await waitFor(() => expect(onSelect).toHaveBeenCalledWith({...photo, previewUrl: photo.uri}));
    screen.unmount();
    // The first recovery removed the record, so mounting the field again asks for nothing and the
    // count stays at 1.
    await show('a');
    expect(mediaPicker.getPendingResult).toHaveBeenCalledTimes(1);
  });

  it('discards the photo when another user picks a file', async () => {
    await endAppInCamera();
    // Null stands for a gallery closed without a choice. Opening it is enough to replace the
    // record that all users of the device share, so the photo is lost to the first user.
    jest.mocked(mediaPicker.openLibrary).mockResolvedValue(null);
    await show('a', 'coach@demo.test');
    await press('Pick');
    screen.unmount();
    await show('a');
    expect(mediaPicker.getPendingResult).not.toHaveBeenCalled();
  });

  // A recovered file goes through the same checks as a fresh one, and `show` allows only images.
  it('rejects a recovered video if the field only accepts images', async () => {
    jest.mocked(mediaPicker.getPendingResult).mockResolvedValue(video);
    await endAppInCamera();
    await show('a');
    expect(await screen.findByText("Video attachments aren't supported")).toBeOnTheScreen();
    expect(onSelect).not.toHaveBeenCalled();
  });
});
