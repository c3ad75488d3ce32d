/*
 * Draws a smiling face whose eyes are tiny h.01 segments.
 */
import {createIcon, outlined} from './createIcon';

export const EmojiIcon = createIcon(
  24,
  outlined('M3 12a9 9 0 1 0 18 0a9 9 0 1 0-18 0m6-2h.01m5.99 0h.01m-5.51 5a3.5 3.5 0 0 0 5 0'),
);
