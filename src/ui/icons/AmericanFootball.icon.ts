/*
 * Draws a helmet with its face guard; the tiny h.01 segment at the end of the path marks a dot.
 */
import {createIcon, outlined} from './createIcon';

export const AmericanFootballIcon = createIcon(
  [25, 24],
  outlined(
    'M11.58 12.92a2.76 2.76 0 0 1 2.76-2.76h6.05c.58 0 1.02-.54.83-1.09a9.2 9.2 0 1 0-15.35 9.31a3.34 3.34 0 0 0 5.71-2.36zm0 .92h8.28a1.84 1.84 0 0 1 1.84 1.84v3.68a1.84 1.84 0 0 1-1.84 1.84a4.6 4.6 0 0 1-4.6-4.6v-2.76m6.44 3.68h-10.4m-3.4-3.68h.01',
  ),
);
