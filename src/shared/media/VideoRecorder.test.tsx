/*
 * Checks when the recorder opens its camera anew. A fake camera hands a ready callback to
 * `mockOpen` on each mount, so the number of calls equals the number of cameras opened, and the
 * test decides when a camera becomes ready. Changing the window size stands in for turning the
 * phone.
 */
import {act, screen} from '@testing-library/react-native';
import {Dimensions} from 'react-native';

import type {CameraViewProps} from '@/platform/cameraView.types';
import {cameraPermission, microphonePermission} from '@/platform/mediaPermissions';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {VideoRecorder} from './VideoRecorder';

const mockOpen = jest.fn<void, [tellReady: () => void]>();
jest.mock('@/platform/cameraView', () => {
  const {useEffect, useImperativeHandle} = jest.requireActual<typeof import('react')>('react');
  return {
    CameraView: function FakeCamera({ref, onReady}: CameraViewProps) {
      // oxlint-disable-next-line react/exhaustive-deps -- once per camera
      useEffect(() => mockOpen(() => onReady?.()), []);
      useImperativeHandle(ref, () => ({
        // Never settles, so the recorder keeps waiting for its file even after "Stop recording" is
        // pressed.
        record: () => new Promise<string>(() => {}),
        stopRecording: jest.fn(),
      }));
      return null;
    },
  };
});

const hold = (width: number, height: number) =>
  act(() => Dimensions.set({window: {width, height, scale: 2, fontScale: 1}}));

/**
 * Calls the callback of the latest mount, as an earlier one belongs to a camera that is gone.
 */
const getReady = () => act(() => mockOpen.mock.lastCall?.[0]());

it('remounts the camera when the phone is rotated, but not while recording', async () => {
  const granted = {granted: true} as never;
  jest.spyOn(cameraPermission, 'request').mockResolvedValue(granted);
  jest.spyOn(microphonePermission, 'request').mockResolvedValue(granted);
  hold(390, 844);
  await renderScreen(() => <VideoRecorder onFinishRecording={jest.fn()} onClose={jest.fn()} />);
  expect(await screen.findByRole('button', {name: 'Record'})).toBeDisabled();
  getReady();
  expect(screen.getByRole('button', {name: 'Record'})).toBeEnabled();
  expect(mockOpen).toHaveBeenCalledTimes(1);
  // Nothing is being recorded, so the camera is replaced and has to report ready again.
  hold(844, 390);
  expect(mockOpen).toHaveBeenCalledTimes(2);
  expect(screen.getByRole('button', {name: 'Record'})).toBeDisabled();
  getReady();
  await press('Record');
  hold(390, 844);
  await press('Stop recording');
  // Still 2: with the file pending, turning back to portrait must not remount the camera.
  expect(mockOpen).toHaveBeenCalledTimes(2);
});
