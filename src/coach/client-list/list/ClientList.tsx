/*
 * Loads the coach's clients page by page and shows them in a scrolling list. ClientList reads the
 * filter and sort settings through useListVariables and hands a deferred copy to Pages, which runs
 * the query and renders a memoized row per client. Pressing a row opens the profile and marks the
 * client's messages as read. New variables change the list's key and so remount it, whereas a
 * refresh leaves the key alone.
 */
import {NetworkStatus} from '@apollo/client';
import {useApolloClient, useQuery} from '@apollo/client/react';
import {useNavigation, useScrollToTop} from '@react-navigation/native';
import type {FlashListRef} from '@shopify/flash-list';
import {useAtomValue, useSetAtom} from 'jotai';
import {memo, useCallback, useDeferredValue, useRef} from 'react';

import {ClientList_ClientsDocument, type ClientList_ClientsQuery} from '@/api/operations/clients/ClientList.generated';
import {ClientListMessagesReadDocument} from '@/api/operations/clients/MessagesRead.generated';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useMessengerTranslation, useMobileTranslation} from '@/i18n';
import {markMessagesRead} from '@/shared/conversation';
import {useRefreshOnReturn} from '@/shared/navigation';
import {NextPageRow, QueryContent, usePages} from '@/shared/screen';
import {hasLoadFailed} from '@/shared/widgets';
import {Button, Text, Toast, YStack} from '@/ui';
import {List} from '@/ui/layout/List';

import {type ClientListSort, hasFiltersAtom, showAllAtom} from '../listState';
import {ClientListItem, type ListedClient} from './ClientListItem';
import {useListVariables} from './useListVariables';

/**
 * Size of the first page and of each further one, and the lower limit for `first` below.
 */
const PAGE_SIZE = 20;

interface ClientListProps {
  /** Opens a client. */
  setProfileId: (profileId: string) => void;
}

/**
 * Null edges and nodes become empty arrays, which flatMap drops, so the rows never see a null
 * client. The result is undefined if any level above the edges is missing.
 */
const getClients = ({me}: ClientList_ClientsQuery) => me?.coach?.clients?.edges?.flatMap(edge => edge?.node ?? []);

export function ClientList({setProfileId}: ClientListProps) {
  // Deferred so that the pressed tab or checkbox responds immediately.
  const variables = useDeferredValue(useListVariables());
  // While a deferred update is pending, this renders with the old variables first. Pages is
  // memoized and skips that render as long as setProfileId keeps its identity.
  return <Pages variables={variables} setProfileId={setProfileId} />;
}

interface PagesProps extends ClientListProps {
  variables: ReturnType<typeof useListVariables>;
}

const Pages = memo(function Pages({variables, setProfileId}: PagesProps) {
  const {t} = useMobileTranslation({keyPrefix: 'error'});
  const client = useApolloClient();
  const navigation = useNavigation();
  // Taken from the deferred variables rather than from the atom, so the rows summarize clients by
  // the same order that the query asked for.
  const {orderBy} = variables;
  const query = useQuery(ClientList_ClientsDocument, {variables: {...variables, first: PAGE_SIZE}});
  const pages = usePages(query, {
    items: getClients,
    // Gives the variables for the following page, or a falsy value when the server reports no
    // further page or there is no page info.
    next: (_, {me}) => {
      const page = me?.coach?.clients?.pageInfo;
      return page?.hasNextPage && {after: page.endCursor, first: PAGE_SIZE};
    },
    // Never asks for less than a page: a count of 5 gives 20, a count of 45 stays 45.
    first: count => ({first: Math.max(count, PAGE_SIZE)}),
  });
  useRefreshOnReturn(
    () => {
      // Skip notifications while a chat covers the list: it reloads on return. A failed first load retries automatically.
      if (query.data && navigation.isFocused()) pages.reload();
    },
    {withNotifications: true},
  );
  /** Report a failed refresh, because the list looks unchanged. */
  const refresh = async () => {
    // A rejected refetch is turned into the same shape as a result with an error, so one check
    // covers both and the promise that onRefresh discards doesn't reject.
    const {error} = await query.refetch().catch((reason: unknown) => ({error: reason}));
    if (error) Toast.show({title: t('could_not_reload'), status: 'error'});
  };
  const markMessagesAsRead = useLatestCallback(
    (clientId: string) => void markMessagesRead(client, ClientListMessagesReadDocument, clientId),
  );
  const list = useRef<FlashListRef<ListedClient>>(null);
  useScrollToTop(list);
  // Depends on orderBy because the rows display different data for each sort order. A new function
  // on each render would make the list render its rows again.
  const renderClient = useCallback(
    ({item}: {item: ListedClient}) => (
      <ClientListItemMemoWrapper
        client={item}
        orderBy={orderBy}
        setProfileId={setProfileId}
        markMessagesAsRead={markMessagesAsRead}
      />
    ),
    [orderBy, setProfileId, markMessagesAsRead],
  );
  // If hasLoadFailed reports a failure, select returns undefined instead of the clients, so
  // QueryContent isn't given data to show.
  return (
    <QueryContent
      query={query}
      select={({me}) => (hasLoadFailed(query, pages.items[0]) ? undefined : me?.coach?.clients)}
      module="ClientList"
      showGoBackButton={false}
    >
      {() => (
        <List
          ref={list}
          // Start at the top when the filters or the sort order change.
          key={JSON.stringify(variables)}
          testID="ClientList"
          data={pages.items}
          keyExtractor={getId}
          renderItem={renderClient}
          onEndReached={pages.loadMore}
          onEndReachedThreshold={1}
          refreshing={query.networkStatus === NetworkStatus.refetch}
          onRefresh={() => void refresh()}
          keyboardDismissMode="on-drag"
          keyboardShouldPersistTaps="handled"
          ListEmptyComponent={NoClients}
          ListFooterComponent={<NextPageRow {...pages} />}
        />
      )}
    </QueryContent>
  );
});

const getId = ({id}: ListedClient) => id;

interface WrapperProps extends ClientListProps {
  client: ListedClient;
  orderBy: ClientListSort;
  markMessagesAsRead: (clientId: string) => void;
}

/**
 * Gives each row its own memoized press handler. Creating the handler inside renderClient would
 * pass a new function to ClientListItem every time.
 */
const ClientListItemMemoWrapper = memo(function ClientListItemMemoWrapper({
  client,
  orderBy,
  setProfileId,
  markMessagesAsRead,
}: WrapperProps) {
  const profileId = client.profile?.id;
  const open = useCallback(() => {
    // Without a profile ID nothing can be opened, so the messages stay unread as well.
    if (!profileId) return;
    setProfileId(profileId);
    markMessagesAsRead(client.id);
  }, [profileId, client.id, setProfileId, markMessagesAsRead]);
  return <ClientListItem client={client} orderBy={orderBy} onPress={open} />;
});

/**
 * The reset button appears only if a filter counted by hasFiltersAtom is set. It uses showAllAtom,
 * which also clears the search and the tabs filter that resetFiltersAtom leaves alone.
 */
function NoClients() {
  const {t} = useMessengerTranslation({keyPrefix: 'client_list'});
  const hasFilters = useAtomValue(hasFiltersAtom);
  const showAll = useSetAtom(showAllAtom);
  return (
    <YStack ai="center" gap="$16" px="$24" pt={48}>
      <Text color="$textSecondary" ta="center">
        {t('no_clients_found')}
      </Text>
      {hasFilters && <Button colorVariant="secondary" text={t('Reset filters')} onPress={showAll} />}
    </YStack>
  );
}
