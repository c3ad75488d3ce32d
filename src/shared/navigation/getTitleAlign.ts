import {WINDOW_WIDTH} from '@/platform/windowSize';
import {getTextScale} from '@/ui/text/textScale';

/** For a header with a wide button, or two at one side: on a small phone a long title in the middle would run under them. */
export const getTitleAlign = () => (WINDOW_WIDTH < 390 * getTextScale() ? 'left' : 'center');
