import {NetworkStatus} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {useMemo} from 'react';

import {useRefreshOnReturn} from '@/shared/navigation';
import {usePages} from '@/shared/screen';

import {getRepliesVariables, GROUP_COMMENT_REPLY, REPLIES_DEFAULT_LIMIT} from './commentLists';

const getTime = (createdAt: string | null | undefined) => (createdAt ? new Date(createdAt).getTime() : 0);

/** The latest replies, oldest first. `loadMore` loads earlier ones. */
export function useCommentReplies(commentId: string) {
  const query = useQuery(GROUP_COMMENT_REPLY, {variables: getRepliesVariables(commentId)});
  const pages = usePages(query, {
    items: ({clientGroupPostComment}) => clientGroupPostComment?.replies,
    next: ({length}) => ({offset: length}),
    pageSize: REPLIES_DEFAULT_LIMIT,
    first: limit => ({limit}),
  });
  useRefreshOnReturn(pages.reload, {withNotifications: true});
  const {items} = pages;
  const isLoading = query.networkStatus === NetworkStatus.loading || query.networkStatus === NetworkStatus.setVariables;
  const replies = useMemo(
    () =>
      // The cache may hold more pages from an earlier visit. The response resets the list to one page.
      (isLoading ? items.slice(0, REPLIES_DEFAULT_LIMIT) : [...items]).sort(
        (one, other) => getTime(one.data?.createdAt) - getTime(other.data?.createdAt),
      ),
    [isLoading, items],
  );
  return {
    replies,
    isLoading: (!query.data && query.networkStatus < NetworkStatus.ready) || pages.isLoadingMore,
    /** The server's count may be too high. */
    hasMore: !query.data || pages.hasMore,
    loadMore: () => (query.data ? pages.tryAgain() : void query.refetch().catch(() => undefined)),
  };
}
