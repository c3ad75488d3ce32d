/*
 * Draws a sheet with a folded corner and a plus inside.
 */
import {createIcon, outlined} from './createIcon';

export const FilePlusIcon = createIcon(
  24,
  outlined('M14 3v4a1 1 0 0 0 1 1h4m-2 13h-10a2 2 0 0 1-2-2v-14a2 2 0 0 1 2-2h7l5 5v11a2 2 0 0 1-2 2m-5-10v6m-3-3h6'),
);
