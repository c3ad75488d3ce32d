import {atom, getDefaultStore} from 'jotai';
import {z} from 'zod';

import {ClientListFilter} from '@/api/schemaTypes.generated';
import {loginCleanup} from '@/core/login/loginCleanup';
import {storedRecord} from '@/core/storage/storedRecord';

/** Sort orders, as the server names them. */
export enum ClientListSort {
  Message = 'recentMessage',
  Measurement = 'latest_measurement_at',
  Reminder = 'remind_at',
}

/** The client status that is selected on the filter screen. */
export const filterAtom = atom<ClientListFilter | null>(null);
/** The checkbox below the tabs: only clients with unread messages, unseen check-ins or due reminders. */
export const tabsFilterAtom = atom<ClientListFilter | null>(null);
export const orderByAtom = atom(ClientListSort.Message);
/** Whether the most urgent clients come first. */
export const orderRecentFirstAtom = atom(true);
/** Tag IDs. */
export const includeTagsAtom = atom<string[]>([]);
export const excludeTagsAtom = atom<string[]>([]);
const ALL_REVIEWS = {meals: true, workouts: true};
/** Plan reviews that count as a follow-up. */
export const followUpFiltersAtom = atom(ALL_REVIEWS);
export const searchStringAtom = atom('');
// These aren't stored, so reset them before the next coach logs in.
loginCleanup.on('wipe', () => {
  getDefaultStore().set(searchStringAtom, '');
  getDefaultStore().set(followUpFiltersAtom, ALL_REVIEWS);
});

/** Stored on the device and shared by all coaches who use it. */
export const listRecords = {
  filter: storedRecord('filter', z.enum(ClientListFilter).nullable(), null),
  tabsFilter: storedRecord('tabsFilter', z.enum(ClientListFilter).nullable(), null),
  orderBy: storedRecord('orderBy', z.enum(ClientListSort), ClientListSort.Message),
  orderRecentFirst: storedRecord('orderRecentFirst', z.boolean(), true),
  includeTags: storedRecord('includeTags', z.array(z.string()), []),
  excludeTags: storedRecord('excludeTags', z.array(z.string()), []),
};

/** Resets what the filter screen can set. */
export const resetFiltersAtom = atom(null, (_, set) => {
  set(filterAtom, null);
  set(includeTagsAtom, []);
  set(excludeTagsAtom, []);
  set(followUpFiltersAtom, ALL_REVIEWS);
});

export const hasFiltersAtom = atom(get =>
  Boolean(
    get(filterAtom) ||
    get(tabsFilterAtom) ||
    get(searchStringAtom) ||
    get(includeTagsAtom).length + get(excludeTagsAtom).length,
  ),
);
export const showAllAtom = atom(null, (_, set) => {
  set(resetFiltersAtom);
  set(tabsFilterAtom, null);
  set(searchStringAtom, '');
});
