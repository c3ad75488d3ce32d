import type {ApolloCache, ApolloClient, Reference} from '@apollo/client';

import {GroupFeedScreen_CommentPreviewFragmentDoc} from '@/api/operations/groups/GroupFeed.generated';
import {
  GroupPostScreen_PostDetailsDocument as GROUP_POST_DETAILS_QUERY,
  type GroupPostScreen_CommentReplyFragment,
  type GroupPostScreen_PostCommentFragment,
  type GroupPostScreen_PostDetailsQueryVariables,
  UseCommentReplies_PostCommentReplyDocument as GROUP_COMMENT_REPLY,
} from '@/api/operations/groups/GroupPostScreen.generated';

export {GROUP_COMMENT_REPLY, GROUP_POST_DETAILS_QUERY};

export const COMMENTS_DEFAULT_LIMIT = 6;
export const REPLIES_DEFAULT_LIMIT = 4;
/** As many as the feed's own query asks for. */
const PREVIEWED_COMMENTS = 2;

export type PostComment = GroupPostScreen_PostCommentFragment;
export type CommentReply = GroupPostScreen_CommentReplyFragment;

/** The post with its latest comments, or with one of them alone. */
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

export const getRepliesVariables = (id: string) => ({id, offset: 0, limit: REPLIES_DEFAULT_LIMIT});

/** Shows the latest comments below the post in the group's feed, too. */
export function updateCommentPreview(cache: ApolloCache, postId: string) {
  const known = cache.readQuery({query: GROUP_POST_DETAILS_QUERY, variables: getPostVariables(postId)});
  const comments = known?.clientGroupPost?.comments;
  if (!comments) return;
  cache.writeFragment({
    id: cache.identify({__typename: 'ClientGroupPost', id: postId}),
    fragment: GroupFeedScreen_CommentPreviewFragmentDoc,
    fragmentName: 'GroupFeedScreen_CommentPreview',
    data: {__typename: 'ClientGroupPost', comments: comments.slice(0, PREVIEWED_COMMENTS)},
  });
}

/** Asks for the comments that the feed shows, which are a list of their own. Without a network, what is known stays. */
export const reloadCommentPreview = (client: ApolloClient, postId: string) =>
  client
    .query({
      query: GROUP_POST_DETAILS_QUERY,
      variables: {...getPostVariables(postId), limit: PREVIEWED_COMMENTS},
      fetchPolicy: 'network-only',
    })
    .catch(() => undefined);

// What isn't known stays so.
const takeOne = (count: number | null) => (count === null ? null : Math.max(0, count - 1));

/** Takes a deleted comment out of its post's lists. */
export function removeComment(cache: ApolloCache, postId: string, commentId: string) {
  const gone = cache.identify({__typename: 'ClientGroupPostComment', id: commentId});
  cache.modify<{comments: readonly Reference[]; commentsCount: number | null}>({
    id: cache.identify({__typename: 'ClientGroupPost', id: postId}),
    fields: {
      comments: comments => (comments as Reference[]).filter(({__ref}) => __ref !== gone),
      commentsCount: takeOne,
    },
  });
}

/** Takes a deleted reply out of its comment. */
export function removeReply(cache: ApolloCache, commentId: string, replyId: string) {
  const gone = cache.identify({__typename: 'ClientGroupPostCommentReply', id: replyId});
  cache.modify<{replies: readonly Reference[]; repliesCount: number | null}>({
    id: cache.identify({__typename: 'ClientGroupPostComment', id: commentId}),
    fields: {
      replies: replies => (replies as Reference[]).filter(({__ref}) => __ref !== gone),
      repliesCount: takeOne,
    },
  });
}
