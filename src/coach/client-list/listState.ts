import {atom, getDefaultStore} from 'jotai';
import {z} from 'zod';

import {ClientListFilter} from '@/api/schemaTypes.generated';
import {loginCleanup} from '@/core/login/loginCleanup';
import {storedRecord} from '@/core/storage/storedRecord';

/** What the clients are ordered by, as the server calls it. */
export enum ClientListSort {
  Message = 'recentMessage',
  Measurement = 'latest_measurement_at',
  Reminder = 'remind_at',
}

/** The status that a listed client must have. */
export const filterAtom = atom<ClientListFilter | null>(null);
/** Narrows the list to the clients whom its order is about: those with something unread, unseen or due. */
export const tabsFilterAtom = atom<ClientListFilter | null>(null);
export const orderByAtom = atom(ClientListSort.Message);
/** The most pressing clients first */
export const orderRecentFirstAtom = atom(true);
/** Tags by their ids */
export const includeTagsAtom = atom<string[]>([]);
export const excludeTagsAtom = atom<string[]>([]);
const ALL_REVIEWS = {meals: true, workouts: true};
/** Which reviews make a client count as one to follow up */
export const followUpFiltersAtom = atom(ALL_REVIEWS);
/** A client's name, most often */
export const searchStringAtom = atom('');
// What the phone doesn't keep is nothing for the next coach who signs in, either.
loginCleanup.on('wipe', () => {
  getDefaultStore().set(searchStringAtom, '');
  getDefaultStore().set(followUpFiltersAtom, ALL_REVIEWS);
});

/** What the phone keeps of these, whichever coach comes next. */
export const listRecords = {
  filter: storedRecord('filter', z.enum(ClientListFilter).nullable(), null),
  tabsFilter: storedRecord('tabsFilter', z.enum(ClientListFilter).nullable(), null),
  orderBy: storedRecord('orderBy', z.enum(ClientListSort), ClientListSort.Message),
  orderRecentFirst: storedRecord('orderRecentFirst', z.boolean(), true),
  includeTags: storedRecord('includeTags', z.array(z.string()), []),
  excludeTags: storedRecord('excludeTags', z.array(z.string()), []),
};

/** All that the filters' screen can set. */
export const resetFiltersAtom = atom(null, (_, set) => {
  set(filterAtom, null);
  set(includeTagsAtom, []);
  set(excludeTagsAtom, []);
  set(followUpFiltersAtom, ALL_REVIEWS);
});

/** Whether some clients may be missing. */
export const hasFiltersAtom = atom(get =>
  Boolean(
    get(filterAtom) ||
    get(tabsFilterAtom) ||
    get(searchStringAtom) ||
    get(includeTagsAtom).length + get(excludeTagsAtom).length,
  ),
);
/** From a list that shows nobody */
export const showAllAtom = atom(null, (_, set) => {
  set(resetFiltersAtom);
  set(tabsFilterAtom, null);
  set(searchStringAtom, '');
});
