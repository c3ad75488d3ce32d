import {useApolloClient} from '@apollo/client/react';
import {max} from 'date-fns';
import {useMemo} from 'react';

import {
  UseGroupViewed_GroupMarkAsViewedDocument,
  UseGroupViewed_ResetNewActivitiesCountFragmentDoc,
  UseGroupViewed_ResetNewPostsCountFragmentDoc,
} from '@/api/operations/groups/GroupFeed.generated';
import {GroupListScreen_GroupFragmentDoc} from '@/api/operations/groups/GroupList.generated';
import {getServerTime} from '@/core/graphql/serverClock';

/** Tells the server that the user has seen the group, and takes the marks of what is new away. */
export function useGroupViewed(clientGroupId: string) {
  const client = useApolloClient();
  return useMemo(() => {
    const id = client.cache.identify({__typename: 'ClientGroup', id: clientGroupId});
    return {
      /** `shownUpTo`: when the newest of what is shown was written. */
      markGroupAsViewed: (shownUpTo?: string) => {
        // By the server's clock, or posts to come would count as seen. It is known to the second, and what is shown is never new.
        // The feed shows no replies: the list of groups knows of them.
        const group = client.cache.readFragment({id, fragment: GroupListScreen_GroupFragmentDoc});
        const viewedAt = max([getServerTime(), shownUpTo ?? 0, group?.lastActivityAt ?? 0]).toISOString();
        client
          .mutate({
            mutation: UseGroupViewed_GroupMarkAsViewedDocument,
            variables: {input: {clientGroupId, viewedAt}},
            context: {canRetry: true, queueKey: `viewed ${clientGroupId}`},
          })
          .catch((error: unknown) => console.warn(error));
      },
      resetNewPostsCount: () => {
        client.cache.writeFragment({
          id,
          fragment: UseGroupViewed_ResetNewPostsCountFragmentDoc,
          data: {__typename: 'ClientGroup', newPostsCount: 0},
        });
      },
      resetPostsWithNewActivitiesCount: () => {
        client.cache.writeFragment({
          id,
          fragment: UseGroupViewed_ResetNewActivitiesCountFragmentDoc,
          data: {__typename: 'ClientGroup', postsWithNewActivitiesCount: 0},
        });
      },
    };
  }, [client, clientGroupId]);
}
