/*
 * Loads leads page by page for one filter and reads the newest lead's time from the cache. Both
 * hooks build their variables with getVariables, so the cache-only query finds the result that
 * useLeads('all') has stored.
 */
import {useQuery} from '@apollo/client/react';
import {useMemo} from 'react';

import {
  LeadListDocument,
  type LeadListQuery,
  type LeadListQueryVariables,
} from '@/api/operations/leads/LeadList.generated';
import type {LeadState} from '@/api/schemaTypes.generated';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {usePages} from '@/shared/screen';

const PAGE_SIZE = 20;

export type LeadStateFilter = 'all' | LeadState;
export type ListedLead = NonNullable<NonNullable<LeadListQuery['leadList']>['leads']>[number];

const getLeads = ({leadList}: LeadListQuery) => leadList?.leads;

const getVariables = (filter: LeadStateFilter): LeadListQueryVariables => ({
  first: PAGE_SIZE,
  offset: 0,
  filters: filter === 'all' ? [] : [filter],
  filterByTags: [],
});

export function useLeads(filter: LeadStateFilter) {
  const query = useQuery(LeadListDocument, {variables: getVariables(filter)});
  const {items, reload, ...pages} = usePages(query, {
    items: getLeads,
    // The offset is the number of leads loaded so far: after 20 leads, the next page starts at
    // offset 20.
    next: ({length}) => ({offset: length}),
    pageSize: PAGE_SIZE,
    first: count => ({first: count}),
  });
  // Hide leads whose state has changed, without waiting for the refetch.
  const leads = useMemo(
    () => (filter === 'all' ? items : items.filter(({state}) => state === filter)),
    [filter, items],
  );
  /** A failed first load retries automatically. */
  const refresh = useLatestCallback(() => {
    // Without data there is no loaded list to reload, so the call does nothing.
    if (query.data) reload();
  });
  return {query, leads, refresh, ...pages};
}

/** Reads only the cache. */
export function useNewestLeadTime() {
  // Sends no request and gives undefined until the unfiltered list is cached. Taking the first
  // lead relies on the newest-first order of the query.
  const {data} = useQuery(LeadListDocument, {variables: getVariables('all'), fetchPolicy: 'cache-only'});
  return data && getLeads(data)?.[0]?.createdAt;
}
