/*
 * Audio format that `useAudioRecorder` passes to `recordSound`. The values in `ios` replace the
 * shared ones there, for example 24100 Hz instead of 44100.
 */
import type {RecordingOptions} from 'expo-audio';

import {IS_IOS} from '@/platform/target';

const MIN_QUALITY = 0;

export const RECORDING_OPTIONS: RecordingOptions = {
  extension: '.mp4',
  sampleRate: 44100,
  numberOfChannels: IS_IOS ? 1 : 2,
  bitRate: 108000,
  android: {outputFormat: 'mpeg4', audioEncoder: 'amr_wb'},
  ios: {
    extension: '.caf',
    sampleRate: 24100,
    audioQuality: MIN_QUALITY,
    linearPCMBitDepth: 12,
    linearPCMIsBigEndian: false,
    linearPCMIsFloat: false,
  },
  web: {},
};
