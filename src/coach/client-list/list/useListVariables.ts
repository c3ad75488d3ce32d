import {useAtomValue} from 'jotai';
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
import {useSettled} from './useSettled';

/** Of typing, before the list is asked for anew. */
const REST_MS = 500;

/** The most pressing first: the latest message and check-in, but the reminder that has been due for the longest time. */
const getDirection = (orderBy: ClientListSort, recentFirst: boolean) =>
  (orderBy === ClientListSort.Reminder) === recentFirst ? 'asc' : 'desc';

/** What the list is asked for with, save the page. */
export function useListVariables() {
  const filter = useAtomValue(filterAtom);
  const tabsFilter = useAtomValue(tabsFilterAtom);
  const tagsFilter = useAtomValue(includeTagsAtom);
  const excludeTags = useAtomValue(excludeTagsAtom);
  const filterByFollowUp = useAtomValue(followUpFiltersAtom);
  const orderBy = useAtomValue(orderByAtom);
  const recentFirst = useAtomValue(orderRecentFirstAtom);
  const searchString = useSettled(useAtomValue(searchStringAtom), REST_MS);
  return useMemo(
    () =>
      ({
        filters: [filter, tabsFilter].filter(isNotNullish),
        withMessages: orderBy === ClientListSort.Message,
        withMeasurements: orderBy === ClientListSort.Measurement,
        withReminders: orderBy === ClientListSort.Reminder,
        tagsFilter,
        excludeTags,
        filterByFollowUp,
        searchString,
        orderBy,
        orderBySort: getDirection(orderBy, recentFirst),
      }) satisfies ClientList_ClientsQueryVariables,
    [filter, tabsFilter, tagsFilter, excludeTags, filterByFollowUp, searchString, orderBy, recentFirst],
  );
}
