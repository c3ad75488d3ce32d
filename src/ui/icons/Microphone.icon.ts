/*
 * Draws a microphone in a curved holder on a stand.
 */
import {createIcon, outlined} from './createIcon';

export const MicrophoneIcon = createIcon(
  24,
  outlined('M9 5a3 3 0 0 1 3-3a3 3 0 0 1 3 3v5a3 3 0 0 1-3 3a3 3 0 0 1-3-3v-5m-4 5a7 7 0 0 0 14 0m-11 11h8m-4-4v4'),
);
