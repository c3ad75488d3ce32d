import {WINDOW_WIDTH} from '@/platform/windowSize';

const DESIGN_WIDTH = 375;

/** A size of the design, which was drawn for one width, at the width that the window had at start. */
export const rem = (size: number) => Math.round((size * WINDOW_WIDTH) / DESIGN_WIDTH);
