import {atom, getDefaultStore} from 'jotai';

import type {ClientListFilter} from '@/api/schemaTypes.generated';
import {loginWipe} from '@/core/login/loginWipe';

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
/** Which reviews make a client count as one to follow up */
export const followUpFiltersAtom = atom({meals: true, workouts: true});
/** A client's name, most often: nothing for the next coach who signs in. */
export const searchStringAtom = atom('');
loginWipe.on('wipe', () => getDefaultStore().set(searchStringAtom, ''));
