import {type ApolloClient, ApolloLink} from '@apollo/client';
import {BatchHttpLink} from '@apollo/client/link/batch-http';
import {AppState} from 'react-native';
import {catchError, EMPTY, filter, from, merge, mergeMap, of, take, tap, timer} from 'rxjs';

import {AppMaintenanceDocument} from '@/api/operations/session/AppStart.generated';
import {TimeoutError} from '@/core/withTimeout';

import {getQueryKey} from './getQueryKey';
import {isMutation} from './isMutation';
import {endedLoginLink, fetchWithOperationNames, isUnauthorized} from './links';
import {queryUncached} from './queryUncached';

/** A batch responds when its slowest query does. After this time, its queries are also sent one by one. */
const SLOW_BATCH_MS = 10_000;

/**
 * Sends operations that start at the same time in one request. Mutations, queries and queries that must fail fast have separate
 * batches. These are sent individually:
 * - everything in the background, where Android doesn't run the timer that completes a batch
 * - queries that have failed twice or timed out, because one bad query can fail its whole batch. While the server is down, they
 *   stay batched, to keep the number of requests low.
 */
export function batchLink() {
  const send = (options?: BatchHttpLink.Options) =>
    endedLoginLink().concat(new BatchHttpLink({fetch: fetchWithOperationNames, ...options}));
  const [mutations, quickQueries, individual] = [send(), send(), send({batchMax: 1})];
  /** The queries that the next request will contain. */
  let nextBatch = {size: 0};
  const queries = send({
    fetch: (...request) => {
      nextBatch = {size: 0};
      return fetchWithOperationNames(...request);
    },
  });
  const failureCounts = new Map<string, number>();

  let pendingCheck: Promise<boolean> | undefined;
  /** Shared by all waiting queries. Rejects on a timeout, because they would time out too. */
  const checkServer = (client: ApolloClient) =>
    (pendingCheck ??= queryUncached(client, AppMaintenanceDocument, {})
      .then(Boolean, (error: unknown) => {
        if (error instanceof TimeoutError) throw error;
        return false;
      })
      .finally(() => (pendingCheck = undefined)));

  return new ApolloLink((operation, forward) => {
    const {client, operationName, variables, getContext} = operation;
    if (AppState.currentState === 'background') return individual.request(operation, forward);
    if (isMutation(operation)) return mutations.request(operation, forward);
    if (getContext().canRetry === false) return quickQueries.request(operation, forward);

    const sendBatched = () => {
      const batch = nextBatch;
      batch.size++;
      const sendIndividually = timer(SLOW_BATCH_MS).pipe(
        filter(() => batch.size > 1),
        mergeMap(() => checkServer(client)),
        filter(Boolean),
        mergeMap(() => individual.request(operation, forward)),
        catchError(() => EMPTY), // the batch may still respond
      );
      return merge(queries.request(operation, forward), sendIndividually).pipe(take(1));
    };

    const queryKey = getQueryKey(operationName, variables);
    const failureCount = failureCounts.get(queryKey) ?? 0;
    return (failureCount < 2 ? of(false) : from(checkServer(client))).pipe(
      mergeMap(isIndividual => (isIndividual ? individual.request(operation, forward) : sendBatched())),
      tap({
        next: () => failureCounts.delete(queryKey),
        error: error =>
          !isUnauthorized(error) && failureCounts.set(queryKey, failureCount + (error instanceof TimeoutError ? 2 : 1)),
      }),
    );
  });
}
