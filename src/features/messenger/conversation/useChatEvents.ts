import {NetworkStatus} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {useEffect, useMemo, useRef, useState} from 'react';

import {ChatList_EventsDocument} from '@/api/operations/messenger/ChatList.generated';
import {FileKind} from '@/api/schemaTypes.generated';
import {waitForCacheUpdate} from '@/core/graphql/waitForCacheUpdate';
import {useNextPage} from '@/shared/screen/useNextPage';
import {hasLoadFailed} from '@/shared/widgets';

import {
  getChatEvents,
  getDefaultChatListQueryVariables,
  getNextPage,
  isDeleted,
  selectEdges,
} from '../model/chatEvents';
import {getLoaded, useConversationRefresh} from './useConversationRefresh';

/** What has happened in a conversation, the newest first. */
export function useChatEvents(profileId: string) {
  const [isVideoFilterActive, setIsVideoFilterActive] = useState(false);
  const query = useQuery(ChatList_EventsDocument, {
    variables: {
      ...getDefaultChatListQueryVariables(profileId),
      filters: isVideoFilterActive ? {attachmentFileKind: FileKind.Video} : {},
    },
    fetchPolicy: 'cache-first',
    // With "cache-first" the library hides what comes in while an older page is on its way.
    nextFetchPolicy: 'cache-and-network',
  });
  const {data, observable, networkStatus} = query;
  // A conversation that has failed isn't one in which nobody has written.
  const known = hasLoadFailed(query, data && selectEdges(data)) ? undefined : data;
  // Deleted ones would hold a time, and the place of the newest, with nothing to be seen there.
  const events = useMemo(() => known && getChatEvents(known).filter(event => !isDeleted(event)), [known]);

  const [isNewestShown, setIsNewestShown] = useState(true);
  const readsNewest = useRef(true);
  const showNewest = (isShown: boolean) => {
    readsNewest.current = isShown;
    setIsNewestShown(isShown);
  };
  const filterVideos = (isActive: boolean) => {
    setIsVideoFilterActive(isActive);
    showNewest(true);
  };

  const {refetch, answerCount} = useConversationRefresh(observable, readsNewest);
  // Who opens it, filters it or comes back to its newest end.
  useEffect(() => {
    if (isNewestShown) void refetch();
  }, [isNewestShown, isVideoFilterActive, refetch]);

  const loadPage = async (): Promise<void> => {
    const loaded = getLoaded(observable);
    const variables = loaded && getNextPage(loaded);
    if (!variables) return;
    // Without `list`, Apollo would keep a copy of the whole conversation for each page.
    const context = {list: observable.variables};
    const {error} = await observable.fetchMore({variables, errorPolicy: 'all', context});
    await waitForCacheUpdate();
    // One sick event leaves the others. Without any, the list still ends where it did, and would ask for ever.
    const joined = getLoaded(observable);
    if (joined && getNextPage(joined)?.after === variables.after) throw error ?? new Error('No page has come');
    // The list, which still shows nothing, wouldn't ask again.
    if (joined && getChatEvents(joined).every(isDeleted)) await loadPage();
  };
  const nextPage = useNextPage(loadPage, {isRestarting: false});
  return {
    ...nextPage,
    query,
    events,
    isLoadingMore: networkStatus === NetworkStatus.fetchMore,
    refetch,
    /** Grows with each answer to `refetch`. */
    answerCount,
    isNewestShown,
    /** For the list, as it is scrolled. */
    showNewest,
    isVideoFilterActive,
    /** The other list begins at its newest end. */
    filterVideos,
  };
}
