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

export function useGroupViewed(clientGroupId: string) {
  const client = useApolloClient();
  return useMemo(() => {
    const id = client.cache.identify({__typename: 'ClientGroup', id: clientGroupId});
    return {
      /** `newestVisibleAt` is the time of the newest visible post or comment. */
      markGroupAsViewed: (newestVisibleAt?: string) => {
        // Use server time, or posts created after this would count as seen. It only has a precision of seconds, so take
        // at least the time of the newest visible entry. The feed contains no replies, but `lastActivityAt` includes
        // them.
        const group = client.cache.readFragment({id, fragment: GroupListScreen_GroupFragmentDoc});
        const viewedAt = max([getServerTime(), newestVisibleAt ?? 0, group?.lastActivityAt ?? 0]).toISOString();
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
