/*
 * Draws an eye with a diagonal slash; its outline and pupil are left open around the slash.
 */
import {createIcon, outlined} from './createIcon';

export const EyeOffIcon = createIcon(
  24,
  outlined(
    'M10.59 10.59a2 2 0 0 0 2.82 2.82m3.27 3.26a8.72 8.72 0 0 1-4.68 1.33c-3.6 0-6.6-2-9-6c1.27-2.12 2.71-3.68 4.32-4.67m2.86-1.15a9.05 9.05 0 0 1 1.82-.18c3.6 0 6.6 2 9 6c-.67 1.11-1.38 2.07-2.14 2.87m-15.86-11.87l18 18',
  ),
);
