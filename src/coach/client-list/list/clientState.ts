import {isFuture} from 'date-fns';

import type {ListedClient} from './ClientListItem';

type ClientState = 'WillStart' | 'Active' | 'Inactive';

/** Where somebody is in their time with the coach. */
export function getClientState({profile}: Pick<ListedClient, 'profile'>): ClientState {
  const {startAt, endAt} = profile?.clientPeriod ?? {};
  if (!startAt) return 'Inactive';
  if (isFuture(startAt)) return 'WillStart';
  return !endAt || isFuture(endAt) ? 'Active' : 'Inactive';
}
