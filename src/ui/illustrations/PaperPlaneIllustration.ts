/*
 * Draws a paper plane with a looping trail behind it, the shaded part listed before the lines.
 */
import {createIllustration, line, shade} from './createIllustration';

export const PaperPlaneIllustration = createIllustration(
  160,
  120,
  shade('M146 14l-80 58l4 30l18-20l26 10z'),
  line('M146 14l-116 42l36 16zm0 0l-80 58l4 30l18-20.5m58-67.5l-32 78l-48-20'),
  line('M12 106c8-10 20-14 28-10c9 4.5 5 15-3 13c-9-2.5-3-17 13-21'),
  line('M22 42h14m-24 8h8'),
);
