import {createIcon, outlined} from './drawing';

export const StairsIcon = createIcon([25, 24], outlined('M22.5 5h-5v5h-5v5h-5v5h-5'));
