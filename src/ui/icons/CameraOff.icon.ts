/*
 * Draws a camera with a diagonal slash; body and lens are left open where the slash passes.
 */
import {createIcon, outlined} from './createIcon';

export const CameraOffIcon = createIcon(
  24,
  outlined(
    'M8.3 4.29a1 1 0 0 1 .7-.29h6a1 1 0 0 1 1 1a2 2 0 0 0 2 2h1a2 2 0 0 1 2 2v8m-1.19 2.83c-.25.11-.52.17-.81.17h-14a2 2 0 0 1-2-2v-9a2 2 0 0 1 2-2h1c.3 0 .58-.07.83-.18m3.59 3.63a3 3 0 1 0 4.15 4.1m-11.57-11.55l18 18',
  ),
);
