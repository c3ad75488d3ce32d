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

const PAGE = 20;

export type LeadStateFilter = 'all' | LeadState;
export type ListedLead = NonNullable<NonNullable<LeadListQuery['leadList']>['leads']>[number];

const getLeads = ({leadList}: LeadListQuery) => leadList?.leads;

const getVariables = (filter: LeadStateFilter): LeadListQueryVariables => ({
  first: PAGE,
  offset: 0,
  filters: filter === 'all' ? [] : [filter],
  filterByTags: [],
});

/** The coach's leads, newest first, page by page. */
export function useLeads(filter: LeadStateFilter) {
  const query = useQuery(LeadListDocument, {variables: getVariables(filter)});
  const {items, reload, ...pages} = usePages(query, {
    items: getLeads,
    next: ({length}) => ({offset: length}),
    pageSize: PAGE,
    first: count => ({first: count}),
  });
  // A lead whose state has changed leaves the list before the server is asked again.
  const leads = useMemo(
    () => (filter === 'all' ? items : items.filter(({state}) => state === filter)),
    [filter, items],
  );
  /** What is missing asks again by itself. */
  const refresh = useLatestCallback(() => {
    if (query.data) reload();
  });
  return {query, leads, refresh, ...pages};
}

/** When the newest lead came that the phone knows of. */
export function useNewestLeadTime() {
  const {data} = useQuery(LeadListDocument, {variables: getVariables('all'), fetchPolicy: 'cache-only'});
  return data && getLeads(data)?.[0]?.createdAt;
}
