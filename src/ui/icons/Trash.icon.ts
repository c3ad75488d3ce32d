/*
 * Draws a lidded bin with two bars as one stroked path.
 */
import {createIcon, outlined} from './createIcon';

export const TrashIcon = createIcon(
  24,
  outlined(
    'M4 7h16m-10 4v6m4-6v6m-9-10l1 12a2 2 0 0 0 2 2h8a2 2 0 0 0 2-2l1-12m-10 0v-3a1 1 0 0 1 1-1h4a1 1 0 0 1 1 1v3',
  ),
);
