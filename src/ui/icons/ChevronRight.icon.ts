import {createIcon, outlined} from './drawing';

export const ChevronRightIcon = createIcon(24, outlined('M9 6l6 6l-6 6'));
