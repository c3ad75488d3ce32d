/*
 * Keeps the page sizes, query variables and cache updates for comments and replies in one place.
 * The feed stores its own short list per post, which is either copied from the cached post or
 * fetched again. Removing an entry here changes only the Apollo cache, so deleting it on the
 * server is up to the caller.
 */
import type {ApolloCache, ApolloClient, Reference} from '@apollo/client';

import {GroupFeedScreen_CommentPreviewFragmentDoc} from '@/api/operations/groups/GroupFeed.generated';
import {
  UseCommentReplies_PostCommentReplyDocument as GROUP_COMMENT_REPLY,
  GroupPostScreen_PostDetailsDocument as GROUP_POST_DETAILS_QUERY,
  type GroupPostScreen_CommentReplyFragment,
  type GroupPostScreen_PostCommentFragment,
  type GroupPostScreen_PostDetailsQueryVariables,
} from '@/api/operations/groups/GroupPostScreen.generated';

export {GROUP_COMMENT_REPLY, GROUP_POST_DETAILS_QUERY};

export const COMMENTS_DEFAULT_LIMIT = 6;
/**
 * Also limits the number of skeleton rows, and tells a full page from a partial one when the count
 * is unknown.
 */
export const REPLIES_DEFAULT_LIMIT = 4;
/** Must match the number in the feed's query. */
const PREVIEWED_COMMENT_COUNT = 2;

export type PostComment = GroupPostScreen_PostCommentFragment;
export type CommentReply = GroupPostScreen_CommentReplyFragment;

/** Variables for a post with its latest comments, or with a single one. */
export const getPostVariables = (
  clientGroupPostId: string,
  commentId?: string,
): GroupPostScreen_PostDetailsQueryVariables => ({
  clientGroupPostId,
  offset: 0,
  limit: COMMENTS_DEFAULT_LIMIT,
  fetchOneCommentOnly: commentId !== undefined,
  commentId,
});

/**
 * Describes the first page only. `useCommentReplies` sets the offset for later ones.
 */
export const getRepliesVariables = (id: string) => ({id, offset: 0, limit: REPLIES_DEFAULT_LIMIT});

/** Copies the latest comments to the post in the feed. */
export function updateCommentPreview(cache: ApolloCache, postId: string) {
  // `readQuery` returns null if any requested field isn't cached, and the feed then keeps its
  // list. The copy takes the first two entries, so it relies on the latest comments coming first.
  const known = cache.readQuery({query: GROUP_POST_DETAILS_QUERY, variables: getPostVariables(postId)});
  const comments = known?.clientGroupPost?.comments;
  if (!comments) return;
  cache.writeFragment({
    id: cache.identify({__typename: 'ClientGroupPost', id: postId}),
    fragment: GroupFeedScreen_CommentPreviewFragmentDoc,
    fragmentName: 'GroupFeedScreen_CommentPreview',
    data: {__typename: 'ClientGroupPost', comments: comments.slice(0, PREVIEWED_COMMENT_COUNT)},
  });
}

/** The feed has its own list of comments per post. Errors are ignored, so the cached comments stay. */
export const reloadCommentPreview = (client: ApolloClient, postId: string) =>
  client
    .query({
      query: GROUP_POST_DETAILS_QUERY,
      variables: {...getPostVariables(postId), limit: PREVIEWED_COMMENT_COUNT},
      fetchPolicy: 'network-only',
    })
    .catch(() => undefined);

// Null means unknown.
const decrement = (count: number | null) => (count === null ? null : Math.max(0, count - 1));

/**
 * Apollo runs the `comments` modifier for each stored variant of the field, whatever its
 * arguments. The count drops even if the comment isn't in a loaded list, so call this once per
 * deletion: 5 becomes 4, 0 stays 0 and null stays null.
 */
export function removeComment(cache: ApolloCache, postId: string, commentId: string) {
  const deletedRef = cache.identify({__typename: 'ClientGroupPostComment', id: commentId});
  cache.modify<{comments: readonly Reference[]; commentsCount: number | null}>({
    id: cache.identify({__typename: 'ClientGroupPost', id: postId}),
    fields: {
      // The cached list holds references, not comments, so entries are matched by cache ID.
      comments: comments => (comments as Reference[]).filter(({__ref}) => __ref !== deletedRef),
      commentsCount: decrement,
    },
  });
}

/**
 * Works like `removeComment`, one level down. The post's `commentsCount` isn't touched.
 */
export function removeReply(cache: ApolloCache, commentId: string, replyId: string) {
  const deletedRef = cache.identify({__typename: 'ClientGroupPostCommentReply', id: replyId});
  cache.modify<{replies: readonly Reference[]; repliesCount: number | null}>({
    id: cache.identify({__typename: 'ClientGroupPostComment', id: commentId}),
    fields: {
      replies: replies => (replies as Reference[]).filter(({__ref}) => __ref !== deletedRef),
      repliesCount: decrement,
    },
  });
}
