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
const SLOW_BATCH_MS = 5000;

/**
 * Which operations share a request: the mutations of one moment, its queries, and those that want a quick answer. These travel
 * alone:
 * - In the background everything. Android runs no timer there, and the moment would never end.
 * - What has failed twice, or ran out of time: all that travel with it may have failed for it. But only if the server answers at
 *   all: while it is down, it gets no flood of single requests.
 */
export function batchLink() {
  const send = (batchMax?: number) =>
    endedLoginLink().concat(new BatchHttpLink({fetch: fetchWithOperationNames, batchMax}));
  const [mutations, queries, quickQueries, alone] = [send(), send(), send(), send(1)];
  const failures = new Map<string, number>();

  let looking: Promise<boolean> | undefined;
  /** One small question for all that are sent together. Where it gets no answer in time, neither would they. */
  const isServerThere = (client: ApolloClient) =>
    (looking ??= queryUncached(client, AppMaintenanceDocument, {})
      .then(Boolean, (error: unknown) => {
        if (error instanceof TimeoutError) throw error;
        return false;
      })
      .finally(() => (looking = undefined)));

  return new ApolloLink((operation, forward) => {
    const {client, operationName, variables, getContext} = operation;
    if (AppState.currentState === 'background') return alone.request(operation, forward);
    if (isMutation(operation)) return mutations.request(operation, forward);
    if (getContext().canRetry === false) return quickQueries.request(operation, forward);

    const sendBatched = () => {
      const retryAlone = timer(SLOW_BATCH_MS).pipe(
        mergeMap(() => isServerThere(client)),
        filter(Boolean),
        mergeMap(() => alone.request(operation, forward)),
        catchError(() => EMPTY), // the batch may still respond
      );
      return merge(queries.request(operation, forward), retryAlone).pipe(take(1));
    };

    const question = getQueryKey(operationName, variables);
    const failed = failures.get(question) ?? 0;
    return (failed < 2 ? of(false) : from(isServerThere(client))).pipe(
      mergeMap(isAlone => (isAlone ? alone.request(operation, forward) : sendBatched())),
      tap({
        next: () => failures.delete(question),
        error: error =>
          !isUnauthorized(error) && failures.set(question, failed + (error instanceof TimeoutError ? 2 : 1)),
      }),
    );
  });
}
