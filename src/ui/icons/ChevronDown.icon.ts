import {drawing, outlined} from './drawing';

export const ChevronDownIcon = drawing(24, outlined('M6 9l6 6l6-6'));
