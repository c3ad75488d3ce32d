import {useApolloClient} from '@apollo/client/react';
import {useEffect} from 'react';
import {z} from 'zod';

import {onRetryTriggered} from '@/core/retryTrigger';
import {userRecord} from '@/core/storage/userRecord';

const discardedPostSchema = z.object({
  clientGroupId: z.string(),
  /** The attempts to publish it. `fileId` is the server id of the attachment. */
  sent: z.array(z.object({body: z.string(), fileId: z.string().nullable()})),
  /** Ids of the posts that existed before the first attempt. */
  known: z.array(z.string()),
});

/** Discarded after a lost response, so the server may have published them. Removed once that is checked. */
export const discardedPosts = userRecord('DISCARDED_POSTS', z.array(discardedPostSchema), [], {
  expiresAfter: {days: 30},
});

/** Deletes discarded posts after a restart, and when the network returns. */
export function useDeleteDiscardedPosts() {
  const client = useApolloClient();
  useEffect(() => {
    const retry = async () => {
      if (discardedPosts().read().length === 0) return;
      const {deleteDiscardedPosts} = await import('./deleteDiscardedPosts');
      await deleteDiscardedPosts(client);
    };
    void retry();
    return onRetryTriggered(() => void retry());
  }, [client]);
}
