import {type ApolloClient, CombinedGraphQLErrors} from '@apollo/client';

import {GroupPostScreen_Delete_PostDocument} from '@/api/operations/groups/GroupPostActions.generated';
import {queryUncached} from '@/core/graphql/queryUncached';
import {findCreated, isEqual} from '@/shared/form';

import {getPostVariables, GROUP_POST_DETAILS_QUERY} from '../comments/commentLists';
import {getFeedVariables, GROUP_FEED_QUERY, removePostFromFeeds} from '../feed/feedLists';
import {isOwnEntry} from '../writing/ownEntry';
import {discardedPosts} from './discardedPosts';

/** Keeps the post if it has comments, as they would be deleted too. Returns whether it was deleted. */
export async function deleteUncommented(client: ApolloClient, clientGroupId: string, id: string) {
  const {clientGroupPost} = await queryUncached(client, GROUP_POST_DETAILS_QUERY, getPostVariables(id));
  if (clientGroupPost?.commentsCount !== 0) return false;
  await client.mutate({
    mutation: GroupPostScreen_Delete_PostDocument,
    variables: {id},
    // The feed may have loaded it meanwhile.
    update: cache => removePostFromFeeds(cache, clientGroupId, id),
  });
  return true;
}

/** Returns false if the server can't be reached. */
export async function deleteDiscardedPosts(client: ApolloClient) {
  const record = discardedPosts();
  for (const post of record.read()) {
    const {clientGroupId} = post;
    try {
      const found = await findCreated(client, post, {
        query: GROUP_FEED_QUERY,
        variables: getFeedVariables(clientGroupId),
        items: ({clientGroup}) => clientGroup?.posts ?? [],
        isSame: ({data}, {body, fileId}) => isOwnEntry(data, body, fileId),
      });
      // After another call has deleted the post, `found` can be an equal one that was written later.
      const isPending = record.read().some(one => isEqual(one, post));
      if (found && isPending) await deleteUncommented(client, clientGroupId, found.id);
    } catch (error) {
      console.warn(error);
      if (!CombinedGraphQLErrors.is(error)) return false;
    }
    record.change(posts => posts.filter(one => !isEqual(one, post)));
  }
  return true;
}
