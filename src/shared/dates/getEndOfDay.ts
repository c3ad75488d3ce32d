import {addDays, startOfDay, subMilliseconds} from 'date-fns';

/**
 * Where clocks go back at midnight (Chile, Egypt), 23:00 comes twice and the `endOfDay` of date-fns misses the second
 * one.
 */
export const getEndOfDay = (day: Date | string | number) => subMilliseconds(startOfDay(addDays(day, 1)), 1);
