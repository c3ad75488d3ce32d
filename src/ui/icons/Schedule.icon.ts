/*
 * Draws a calendar page whose outline stays open at the lower right, where the plus sits.
 */
import {createIcon, outlined} from './createIcon';

export const ScheduleIcon = createIcon(
  21,
  outlined('M17.5 10v-3.5a2 2 0 0 0-2-2h-10a2 2 0 0 0-2 2v9a2 2 0 0 0 2 2h4.5'),
  outlined('M7 2.75v3.5'),
  outlined('M14 2.75v3.5'),
  {d: 'M15.25 13v5m-2.5-2.5h5', strokeWidth: 1.5, strokeLinecap: 'round'},
  {d: 'M3.5 9h14', strokeWidth: 1.5},
);
