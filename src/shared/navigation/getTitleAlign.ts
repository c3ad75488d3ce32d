import {WINDOW_WIDTH} from '@/platform/windowSize';
import {getTextScale} from '@/ui/text/textScale';

/** For headers with wide buttons, which would overlap a long centred title on a small phone. */
export const getTitleAlign = () => (WINDOW_WIDTH < 390 * getTextScale() ? 'left' : 'center');
