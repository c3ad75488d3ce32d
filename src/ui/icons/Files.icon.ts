/*
 * Draws a sheet with a folded corner, partly covering a second sheet.
 */
import {createIcon, outlined} from './createIcon';

export const FilesIcon = createIcon(
  24,
  outlined(
    'M15 3v4a1 1 0 0 0 1 1h4m-2 9h-7a2 2 0 0 1-2-2v-10a2 2 0 0 1 2-2h4l5 5v7a2 2 0 0 1-2 2m-2 0v2a2 2 0 0 1-2 2h-7a2 2 0 0 1-2-2v-10a2 2 0 0 1 2-2h2',
  ),
);
