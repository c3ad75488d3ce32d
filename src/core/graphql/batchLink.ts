import {type ApolloClient, ApolloLink} from '@apollo/client';
import {BatchHttpLink} from '@apollo/client/link/batch-http';
import {AppState} from 'react-native';
import {from, mergeMap, of, tap} from 'rxjs';

import {AppMaintenanceDocument} from '@/api/operations/session/AppStart.generated';
import {OutOfTimeError} from '@/core/withTimeLimit';

import {askServer} from './askServer';
import {getQuestion} from './getQuestion';
import {isMutation} from './isMutation';
import {endedLoginLink, fetchWithOperationNames, isRefusal} from './links';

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
    (looking ??= askServer(client, AppMaintenanceDocument, {})
      .then(Boolean, (error: unknown) => {
        if (error instanceof OutOfTimeError) throw error;
        return false;
      })
      .finally(() => (looking = undefined)));

  return new ApolloLink((operation, forward) => {
    const {client, operationName, variables, getContext} = operation;
    if (AppState.currentState === 'background') return alone.request(operation, forward);
    if (isMutation(operation)) return mutations.request(operation, forward);
    if (getContext().isRepeatable === false) return quickQueries.request(operation, forward);

    const question = getQuestion(operationName, variables);
    const failed = failures.get(question) ?? 0;
    return (failed < 2 ? of(false) : from(isServerThere(client))).pipe(
      mergeMap(isAlone => (isAlone ? alone : queries).request(operation, forward)),
      tap({
        next: () => failures.delete(question),
        error: error => !isRefusal(error) && failures.set(question, failed + (error instanceof OutOfTimeError ? 2 : 1)),
      }),
    );
  });
}
