/*
 * Derives a client's coaching state from the start and end of their period, compared with a time
 * that the caller supplies.
 */
import {isAfter} from 'date-fns';

import type {ListedClient} from './ClientListItem';

type ClientState = 'WillStart' | 'Active' | 'Inactive';

export function getClientState({profile}: Pick<ListedClient, 'profile'>, now: Date): ClientState {
  const {startAt, endAt} = profile?.clientPeriod ?? {};
  if (!startAt) return 'Inactive';
  if (isAfter(startAt, now)) return 'WillStart';
  // The end is exclusive: an endAt equal to `now` is Inactive. Without an endAt, coaching stays
  // Active.
  return !endAt || isAfter(endAt, now) ? 'Active' : 'Inactive';
}
