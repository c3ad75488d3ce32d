import {type ApolloClient, CombinedGraphQLErrors} from '@apollo/client';
import {z} from 'zod';

import {UseSetTaskCompletion_SetCompletionDocument} from '@/api/operations/planner/TaskCompletion.generated';
import {ownRecord} from '@/core/storage/ownRecord';

const openTask = ownRecord('GPS_TASK', z.string().nullable(), null, {keptFor: {days: 30}});

/**
 * The planner's task that a saved recording or workout fulfils. It is kept until it is ticked, should the app end or the network go
 * before.
 */
export const recordedTask = {
  keep: (id: string) => openTask().write(id),
  forget: (id: string) => {
    if (openTask().read() === id) openTask().remove();
  },
  complete: (client: ApolloClient, id: string) =>
    client.mutate({
      mutation: UseSetTaskCompletion_SetCompletionDocument,
      variables: {input: {id, isCompleted: true}},
      context: {isRepeatable: true},
    }),
  /** For a workout that was interrupted: the task's own way to be ticked is gone. */
  completeInSilence: (client: ApolloClient, id: string) => {
    recordedTask.keep(id);
    return recordedTask.completeLeftOver(client);
  },
  /** In silence: the client has long gone on. */
  completeLeftOver: async (client: ApolloClient) => {
    const id = openTask().read();
    if (!id) return;
    try {
      await recordedTask.complete(client, id);
      recordedTask.forget(id);
    } catch (error) {
      // What the server refuses, such as a task that is gone, it always will. Anything else has its next chance.
      if (CombinedGraphQLErrors.is(error)) recordedTask.forget(id);
    }
  },
};
