/*
 * Builds the client list screen: header, search, filter chips, tabs and list. The stored filters
 * are restored into shared atoms first, and everything below the header waits if stored tags still
 * have to be compared with the coach's own. The mobile variant opens a client by navigating to the
 * chat, while the plain screen leaves that to its caller.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {memo} from 'react';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {ClientListScreenDocument} from '@/api/operations/clients/ClientList.generated';
import {useConst} from '@/core/react/useConst';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {ErrorBoundary} from '@/shared/errors';
import {QueryContent, StatusBar} from '@/shared/screen';
import {YStack} from '@/ui';

import {ClientListHeader} from './ClientListHeader';
import {ClientListHeaderFilters} from './ClientListHeaderFilters';
import {ClientListSearch} from './ClientListSearch';
import {ClientList} from './list/ClientList';
import {
  excludeTagsAtom,
  filterAtom,
  includeTagsAtom,
  listRecords,
  orderByAtom,
  orderRecentFirstAtom,
  tabsFilterAtom,
} from './listState';
import type {ListCoach} from './screens';
import {ClientListTabs} from './tabs/ClientListTabs';
import {usePersistAtom} from './usePersistAtom';
import {useRunningLiveSession} from './useRunningLiveSession';

export function ClientListScreenMobile() {
  const navigation = useNavigation();
  useRunningLiveSession();
  // Clients is memoized, so a callback with a new identity on each render would make it render
  // again every time.
  const openConversation = useLatestCallback((profileId: string) =>
    navigation.navigate('ChatConversationScreen', {profileId}),
  );
  return <ClientListScreen setProfileId={openConversation} />;
}

interface ClientListScreenProps {
  /** Opens a client. */
  setProfileId: (profileId: string) => void;
}

export function ClientListScreen({setProfileId}: ClientListScreenProps) {
  const {top} = useSafeAreaInsets();
  const query = useQuery(ClientListScreenDocument);
  // Turns null into undefined, so that a missing coach has a single form in the checks and
  // optional props below.
  const coach = query.data?.me?.coach ?? undefined;
  const isWaitingForTags = useRestoreListState(coach);
  return (
    <YStack f={1} bg="$white" pt={top}>
      <StatusBar />
      <ClientListHeader />
      {isWaitingForTags ? (
        <QueryContent query={query} select={() => coach} module="ClientListScreen" showGoBackButton={false}>
          {() => null}
        </QueryContent>
      ) : (
        <Clients coach={coach} setProfileId={setProfileId} />
      )}
    </YStack>
  );
}

/**
 * Restores the filters and the sort order. Returns true while the list has to wait for the coach's tags, because stored tag
 * filters may belong to another coach. Without stored tags, the list loads immediately.
 */
function useRestoreListState(coach: ListCoach | undefined) {
  // Read for the first render only, so that tags chosen later can't put the screen back into
  // waiting.
  const hasTags = useConst(() => listRecords.includeTags.read().length + listRecords.excludeTags.read().length > 0);
  // With a and x stored and a coach who has only a, just a remains. Without a coach this filter
  // would drop every id, so hydration has to wait for the coach.
  const tagOptions = {
    updatePersistedState: (ids: string[]) => ids.filter(id => coach?.tags?.some(tag => tag.id === id)),
    shouldHydrate: Boolean(coach),
  };
  // These four don't depend on the coach's data and need no condition.
  usePersistAtom({atom: filterAtom, record: listRecords.filter});
  usePersistAtom({atom: tabsFilterAtom, record: listRecords.tabsFilter});
  usePersistAtom({atom: orderByAtom, record: listRecords.orderBy});
  usePersistAtom({atom: orderRecentFirstAtom, record: listRecords.orderRecentFirst});
  usePersistAtom({atom: includeTagsAtom, record: listRecords.includeTags, ...tagOptions});
  usePersistAtom({atom: excludeTagsAtom, record: listRecords.excludeTags, ...tagOptions});
  return hasTags && !coach;
}

interface ClientsProps extends ClientListScreenProps {
  coach?: ListCoach;
}

const Clients = memo(function Clients({coach, setProfileId}: ClientsProps) {
  const navigation = useNavigation();
  // The error boundary encloses the list alone, so search, chips and tabs stay usable when the
  // list fails. Without a coach, the filter button gets no handler, because the filter screen
  // needs the coach as a parameter.
  return (
    <>
      <ClientListSearch onPressFilter={coach && (() => navigation.navigate('ClientListFiltersScreen', {coach}))} />
      <ClientListHeaderFilters coach={coach} />
      <ClientListTabs />
      <ErrorBoundary tags={{module: 'ClientList'}} autoRetry>
        <ClientList setProfileId={setProfileId} />
      </ErrorBoundary>
    </>
  );
});
