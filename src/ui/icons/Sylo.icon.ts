/*
 * Outlines a half circle with a full circle above it, like a bust.
 */
import {createIcon, outlined} from './createIcon';

export const SyloIcon = createIcon(50, outlined('M8 43a17 17 0 0 1 34 0z', 2), {
  cx: 25,
  cy: 15,
  r: 8,
  strokeWidth: 2,
  strokeLinecap: 'round',
  strokeLinejoin: 'round',
});
