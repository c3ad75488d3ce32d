/*
 * Combines the filter, tag, sort and search atoms into the variables of the client list query. A
 * derived atom gathers all but the search text, which useListVariables adds after a pause in
 * typing. The other settings take effect without that delay.
 */
import {atom, useAtomValue} from 'jotai';
import {useEffect, useMemo, useState} from 'react';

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

const SEARCH_DEBOUNCE_MS = 500;

/** "Most urgent first" means the latest message or check-in, but the reminder that has been due longest. */
const getDirection = (orderBy: ClientListSort, recentFirst: boolean) =>
  (orderBy === ClientListSort.Reminder) === recentFirst ? 'asc' : 'desc';

/**
 * With recentFirst on, messages and check-ins compare false with true and get "desc", while
 * reminders compare true with true and get "asc"; switching it off flips both. Unset filters are
 * dropped, so `filters` holds zero to two values.
 */
const variablesAtom = atom(get => {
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

export function useListVariables() {
  const variables = useAtomValue(variablesAtom);
  const searchString = useDebouncedValue(useAtomValue(searchStringAtom), SEARCH_DEBOUNCE_MS);
  // Keeps the same object until something changes. ClientList defers this value and Pages is
  // memoized on it, so a new object per render would cause needless renders.
  return useMemo(() => ({...variables, searchString}), [variables, searchString]);
}

/**
 * Returns the initial value at once and later ones after `ms` without a change. Typing "a" at 0 ms
 * and "an" at 300 ms gives only "an", at 800 ms.
 */
function useDebouncedValue<Value>(value: Value, ms: number) {
  const [debounced, setDebounced] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setDebounced(value), ms);
    return () => clearTimeout(timer);
  }, [value, ms]);
  return debounced;
}
