import {type ApolloCache, type ApolloClient, CombinedGraphQLErrors} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';
import {useCallback} from 'react';

import {
  UseLessonViewed_LessonMarkAsViewedDocument,
  UseLessonViewed_SetViewedAtFragmentDoc,
} from '@/api/operations/lessons/LessonScreen.generated';
import {onRetryTriggered} from '@/core/retryTrigger';

async function send(client: ApolloClient, lessonId: string, show: (cache: ApolloCache) => void) {
  try {
    await client.mutate({
      mutation: UseLessonViewed_LessonMarkAsViewedDocument,
      variables: {input: {lessonId}},
      context: {canRetry: true},
      // Once more: a list that was asked for before may have come since.
      update: show,
    });
  } catch (error) {
    if (CombinedGraphQLErrors.is(error)) return;
    // Read without a network: it must not be new again tomorrow.
    const stopWaiting = onRetryTriggered(() => {
      stopWaiting();
      void send(client, lessonId, show);
    });
  }
}

/** Takes the "New" off a lesson: at once on every card, and on the server as soon as it can be reached. */
export function useMarkLessonAsViewed() {
  const client = useApolloClient();
  const markLessonAsViewed = useCallback(
    ({lessonId}: {lessonId: string}) => {
      const viewedAt = new Date().toISOString();
      const show = (cache: ApolloCache) =>
        void cache.writeFragment({
          id: cache.identify({__typename: 'ClientLesson', id: lessonId}),
          fragment: UseLessonViewed_SetViewedAtFragmentDoc,
          data: {__typename: 'ClientLesson', viewedAt},
        });
      show(client.cache);
      void send(client, lessonId, show);
    },
    [client],
  );
  return {markLessonAsViewed};
}
