import {addDays, startOfDay, subMilliseconds} from 'date-fns';

/**
 * The last moment of a day. In Chile or Egypt the hour before midnight comes twice when the clocks go back, and the `endOfDay` of
 * date-fns leaves out the second one.
 */
export const getEndOfDay = (day: Date | string | number) => subMilliseconds(startOfDay(addDays(day, 1)), 1);
