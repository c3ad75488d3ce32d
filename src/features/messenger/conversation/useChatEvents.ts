import {NetworkStatus} from '@apollo/client';
import {useApolloClient, useQuery} from '@apollo/client/react';
import {useCallback, useEffect, useMemo, useRef} from 'react';

import {ChatList_EventsDocument} from '@/api/operations/messenger/ChatList.generated';
import {FileKind} from '@/api/schemaTypes.generated';
import {useNextPage} from '@/shared/screen/useNextPage';

import {getChatEvents, getDefaultChatListQueryVariables} from './chatEvents';

/** Asks for what is new as soon as the conversation opens. Whoever shows it needn't ask again. */
export function usePrefetchChatList(profileId: string) {
  const client = useApolloClient();
  useEffect(() => {
    const variables = getDefaultChatListQueryVariables(profileId);
    client.query({query: ChatList_EventsDocument, variables}).catch(() => undefined); // the list asks itself, and tells
  }, [client, profileId]);
}

/** What has happened in a conversation, the newest first. */
export function useChatEvents(profileId: string, isVideoFilterActive: boolean) {
  const query = useQuery(ChatList_EventsDocument, {
    variables: {
      ...getDefaultChatListQueryVariables(profileId),
      filters: isVideoFilterActive ? {attachmentFileKind: FileKind.Video} : {},
    },
    fetchPolicy: 'cache-first',
    // What has been scrolled to stays.
    refetchWritePolicy: 'merge',
  });
  const {data, observable, networkStatus} = query;
  const events = useMemo(() => data && getChatEvents(data), [data]);

  // One after another: the answer of an earlier request would take away what a later one has brought.
  const refetching = useRef<Promise<void>>(undefined);
  const isAskedAgain = useRef(false);
  const refetch = useCallback(() => {
    const ask = async () => {
      do {
        isAskedAgain.current = false;
        await observable.refetch().catch(() => undefined); // what was known stays
      } while (isAskedAgain.current);
      refetching.current = undefined;
    };
    if (refetching.current) isAskedAgain.current = true;
    else refetching.current = ask();
    return refetching.current;
  }, [observable]);

  const wasActive = useRef(isVideoFilterActive);
  useEffect(() => {
    if (wasActive.current !== isVideoFilterActive) void refetch();
    wasActive.current = isVideoFilterActive;
  }, [isVideoFilterActive, refetch]);

  const nextPage = useNextPage(
    async () => {
      const loaded = observable.getCurrentResult().data;
      const node = loaded?.node;
      const pageInfo = node && 'events' in node ? node.events?.pageInfo : undefined;
      if (!pageInfo?.hasNextPage) return;
      await observable.fetchMore({variables: {after: pageInfo.endCursor}});
      // The library tells of it a moment later, but never when it is asked again before that.
      await new Promise(resolve => setTimeout(resolve));
    },
    {isRestarting: false},
  );
  return {
    ...nextPage,
    query,
    events,
    isLoadingMore: networkStatus === NetworkStatus.fetchMore,
    refetch,
  };
}
