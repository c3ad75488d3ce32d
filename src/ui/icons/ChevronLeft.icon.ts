import {drawing, outlined} from './drawing';

export const ChevronLeftIcon = drawing(24, outlined('M15 6l-6 6l6 6'));
