import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useAtomValue} from 'jotai';

import {ClientListTabs_FilterTotalsDocument} from '@/api/operations/clients/ClientList.generated';
import {ClientListFilter} from '@/api/schemaTypes.generated';
import {useRefreshOnReturn} from '@/shared/navigation';

import {ClientListSort, excludeTagsAtom, filterAtom, includeTagsAtom, searchStringAtom} from '../listState';

/** How many clients wait in each of the tabs. */
export function useTabTotals() {
  const navigation = useNavigation();
  const {data, previousData, error, refetch} = useQuery(ClientListTabs_FilterTotalsDocument, {
    variables: {
      filter: useAtomValue(filterAtom) ?? ClientListFilter.Active,
      tagsFilter: useAtomValue(includeTagsAtom),
      excludeTags: useAtomValue(excludeTagsAtom),
      searchString: useAtomValue(searchStringAtom),
    },
    fetchPolicy: 'no-cache',
  });
  useRefreshOnReturn(() => navigation.isFocused() && refetch(), {withNotifications: true});
  // The last ones stand until the next come: they are asked for with each letter of a search.
  const totals = error ? undefined : (data ?? previousData)?.me?.coach;
  return {
    [ClientListSort.Message]: totals?.unreadTotal?.total,
    [ClientListSort.Measurement]: totals?.newMeasurementTotal?.total,
    [ClientListSort.Reminder]: totals?.dueRemindersTotal?.total,
  };
}
