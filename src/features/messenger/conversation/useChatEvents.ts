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

/** Events of a conversation, newest first. */
export function useChatEvents(profileId: string) {
  const [isVideoFilterActive, setIsVideoFilterActive] = useState(false);
  const query = useQuery(ChatList_EventsDocument, {
    variables: {
      ...getDefaultChatListQueryVariables(profileId),
      filters: isVideoFilterActive ? {attachmentFileKind: FileKind.Video} : {},
    },
    fetchPolicy: 'cache-first',
    // With "cache-first", Apollo hides new events while an older page is loading.
    nextFetchPolicy: 'cache-and-network',
  });
  const {data, observable, networkStatus} = query;
  // Don't show a failed request as an empty conversation.
  const known = hasLoadFailed(query, data && selectEdges(data)) ? undefined : data;
  // Hide deleted messages here, or they would count as the newest event and add timestamps.
  const events = useMemo(() => known && getChatEvents(known).filter(event => !isDeleted(event)), [known]);

  const [isAtBottom, setIsAtBottom] = useState(true);
  const isAtBottomRef = useRef(true);
  const updateIsAtBottom = (isBottomVisible: boolean) => {
    isAtBottomRef.current = isBottomVisible;
    setIsAtBottom(isBottomVisible);
  };
  const filterVideos = (isActive: boolean) => {
    setIsVideoFilterActive(isActive);
    updateIsAtBottom(true);
  };

  const {refetch, responseCount} = useConversationRefresh(observable, isAtBottomRef);
  // Refetch when the user opens the conversation, changes the filter or returns to the newest message.
  useEffect(() => {
    if (isAtBottom) void refetch();
  }, [isAtBottom, isVideoFilterActive, refetch]);

  const loadPage = async (): Promise<void> => {
    const loaded = getLoaded(observable);
    const variables = loaded && getNextPage(loaded);
    if (!variables) return;
    // Without `listVariables`, Apollo would keep a copy of the whole conversation for each page.
    const context = {listVariables: observable.variables};
    const {error} = await observable.fetchMore({variables, errorPolicy: 'all', context});
    await waitForCacheUpdate();
    // Ignore an error for a single event. If the whole page is missing, throw, or the list would keep requesting it.
    const updated = getLoaded(observable);
    if (updated && getNextPage(updated)?.after === variables.after)
      throw error ?? new Error('The response has no new page');
    // The page contains only deleted messages, so the list wouldn't request the next one.
    if (updated && getChatEvents(updated).every(isDeleted)) await loadPage();
  };
  const nextPage = useNextPage(loadPage, {isRestarting: false});
  return {
    ...nextPage,
    query,
    events,
    isLoadingMore: networkStatus === NetworkStatus.fetchMore,
    refetch,
    /** Incremented with every response to `refetch`. */
    responseCount,
    isAtBottom,
    /** Called by the list on scroll. */
    updateIsAtBottom,
    isVideoFilterActive,
    filterVideos,
  };
}
