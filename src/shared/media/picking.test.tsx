import {screen, userEvent, waitFor} from '@testing-library/react-native';

import {cameraPermission} from '@/platform/mediaPermissions';
import type {PermissionAnswer} from '@/platform/mediaPermissions.types';
import {localFiles} from '@/platform/localFiles';
import {mediaPicker} from '@/platform/mediaPicker';
import type {MediaTypes} from '@/platform/mediaPicker.types';
import {settingsAlert} from '@/platform/settingsAlert';
import {Button} from '@/ui';
import {renderScreen} from '@testing/renderScreen';

import {useCamera} from './useCamera';
import {useMediaPicker} from './useMediaPicker';

jest.mock('@/platform/mediaPicker', () => ({mediaPicker: {openLibrary: jest.fn(), openCamera: jest.fn()}}));
jest.mock('@/platform/mediaPermissions', () => ({cameraPermission: {get: jest.fn(), request: jest.fn()}}));
jest.mock('@/platform/localFiles', () => ({localFiles: {getSize: jest.fn()}}));
jest.mock('@/platform/settingsAlert', () => ({settingsAlert: jest.fn()}));

const onSelect = jest.fn();
const onEnd = jest.fn();
beforeEach(() => jest.clearAllMocks());

function Picker({allowedMediaTypes}: {allowedMediaTypes?: MediaTypes}) {
  const {openMediaPicker} = useMediaPicker({onSelect, onEnd, allowedMediaTypes});
  const {openPhotoCamera} = useCamera({onSelect, onEnd});
  return (
    <>
      <Button text="Pick" onPress={() => void openMediaPicker()} />
      <Button text="Photo" onPress={() => void openPhotoCamera()} />
    </>
  );
}

const press = async (name: string) => {
  await userEvent.press(screen.getByRole('button', {name}));
  await waitFor(() => expect(onEnd).toHaveBeenCalled());
};

const MB = 1024 ** 2;
const video = {uri: 'file:///squat.mp4', type: 'video'} as const;

describe('the library', () => {
  it.each([
    ['a client, 200 MB', 'client@demo.test', 200 * MB, undefined, null],
    ['a client, a byte more', 'client@demo.test', 200 * MB + 1, undefined, 'File size exceeds limit of 200 MB.'],
    ['a coach, 4 GB', 'coach@demo.test', 4096 * MB, undefined, null],
    ['a file that can’t be measured', 'client@demo.test', null, undefined, null],
    ['a video among pictures', 'client@demo.test', 1, 'images' as const, "Video attachments aren't supported"],
  ])('%s', async (_name, account, size, allowedMediaTypes, refusal) => {
    jest.mocked(mediaPicker.openLibrary).mockResolvedValue(video);
    jest.mocked(localFiles.getSize).mockResolvedValue(size);
    await renderScreen(() => <Picker allowedMediaTypes={allowedMediaTypes} />, {account});
    await press('Pick');
    if (refusal) {
      expect(await screen.findByText(refusal)).toBeOnTheScreen();
      expect(onSelect).not.toHaveBeenCalled();
    } else {
      expect(onSelect).toHaveBeenCalledWith({...video, previewUrl: video.uri});
    }
  });
});

describe('the camera', () => {
  const granted: PermissionAnswer = {granted: true, status: 'granted'};
  const denied: PermissionAnswer = {granted: false, status: 'denied'};

  it.each([
    [
      'is refused now',
      {granted: false, status: 'undetermined'} as PermissionAnswer,
      denied,
      {isTold: true, isOpened: false},
    ],
    ['was refused earlier and is granted now', denied, granted, {isTold: false, isOpened: true}],
  ])('whose permission %s', async (_name, before, answer, {isTold, isOpened}) => {
    jest.mocked(cameraPermission.get).mockResolvedValue(before);
    jest.mocked(cameraPermission.request).mockResolvedValue(answer);
    jest.mocked(mediaPicker.openCamera).mockResolvedValue({uri: 'file:///me.jpg', type: 'image'});
    await renderScreen(() => <Picker />);
    await press('Photo');
    expect(settingsAlert).toHaveBeenCalledTimes(isTold ? 1 : 0);
    expect(onSelect).toHaveBeenCalledTimes(isOpened ? 1 : 0);
  });
});
