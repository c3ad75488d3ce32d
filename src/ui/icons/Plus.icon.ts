import {drawing, outlined} from './drawing';

export const PlusIcon = drawing(24, outlined('M12 5v14m-7-7h14'));
