/*
 * Draws a hand with a raised finger and, as a second path, four short ticks around the fingertip.
 */
import {createIcon, outlined} from './createIcon';

export const TapIcon = createIcon(
  24,
  outlined(
    'M8 13v-8.5a1.5 1.5 0 0 1 3 0v7.5m0-.5v-2a1.5 1.5 0 0 1 3 0v2.5m0-1.5a1.5 1.5 0 0 1 3 0v1.5m0-.5a1.5 1.5 0 0 1 3 0v4.5a6 6 0 0 1-6 6h-2h.21a6 6 0 0 1-5.01-2.7l-.2-.3c-.31-.48-1.41-2.39-3.29-5.73a1.5 1.5 0 0 1 .54-2.02a1.87 1.87 0 0 1 2.28.28l1.47 1.47',
  ),
  outlined('M5 3l-1-1m0 5h-1m11-4l1-1m0 4h1'),
);
