import {drawing, outlined} from './drawing';

export const ChevronUpIcon = drawing(24, outlined('M6 15l6-6l6 6'));
