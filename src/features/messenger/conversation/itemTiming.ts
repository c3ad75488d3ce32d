import {differenceInMinutes} from 'date-fns';

import {isMessage} from '../model/chatEvents';
import type {ChatEvent} from '../model/chatItem.types';

/** What lies within so many minutes belongs together. */
const GROUP_MINUTES = 10;

const isFromCoach = (event: ChatEvent) => isMessage(event) && Boolean(event.isFromCoach);

/** Whether an entry begins with its time, and whether it stands close to the one before it. */
export function getItemTiming(event: ChatEvent, older: ChatEvent | undefined) {
  if (!older) return {hasHeader: true, isClose: false};
  const minutes = differenceInMinutes(event.createdAt ?? 0, older.createdAt ?? 0);
  const isSameSide = isFromCoach(event) === isFromCoach(older);
  const isOtherWriter = isMessage(event) && isMessage(older) && event.createdByName !== older.createdByName;
  return {
    hasHeader: isOtherWriter || !isSameSide || minutes > GROUP_MINUTES,
    isClose: isSameSide && minutes < GROUP_MINUTES,
  };
}
