/*
 * Compares an event with the one before it in time to decide whether it needs a header and whether
 * the two sit close together.
 */
import {differenceInMinutes} from 'date-fns';

import {isMessage} from '../model/chatEvents';
import type {ChatEvent} from '../model/chatItem.types';

/** Messages within this time are grouped. */
const GROUP_MINUTES = 10;

const isFromCoach = (event: ChatEvent) => isMessage(event) && Boolean(event.isFromCoach);

export function getItemTiming(event: ChatEvent, older: ChatEvent | undefined) {
  if (!older) return {hasHeader: true, isClose: false};
  const minutes = differenceInMinutes(event.createdAt ?? 0, older.createdAt ?? 0);
  const isSameSide = isFromCoach(event) === isFromCoach(older);
  const isOtherWriter = isMessage(event) && isMessage(older) && event.createdByName !== older.createdByName;
  // `differenceInMinutes` drops fractions, so from 10 to just under 11 minutes both flags can be
  // false.
  return {
    hasHeader: isOtherWriter || !isSameSide || minutes > GROUP_MINUTES,
    isClose: isSameSide && minutes < GROUP_MINUTES,
  };
}
