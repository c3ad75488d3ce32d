/*
 * Draws two connector halves pulled apart, with a cable curling off each and short ticks above and
 * below the gap. Each half's contour appears in both a `shade` and a `line`, so change them
 * together.
 */
import {createIllustration, line, shade} from './createIllustration';

export const ErrorIllustration = createIllustration(
  200,
  120,
  shade('M52 40h20a6 6 0 0 1 6 6v28a6 6 0 0 1-6 6h-20a20 20 0 0 1 0-40z'),
  shade('M128 40h20a20 20 0 0 1 0 40h-20a6 6 0 0 1-6-6v-28a6 6 0 0 1 6-6z'),
  line(
    'M52 40h20a6 6 0 0 1 6 6v28a6 6 0 0 1-6 6h-20a20 20 0 0 1 0-40zm26 11h12a1.5 1.5 0 0 1 0 5h-12m0 8h12a1.5 1.5 0 0 1 0 5h-12',
  ),
  line(
    'M128 40h20a20 20 0 0 1 0 40h-20a6 6 0 0 1-6-6v-28a6 6 0 0 1 6-6zm-6 11h7a2.5 2.5 0 0 1 0 5h-7m0 8h7a2.5 2.5 0 0 1 0 5h-7',
  ),
  line('M32 60c-18 0-10 32-24 36m160-36c18 0 10-32 24-36'),
  line('M106 26v10m-12-7l4 8m20-8l-4 8m-8 57v-10m-12 7l4-8m20 8l-4-8'),
);
