import {RecordingPresets, setAudioModeAsync} from 'expo-audio';

import {recordSound} from './soundRecorder';

const allowsRecording = () => jest.mocked(setAudioModeAsync).mock.lastCall?.[0].allowsRecording;

it('lets the phone record for as long as the recording lasts, in the format that was asked for', async () => {
  const recording = await recordSound(RecordingPresets.HIGH_QUALITY!);
  expect(allowsRecording()).toBe(true);
  expect(await recording.stop()).toMatch(/\.m4a$/);
  expect(allowsRecording()).toBe(false);
});
