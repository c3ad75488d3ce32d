/*
 * Draws a flywheel, rail, feet, seat, cord and handle as separate shapes, which lets just the last
 * three have round caps.
 */
import {createIcon} from './createIcon';

export const RowingMachineIcon = createIcon(
  [25, 24],
  {cx: 7, cy: 11.5, r: 4, strokeWidth: 1.5},
  {cx: 7, cy: 11.5, r: 1.25, strokeWidth: 1.5},
  {d: 'M3 18h19', strokeWidth: 1.5},
  {d: 'M5 18v3m15-3v3', strokeWidth: 1.5},
  {d: 'M14 15.25h5', strokeWidth: 1.5, strokeLinecap: 'round'},
  {d: 'M11.2 10.5l4.8-1.5', strokeWidth: 1.5, strokeLinecap: 'round'},
  {d: 'M15.3 6.5l1.4 5', strokeWidth: 1.5, strokeLinecap: 'round'},
);
