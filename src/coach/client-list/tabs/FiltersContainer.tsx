/*
 * Loads the three totals in one query and renders the tab components it is given, each with its
 * own number. The variables come from the atoms that narrow the list, so changing the filter, the
 * tags or the search asks again. After an error the tabs get undefined instead of old numbers.
 */
import {useQuery} from '@apollo/client/react';
import {useAtomValue} from 'jotai';
import type {ComponentType} from 'react';

import {ClientListTabs_FilterTotalsDocument} from '@/api/operations/clients/ClientList.generated';
import {ClientListFilter} from '@/api/schemaTypes.generated';
import {useRefreshOnReturn} from '@/shared/navigation';

import {excludeTagsAtom, filterAtom, includeTagsAtom, searchStringAtom} from '../listState';

/**
 * Must accept a missing count, since there is none before the first response or after an error.
 */
type Tab = ComponentType<{unreadCount?: number | null}>;

interface FiltersContainerProps {
  ChatFilterButton: Tab;
  MeasurementsFilterButton: Tab;
  RemindersFilterButton: Tab;
}

/** Gives each of the tabs the number of clients who wait there. */
export function FiltersContainer({
  ChatFilterButton,
  MeasurementsFilterButton,
  RemindersFilterButton,
}: FiltersContainerProps) {
  // An unset filter counts active clients. With no-cache the totals stay out of Apollo's cache, so
  // they change through this query and not through cache updates made elsewhere.
  const {data, previousData, error, refetch} = useQuery(ClientListTabs_FilterTotalsDocument, {
    variables: {
      filter: useAtomValue(filterAtom) ?? ClientListFilter.Active,
      tagsFilter: useAtomValue(includeTagsAtom),
      excludeTags: useAtomValue(excludeTagsAtom),
      searchString: useAtomValue(searchStringAtom),
    },
    fetchPolicy: 'no-cache',
  });
  // Brings the totals up to date without a change of variables.
  useRefreshOnReturn(refetch, {withNotifications: true});
  // The last ones stand until the next come: they are asked for with each letter of a search.
  const totals = error ? undefined : (data ?? previousData)?.me?.coach;
  return (
    <>
      <ChatFilterButton unreadCount={totals?.unreadTotal?.total} />
      <MeasurementsFilterButton unreadCount={totals?.newMeasurementTotal?.total} />
      <RemindersFilterButton unreadCount={totals?.dueRemindersTotal?.total} />
    </>
  );
}
