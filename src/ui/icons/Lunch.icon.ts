/*
 * Draws a bowl under three wisps of steam; the bowl sets its own stroke width and round joins
 * instead of using outlined.
 */
import {createIcon, outlined} from './createIcon';

export const LunchIcon = createIcon(
  24,
  {
    d: 'M4 11h16a1 1 0 0 1 1 1v.5c0 1.5-2.52 5.57-4 6.5v1a1 1 0 0 1-1 1h-8a1 1 0 0 1-1-1v-1c-1.69-1.05-4-5-4-6.5v-.5a1 1 0 0 1 1-1',
    strokeWidth: 1.5,
    strokeLinejoin: 'round',
  },
  outlined(
    'M12 4a2.4 2.4 0 0 0-1 2a2.4 2.4 0 0 0 1 2m4-4a2.4 2.4 0 0 0-1 2a2.4 2.4 0 0 0 1 2m-8-4a2.4 2.4 0 0 0-1 2a2.4 2.4 0 0 0 1 2',
  ),
);
