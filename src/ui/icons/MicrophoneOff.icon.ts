/*
 * Draws a microphone with a diagonal slash, its outlines left open around the slash.
 */
import {createIcon, outlined} from './createIcon';

export const MicrophoneOffIcon = createIcon(
  24,
  outlined(
    'M3 3l18 18m-12-16a3 3 0 0 1 6 0v5a3 3 0 0 1-.13.87m-2 2a3 3 0 0 1-3.87-2.87v-1m-4 1a7 7 0 0 0 10.85 5.85m2-2a6.97 6.97 0 0 0 1.15-3.85m-11 11h8m-4-4v4',
  ),
);
