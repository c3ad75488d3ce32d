import {WINDOW_HEIGHT, WINDOW_WIDTH} from '@/platform/windowSize';

export const PAGE_MARGIN = 24;
export const MEDIA_WIDTH = WINDOW_WIDTH - 2 * PAGE_MARGIN;
export const MEDIA_HEIGHT = MEDIA_WIDTH / 0.85;
/** Keeps images in the text small enough to be fully visible. */
export const MAX_IMAGE_HEIGHT = WINDOW_HEIGHT * 0.6;
