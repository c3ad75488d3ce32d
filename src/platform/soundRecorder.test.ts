/*
 * Checks that a recording switches the audio mode on and off again around itself, and that the
 * file has the preset's extension.
 */
import {RecordingPresets, setAudioModeAsync} from 'expo-audio';

import {recordSound} from './soundRecorder';

/**
 * Reads the latest mode only, so each check must directly follow the step it is about.
 */
const allowsRecording = () => jest.mocked(setAudioModeAsync).mock.lastCall?.[0].allowsRecording;

it('allows recording only until it stops, and uses the requested format', async () => {
  const recording = await recordSound(RecordingPresets.HIGH_QUALITY!);
  expect(allowsRecording()).toBe(true);
  expect(await recording.stop()).toMatch(/\.m4a$/);
  expect(allowsRecording()).toBe(false);
});
