/*
 * Draws a bowl with a heart above it, both in a single outlined path.
 */
import {createIcon, outlined} from './createIcon';

export const FavoriteFoodsIcon = createIcon(
  24,
  outlined(
    'M4 12h16a1 1 0 0 1 1 1v.5c0 1.5-2.5 5.6-4 6.5v1h-10v-1c-1.7-1-4-5-4-6.5v-.5a1 1 0 0 1 1-1zm11.15-5.96l-3.15 3.12l-3.15-3.12a2.1 2.1 0 1 1 3.15-2.76a2.1 2.1 0 1 1 3.15 2.76',
  ),
);
