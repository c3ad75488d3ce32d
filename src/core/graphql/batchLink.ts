import {ApolloLink} from '@apollo/client';
import {BatchHttpLink} from '@apollo/client/link/batch-http';
import {AppState} from 'react-native';
import {tap} from 'rxjs';

import {AppMaintenanceDocument} from '@/api/operations/session/AppStart.generated';
import {OutOfTimeError} from '@/core/withTimeLimit';

import {askServer} from './askServer';
import {getQuestion} from './getQuestion';
import {isMutation} from './isMutation';
import {fetchWithOperationNames, isRefusal} from './links';

/**
 * Which operations share a request: the queries of one moment, and its mutations. These travel alone:
 * - In the background everything. Android runs no timer there, and the moment would never end.
 * - A sick question, which takes along all that travel with it: it has gone without an answer twice, or has run out of time,
 *   though the server answers others. While it answers nobody, it gets no flood of single requests.
 */
export function batchLink() {
  const send = (batchMax?: number) => new BatchHttpLink({fetch: fetchWithOperationNames, batchMax});
  const [queries, mutations, alone] = [send(), send(), send(1)];

  /** What got no answer when it was last asked for, and whether that is its own fault. */
  const unanswered = new Map<string, boolean>();

  return new ApolloLink((operation, forward) => {
    if (AppState.currentState === 'background') return alone.request(operation, forward);
    if (isMutation(operation)) return mutations.request(operation, forward);

    const question = getQuestion(operation.operationName, operation.variables);
    const isSick = unanswered.get(question);
    const noteFailure = (error: unknown) => {
      if (isSick || isRefusal(error) || operation.getContext().isRepeatable === false) return;
      unanswered.set(question, false);
      if (isSick === undefined && !(error instanceof OutOfTimeError)) return;
      // One small question for all that have failed together.
      askServer(operation.client, AppMaintenanceDocument, {}).then(
        () => unanswered.set(question, true),
        () => undefined,
      );
    };
    return (isSick ? alone : queries)
      .request(operation, forward)
      .pipe(tap({next: () => unanswered.delete(question), error: noteFailure}));
  });
}
