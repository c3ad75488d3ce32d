import {drawing, outlined} from './drawing';

export const CloseIcon = drawing(24, outlined('M18 6l-12 12m0-12l12 12'));
