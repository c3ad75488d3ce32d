import type {ApolloClient} from '@apollo/client';
import {z} from 'zod';

import {UseSetTaskCompletion_SetCompletionDocument} from '@/api/operations/planner/TaskCompletion.generated';
import {userRecord} from '@/core/storage/userRecord';
import {isNotFound} from '@/shared/errors';

/** Older versions kept one at most. */
const idsSchema = z.array(z.string()).or(z.string().transform(id => [id]));
const openTasks = userRecord('GPS_TASK', idsSchema, [], {expiresAfter: {days: 30}});

type OpenTasks = ReturnType<typeof openTasks>;

const forgetIn = ({change}: OpenTasks, id: string) => change(ids => ids.filter(other => other !== id));

/** Those that are being ticked at this moment: a second chance doesn't tick them too. */
const pending = new Set<string>();

/**
 * The planner's tasks that saved recordings and workouts fulfil. Each is kept until it is ticked, should the app end or the network
 * go before.
 */
export const recordedTask = {
  keep: (id: string) => openTasks().change(ids => [...new Set([...ids, id])]),
  forget: (id: string) => forgetIn(openTasks(), id),
  /** Ticks it by `send`. Where that fails, every second chance tries again. */
  tick: async <Answer>(id: string, send: () => Promise<Answer>) => {
    // By the time of the answer somebody else may have signed in.
    const own = openTasks();
    recordedTask.keep(id);
    pending.add(id);
    try {
      const answer = await send();
      forgetIn(own, id);
      return answer;
    } catch (error) {
      if (isNotFound(error)) forgetIn(own, id);
      throw error;
    } finally {
      pending.delete(id);
    }
  },
  complete: (client: ApolloClient, id: string) =>
    recordedTask.tick(id, () =>
      client.mutate({
        mutation: UseSetTaskCompletion_SetCompletionDocument,
        variables: {input: {id, isCompleted: true}},
        context: {canRetry: true},
      }),
    ),
  /** For a workout that was interrupted: the task's own way to be ticked is gone. In silence: the client has long gone on. */
  completeInSilence: (client: ApolloClient, id: string) => recordedTask.complete(client, id).catch(() => undefined),
  completeLeftOver: (client: ApolloClient) => {
    for (const id of openTasks().read()) if (!pending.has(id)) void recordedTask.completeInSilence(client, id);
  },
};
