import {type ApolloCache, type ApolloClient, CombinedGraphQLErrors} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';
import {useCallback} from 'react';

import {
  UseLessonViewed_LessonMarkAsViewedDocument,
  UseLessonViewed_SetViewedAtFragmentDoc,
} from '@/api/operations/lessons/LessonScreen.generated';
import {onRetryTriggered} from '@/core/retryTrigger';

async function send(client: ApolloClient, lessonId: string, updateCache: (cache: ApolloCache) => void) {
  try {
    await client.mutate({
      mutation: UseLessonViewed_LessonMarkAsViewedDocument,
      variables: {input: {lessonId}},
      context: {canRetry: true},
      // Update the cache again: a list that was requested earlier may have overwritten it.
      update: updateCache,
    });
  } catch (error) {
    if (CombinedGraphQLErrors.is(error)) return;
    // Offline: retry later, so that the lesson isn't new again tomorrow.
    const unsubscribe = onRetryTriggered(() => {
      unsubscribe();
      void send(client, lessonId, updateCache);
    });
  }
}

/** Updates the cache immediately and the server as soon as it's reachable. */
export function useMarkLessonAsViewed() {
  const client = useApolloClient();
  const markLessonAsViewed = useCallback(
    ({lessonId}: {lessonId: string}) => {
      const viewedAt = new Date().toISOString();
      const updateCache = (cache: ApolloCache) =>
        void cache.writeFragment({
          id: cache.identify({__typename: 'ClientLesson', id: lessonId}),
          fragment: UseLessonViewed_SetViewedAtFragmentDoc,
          data: {__typename: 'ClientLesson', viewedAt},
        });
      updateCache(client.cache);
      void send(client, lessonId, updateCache);
    },
    [client],
  );
  return {markLessonAsViewed};
}
