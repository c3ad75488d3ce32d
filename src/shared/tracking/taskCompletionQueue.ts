import type {ApolloClient} from '@apollo/client';
import {z} from 'zod';

import {UseSetTaskCompletion_SetCompletionDocument} from '@/api/operations/planner/TaskCompletion.generated';
import {userRecord} from '@/core/storage/userRecord';
import {isNotFound} from '@/shared/errors';

/** Older versions stored a single id. */
const idsSchema = z.array(z.string()).or(z.string().transform(id => [id]));
const pendingTasks = userRecord('GPS_TASK', idsSchema, [], {expiresAfter: {days: 30}});

type PendingTasks = ReturnType<typeof pendingTasks>;

const removeFrom = ({change}: PendingTasks, id: string) => change(ids => ids.filter(other => other !== id));

/** Tasks whose request is still running. They aren't retried. */
const inFlight = new Set<string>();

/**
 * Planner tasks to complete once a recording or workout is saved. They are persisted until the server confirms, in case
 * the app closes or the network fails.
 */
export const taskCompletionQueue = {
  add: (id: string) => pendingTasks().change(ids => [...new Set([...ids, id])]),
  remove: (id: string) => removeFrom(pendingTasks(), id),
  /** Completes the task with `send`. If that fails, it's retried later. */
  completeWith: async <Answer>(id: string, send: () => Promise<Answer>) => {
    // Another user may have logged in by the time the response arrives.
    const queue = pendingTasks();
    taskCompletionQueue.add(id);
    inFlight.add(id);
    try {
      const response = await send();
      removeFrom(queue, id);
      return response;
    } catch (error) {
      if (isNotFound(error)) removeFrom(queue, id);
      throw error;
    } finally {
      inFlight.delete(id);
    }
  },
  complete: (client: ApolloClient, id: string) =>
    taskCompletionQueue.completeWith(id, () =>
      client.mutate({
        mutation: UseSetTaskCompletion_SetCompletionDocument,
        variables: {input: {id, isCompleted: true}},
        context: {canRetry: true},
      }),
    ),
  /** For interrupted workouts. Doesn't show errors, because the client has moved on. */
  completeSilently: (client: ApolloClient, id: string) =>
    taskCompletionQueue.complete(client, id).catch(() => undefined),
  retryPending: (client: ApolloClient) => {
    for (const id of pendingTasks().read())
      if (!inFlight.has(id)) void taskCompletionQueue.completeSilently(client, id);
  },
};
