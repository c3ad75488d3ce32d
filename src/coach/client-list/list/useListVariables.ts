import {atom, useAtomValue} from 'jotai';
import {useMemo} from 'react';

import type {ClientList_ClientsQueryVariables} from '@/api/operations/clients/ClientList.generated';
import {isNotNullish} from '@/i18n';

import {
  ClientListSort,
  excludeTagsAtom,
  filterAtom,
  followUpFiltersAtom,
  includeTagsAtom,
  orderByAtom,
  orderRecentFirstAtom,
  searchStringAtom,
  tabsFilterAtom,
} from '../listState';
import {useDebouncedValue} from './useDebouncedValue';

/** Of typing, before the list is asked for anew. */
const REST_MS = 500;

/** The most pressing first: the latest message and check-in, but the reminder that has been due for the longest time. */
const getDirection = (orderBy: ClientListSort, recentFirst: boolean) =>
  (orderBy === ClientListSort.Reminder) === recentFirst ? 'asc' : 'desc';

const chosenAtom = atom(get => {
  const orderBy = get(orderByAtom);
  return {
    filters: [get(filterAtom), get(tabsFilterAtom)].filter(isNotNullish),
    withMessages: orderBy === ClientListSort.Message,
    withMeasurements: orderBy === ClientListSort.Measurement,
    withReminders: orderBy === ClientListSort.Reminder,
    tagsFilter: get(includeTagsAtom),
    excludeTags: get(excludeTagsAtom),
    filterByFollowUp: get(followUpFiltersAtom),
    orderBy,
    orderBySort: getDirection(orderBy, get(orderRecentFirstAtom)),
  } satisfies ClientList_ClientsQueryVariables;
});

/** What the list is asked for with, save the page. */
export function useListVariables() {
  const chosen = useAtomValue(chosenAtom);
  const searchString = useDebouncedValue(useAtomValue(searchStringAtom), REST_MS);
  return useMemo(() => ({...chosen, searchString}), [chosen, searchString]);
}
