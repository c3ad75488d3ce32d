/*
 * Draws a skier on a sloping ski, setting a stroke width but no caps.
 */
import {createIcon} from './createIcon';

export const SkiingIcon = createIcon([25, 24], {
  d: 'M15.75 4.25a1.75 1.75 0 1 0 3.5 0a1.75 1.75 0 1 0-3.5 0m-.75 3.5l-6 2.75l4.8 3l-2.6 5m3.5-10.5l2.8 3.5h4m-18 4.3l15.8 5.2c1.2.4 2.2 0 2.9-1',
  strokeWidth: 1.5,
});
