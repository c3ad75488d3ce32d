/*
 * Draws an unhappy face on a plate between a fork and a knife. The plate's two circles share the
 * centre 100, 64.
 */
import {createIllustration, line, shade} from './createIllustration';

export const MealErrorIllustration = createIllustration(
  200,
  128,
  shade('M64 64a36 36 0 1 0 72 0a36 36 0 1 0-72 0'),
  line('M48 64a52 52 0 1 0 104 0a52 52 0 1 0-104 0'),
  line('M64 64a36 36 0 1 0 72 0a36 36 0 1 0-72 0', 1),
  line('M87 57.5v3.5m26-3.5v3.5m-27 19c7-8.5 21-8.5 28 0', 1.6),
  line('M20 20v18a8 8 0 0 0 16 0v-18m-8 0v92'),
  line('M172 112v-92c-9 8-13 24-13 40v14h13'),
);
