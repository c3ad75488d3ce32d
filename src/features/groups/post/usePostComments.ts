import {NetworkStatus} from '@apollo/client';
import {useApolloClient, useFragment, useQuery} from '@apollo/client/react';
import {useEffect, useMemo, useRef} from 'react';

import {GroupFeedScreen_PostFragmentDoc} from '@/api/operations/groups/GroupFeed.generated';
import {hasMissingFields} from '@/core/graphql/partialResponseLink';
import {refetchActive} from '@/core/graphql/refetchActive';
import {useRefreshOnReturn} from '@/shared/navigation';
import {usePages} from '@/shared/screen';

import {
  COMMENTS_DEFAULT_LIMIT,
  getPostVariables,
  GROUP_COMMENT_REPLY,
  GROUP_POST_DETAILS_QUERY,
  updateCommentPreview,
} from '../comments/commentLists';
import {isPostNotFound} from '../comments/isPostNotFound';

interface Options {
  postId: string;
  /** Loads only this comment. */
  commentId: string | undefined;
  /** Changes with each tap on a notification, which triggers a refetch. */
  notificationPressedAt: Date | undefined;
}

/** Comments are sorted oldest first. */
export function usePostComments({postId, commentId, notificationPressedAt}: Options) {
  const client = useApolloClient();
  // Show the cached post from the feed immediately.
  const {data: knownPost, complete} = useFragment({
    fragment: GroupFeedScreen_PostFragmentDoc,
    fragmentName: 'GroupFeedScreen_Post',
    from: {__typename: 'ClientGroupPost', id: postId},
  });
  const query = useQuery(GROUP_POST_DETAILS_QUERY, {variables: getPostVariables(postId, commentId)});
  const {data, networkStatus, error, refetch} = query;
  const isFirstLoad = networkStatus === NetworkStatus.loading || networkStatus === NetworkStatus.setVariables;
  const loaded = data?.clientGroupPost;

  const pages = usePages(query, {
    items: ({clientGroupPost}) => clientGroupPost?.comments,
    // If the count failed to load, assume that there are more comments after a full page.
    next: ({length}, {clientGroupPost}) =>
      length < (clientGroupPost?.commentsCount ?? (length < COMMENTS_DEFAULT_LIMIT ? 0 : Infinity)) && {offset: length},
    pageSize: COMMENTS_DEFAULT_LIMIT,
    first: limit => ({limit}),
    total: ({clientGroupPost}) => clientGroupPost?.commentsCount,
  });
  useRefreshOnReturn(pages.reload, {withNotifications: true});
  const {items} = pages;
  const onlyComment = loaded?.comment;
  const comments = useMemo(() => {
    if (commentId) return onlyComment ? [onlyComment] : [];
    // The cache may hold more pages from an earlier visit. The response resets the list to one page.
    return (isFirstLoad ? items.slice(0, COMMENTS_DEFAULT_LIMIT) : items).toReversed();
  }, [commentId, onlyComment, isFirstLoad, items]);

  /** False if the comments are missing from a partial response. */
  const isLoaded = Boolean(
    loaded && (!hasMissingFields(client, query.observable) || (commentId ? onlyComment : loaded.comments)),
  );

  useEffect(() => {
    if (loaded) updateCommentPreview(client.cache, postId);
  }, [client, postId, loaded]);

  const loadedFor = useRef(notificationPressedAt);
  useEffect(() => {
    if (loadedFor.current === notificationPressedAt) return;
    loadedFor.current = notificationPressedAt;
    void refetchActive(client, [GROUP_POST_DETAILS_QUERY, GROUP_COMMENT_REPLY]);
  }, [client, notificationPressedAt]);

  return {
    post: complete ? knownPost : undefined,
    comments,
    isLoaded,
    isFirstLoad,
    isRefreshing: networkStatus === NetworkStatus.refetch,
    hasOlder: isLoaded && !commentId && pages.hasMore,
    isLoadingOlder: pages.isLoadingMore,
    showOlder: pages.tryAgain,
    error,
    /** The post was deleted. The server returns an error or null. */
    isPostDeleted: isPostNotFound(error) || (!error && loaded === null),
    refresh: () => refetch().catch(() => undefined),
  };
}
