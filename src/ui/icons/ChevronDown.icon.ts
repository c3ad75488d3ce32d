import {createIcon, outlined} from './drawing';

export const ChevronDownIcon = createIcon(24, outlined('M6 9l6 6l6-6'));
