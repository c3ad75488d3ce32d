/*
 * Draws MicrophoneIcon's path moved 1.5 to the left, with a four-pointed star at the top right.
 */
import {createIcon, outlined} from './createIcon';

export const MicrophoneAiIcon = createIcon(
  24,
  outlined('M7.5 5a3 3 0 0 1 3-3a3 3 0 0 1 3 3v5a3 3 0 0 1-3 3a3 3 0 0 1-3-3v-5m-4 5a7 7 0 0 0 14 0m-11 11h8m-4-4v4'),
  {
    d: 'M19 1.8c.49 2.21.99 2.71 3.2 3.2c-2.21.49-2.71.99-3.2 3.2c-.49-2.21-.99-2.71-3.2-3.2c2.21-.49 2.71-.99 3.2-3.2z',
  },
);
