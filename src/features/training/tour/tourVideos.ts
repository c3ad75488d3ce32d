import {defaultBaseUrlEu} from '@/core/env';

/** Portrait clips for the guided tour. */
export const PUSH_UP_VIDEO = process.env.EXPO_PUBLIC_TOUR_PUSH_UP_URL ?? `${defaultBaseUrlEu}/files/push-up.mp4`;
export const BENCH_PRESS_VIDEO =
  process.env.EXPO_PUBLIC_TOUR_BENCH_PRESS_URL ?? `${defaultBaseUrlEu}/files/bench-press.mp4`;
