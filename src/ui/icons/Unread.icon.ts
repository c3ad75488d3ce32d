/*
 * Draws a chat bubble with two text lines and a small ring in its open corner.
 */
import {createIcon, outlined} from './createIcon';

export const UnreadIcon = createIcon(
  24,
  outlined('M13 4.5h-6a3 3 0 0 0-3 3v8a3 3 0 0 0 3 3h1.5v3l5-3h3.5a3 3 0 0 0 3-3v-4.5'),
  outlined('M8 9.5h4'),
  outlined('M8 13.5h8'),
  outlined('M16 5.5a2.5 2.5 0 1 0 5 0a2.5 2.5 0 1 0-5 0'),
);
