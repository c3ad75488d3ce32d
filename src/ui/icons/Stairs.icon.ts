import {drawing, outlined} from './drawing';

export const StairsIcon = drawing([25, 24], outlined('M22.5 5h-5v5h-5v5h-5v5h-5'));
