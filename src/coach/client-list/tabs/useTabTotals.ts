/*
 * Supplies the numbers on the tabs, using the same list atoms as query variables so that the
 * totals follow the current filter, tags and search. The result is keyed by sort order, and a
 * value is undefined until it is known or after an error.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useAtomValue} from 'jotai';

import {ClientListTabs_FilterTotalsDocument} from '@/api/operations/clients/ClientList.generated';
import {ClientListFilter} from '@/api/schemaTypes.generated';
import {useRefreshOnReturn} from '@/shared/navigation';

import {ClientListSort, excludeTagsAtom, filterAtom, includeTagsAtom, searchStringAtom} from '../listState';

/** Counts the clients with something unread, unseen or due. */
export function useTabTotals() {
  const navigation = useNavigation();
  // The tabs' own filter is not among the variables, so ticking the checkbox doesn't change the
  // totals.
  const {data, previousData, error, refetch} = useQuery(ClientListTabs_FilterTotalsDocument, {
    variables: {
      filter: useAtomValue(filterAtom) ?? ClientListFilter.Active,
      tagsFilter: useAtomValue(includeTagsAtom),
      excludeTags: useAtomValue(excludeTagsAtom),
      searchString: useAtomValue(searchStringAtom),
    },
    fetchPolicy: 'no-cache',
  });
  // Checks the focus at the moment of the call, so a notification that arrives while another
  // screen is in front causes no request.
  useRefreshOnReturn(() => navigation.isFocused() && refetch(), {withNotifications: true});
  // Keep the previous totals while loading: every letter of a search refetches them.
  const totals = error ? undefined : (data ?? previousData)?.me?.coach;
  return {
    [ClientListSort.Message]: totals?.unreadTotal?.total,
    [ClientListSort.Measurement]: totals?.newMeasurementTotal?.total,
    [ClientListSort.Reminder]: totals?.dueRemindersTotal?.total,
  };
}
