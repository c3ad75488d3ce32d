import type {ApolloClient} from '@apollo/client';

import {createQueue} from '@/platform/createQueue';

/** By login, then by lead. */
const queues = new WeakMap<ApolloClient, Map<string, ReturnType<typeof createQueue>>>();

/**
 * Runs changes to the same lead one at a time. The form and the offer also send fields that the coach hasn't changed. `change` must
 * load them itself, so that it sees the result of the previous change.
 */
export function enqueueLeadChange<Result>(client: ApolloClient, leadId: string, change: () => Promise<Result>) {
  const own = queues.get(client) ?? new Map<string, ReturnType<typeof createQueue>>();
  queues.set(client, own);
  const enqueue = own.get(leadId) ?? createQueue();
  own.set(leadId, enqueue);
  return enqueue(change);
}
