import {WINDOW_WIDTH} from '@/platform/windowSize';

const DESIGN_WIDTH = 375;

/** Scales a size of the design, which was made for one screen width, to this phone. */
export const rem = (size: number) => Math.round((size * WINDOW_WIDTH) / DESIGN_WIDTH);
