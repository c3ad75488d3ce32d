import {getDayInterval} from '@/shared/periods';

/** The variables of the to-do query for one day. */
export function getDayRange(day: Date | string) {
  const {from, to} = getDayInterval(day);
  return {startDate: from, endDate: to};
}
