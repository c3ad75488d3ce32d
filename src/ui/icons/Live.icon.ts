/*
 * Draws a video camera as two closed shapes in one path: lens and body.
 */
import {createIcon} from './createIcon';

export const LiveIcon = createIcon(24, {
  d: 'M20.12 7.63a1 1 0 0 0-.57.09l-4.55 2.28v4l4.55 2.27a1 1 0 0 0 1.45-.89v-6.76a1 1 0 0 0-.88-1zm-15.12-2.63c-1.65 0-3 1.36-3 3v8c0 1.64 1.35 3 3 3h8c1.64 0 3-1.36 3-3v-8c0-1.64-1.36-3-3-3z',
});
