import {getDayInterval} from '@/shared/periods';

/** A day as the list of things to do asks for it. */
export function getDayRange(day: Date | string) {
  const {from, to} = getDayInterval(day);
  return {startDate: from, endDate: to};
}
