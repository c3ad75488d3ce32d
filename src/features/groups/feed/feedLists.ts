import type {ApolloCache, Reference} from '@apollo/client';

import {
  GroupFeedScreen_CommentPreviewFragmentDoc,
  GroupFeedScreen_ListPostsDocument,
  type GroupFeedScreen_ListPostsQuery,
  type GroupFeedScreen_ListPostsQueryVariables,
  type GroupFeedScreen_PostFragment,
  GroupFeedScreen_PostFragmentDoc,
} from '@/api/operations/groups/GroupFeed.generated';
import {ClientGroupPostsFilter, ClientGroupPostsOrderBy} from '@/api/schemaTypes.generated';

export const GROUP_FEED_QUERY = GroupFeedScreen_ListPostsDocument;
export const FEED_POSTS_DEFAULT_LIMIT = 15;

type FeedGroup = NonNullable<GroupFeedScreen_ListPostsQuery['clientGroup']>;
export type FeedPost = NonNullable<FeedGroup['posts']>[number];

/** Variables for the first page of all posts, or of those that the user participates in. */
export const getFeedVariables = (
  clientGroupId: string,
  isParticipating = false,
): GroupFeedScreen_ListPostsQueryVariables => ({
  clientGroupId,
  offset: 0,
  limit: FEED_POSTS_DEFAULT_LIMIT,
  // Omit the arguments: passing null would create a separate list in the cache.
  ...(isParticipating && {
    orderBy: ClientGroupPostsOrderBy.LatestComment,
    filter: ClientGroupPostsFilter.Participating,
  }),
});

export function withPinnedFirst(posts: readonly FeedPost[], pinned: FeedPost | null | undefined) {
  return pinned ? [pinned, ...posts.filter(({id}) => id !== pinned.id)] : posts;
}

/** Returns the server time of the latest post or comment. */
export function getNewestTime(posts: readonly FeedPost[]) {
  const times = posts.flatMap(({data, comments}) => [
    data?.createdAt,
    ...(comments ?? []).map(comment => comment.data?.createdAt),
  ]);
  return times.reduce<string | undefined>(
    (newest, time) => (time && (!newest || new Date(time) > new Date(newest)) ? time : newest),
    undefined,
  );
}

const groupRecord = (clientGroupId: string) => `ClientGroup:${clientGroupId}`;
const postRecord = (postId: string) => `ClientGroupPost:${postId}`;

/** Adds a new post to the top of all cached lists of the group. */
export function addPostToFeeds(
  cache: ApolloCache,
  clientGroupId: string,
  {comments = [], ...post}: GroupFeedScreen_PostFragment & Partial<Pick<FeedPost, 'comments'>>,
) {
  const id = postRecord(post.id);
  cache.writeFragment({
    id,
    fragment: GroupFeedScreen_PostFragmentDoc,
    fragmentName: 'GroupFeedScreen_Post',
    data: post,
  });
  cache.writeFragment({
    id,
    fragment: GroupFeedScreen_CommentPreviewFragmentDoc,
    fragmentName: 'GroupFeedScreen_CommentPreview',
    data: {__typename: 'ClientGroupPost', comments},
  });
  cache.modify<{posts: readonly Reference[]}>({
    id: groupRecord(clientGroupId),
    fields: {posts: posts => [{__ref: id}, ...(posts as Reference[]).filter(({__ref}) => __ref !== id)]},
  });
}

/** Commenting makes the user a participant, and the post the latest of their conversations. */
export function moveToTopOfConversations(cache: ApolloCache, clientGroupId: string, postId: string) {
  const id = postRecord(postId);
  cache.modify<{posts: readonly Reference[]}>({
    id: groupRecord(clientGroupId),
    fields: {
      posts: (posts, {storeFieldName}) => {
        if (!storeFieldName.includes(ClientGroupPostsFilter.Participating)) return posts;
        return [{__ref: id}, ...(posts as Reference[]).filter(({__ref}) => __ref !== id)];
      },
    },
  });
}

/** Removes a deleted post without refetching the lists. */
export function removePostFromFeeds(cache: ApolloCache, clientGroupId: string, postId: string) {
  const id = postRecord(postId);
  cache.modify<{posts: readonly Reference[]; pinnedPost: Reference | null}>({
    id: groupRecord(clientGroupId),
    fields: {
      posts: posts => (posts as Reference[]).filter(({__ref}) => __ref !== id),
      pinnedPost: pinned => ((pinned as Reference | null)?.__ref === id ? null : pinned),
    },
  });
}
