import {type ApolloLink, CombinedGraphQLErrors, ServerError} from '@apollo/client';
import {SetContextLink} from '@apollo/client/link/context';
import {ErrorLink} from '@apollo/client/link/error';
import {RetryLink} from '@apollo/client/link/retry';

import {resetAppConfig} from '@/core/login/resetAppConfig';
import {getBaseUrlForRegion, type Region} from '@/core/region';
import {LOGIN_ENDED_KEY} from '@/core/storageKeys';
import {updates} from '@/core/updates';
import {OutOfTimeError, withTimeLimit} from '@/core/withTimeLimit';
import {crashReports} from '@/platform/crashReports';
import {keyValueStore} from '@/platform/keyValueStore';

import {isLoginOver} from './endedLogins';
import {isMutation} from './isMutation';
import {noteServerTime} from './serverClock';
import {isAuthenticatedRef, tokenWrapper} from './tokenHolder';

declare module '@apollo/client' {
  interface DefaultContext {
    /** Sends this operation to that region in place of the stored one. */
    region?: Region;
    /** Sends this operation without the login token. */
    asUnauthenticated?: boolean;
    /** Sends this operation for a login that is not in force yet. */
    token?: string;
    /**
     * For a mutation: it changes nothing when it arrives a second time, because it sets something, and neither adds nor sends.
     * Only then may it repeat by itself when its answer is lost. For a query: false where somebody waits for a quick answer,
     * even if it is a failure.
     */
    isRepeatable?: boolean;
  }
}

export const regionLink = () => new SetContextLink(({region}) => ({uri: `${getBaseUrlForRegion(region)}/graphql`}));

/** A refusal of an earlier login's token, or of a request without one, says nothing about who is signed in now. */
const isFromLoginInForce = (operation: ApolloLink.Operation) =>
  isAuthenticatedRef.contents && operation.getContext().headers?.authorization === `Token ${tokenWrapper.token}`;

/** Writes failures down and ends a login that the server no longer accepts. */
export const errorLink = () =>
  new ErrorLink(({error, operation}) => {
    const {operationName, variables} = operation;
    const hasAnswer = CombinedGraphQLErrors.is(error);
    crashReports.addBreadcrumb({
      message: hasAnswer ? 'GraphQL Error' : 'Network Error',
      type: 'http',
      category: 'graphql',
      // The variables' names alone: their values hold tokens, messages and health data.
      data: {operation: operationName, variables: Object.keys(variables)},
    });
    if (hasAnswer) {
      for (const {message, locations, path} of error.errors) {
        const place = `Location: ${JSON.stringify(locations)}, Path: ${String(path)}`;
        console.warn(`[GraphQL error]: Message: ${message}, ${place}, Operation: ${operationName}`);
      }
      return;
    }
    console.warn(`[Network error]: ${error.message}, Operation: ${operationName}`);
    if (ServerError.is(error) && error.statusCode === 401 && isFromLoginInForce(operation)) {
      crashReports.captureMessage('Signed out by the server', {
        level: 'log',
        tags: {module: 'GraphQLLinks.networkError', statusCode: '401'},
      });
      keyValueStore.set(LOGIN_ENDED_KEY, 'true'); // for the login screen, which comes after the restart
      void resetAppConfig().then(updates.reloadApp);
    }
  });

const RETRY_DELAYS = [1000, 5000];

/** A lost answer doesn't say whether the request arrived. Asking twice does no harm; writing twice stores two meals. */
const isRepeatable = (operation: ApolloLink.Operation) => operation.getContext().isRepeatable ?? !isMutation(operation);

export const retryLink = () =>
  new RetryLink({
    attempts: (count, operation, error) =>
      count <= RETRY_DELAYS.length &&
      isRepeatable(operation) &&
      !isLoginOver(operation.client) &&
      // Who has waited that long wants to know.
      !(error instanceof OutOfTimeError),
    delay: (count, {operationName}) => {
      const delay = RETRY_DELAYS[count - 1] ?? 0;
      console.info(`Retry(${count}): ${operationName} in ${delay}ms`);
      return delay;
    },
  });

function readBatch(body: BodyInit | null | undefined) {
  try {
    return JSON.parse(String(body)) as {operationName: string; query: string}[];
  } catch {
    return [];
  }
}

/** As long as somebody looks at a skeleton. On a line that hangs there is no answer after it either. */
const QUERY_LIMIT_MS = 20_000;

/** What is written may take the server longer, and giving up early leaves people in doubt. Yet no button waits for ever. */
const MUTATION_LIMIT_MS = 60_000;

const writes = ({query}: {query: string}) => /^mutation\b/m.test(query);

/** Stopped when the server refuses this version of the app: nothing is sent any more, and whoever asks waits. */
export const traffic = {isStopped: false};

/** Names the batch's operations in the address, where the server's logs can be read. */
export const fetchWithOperationNames: typeof fetch = async (url, options) => {
  if (traffic.isStopped) return new Promise<never>(() => undefined);
  const batch = readBatch(options?.body);
  const names = batch.map(({operationName}) => operationName).join(',') || 'no_operation_name_available';
  const answer = await withTimeLimit(
    batch.some(writes) ? MUTATION_LIMIT_MS : QUERY_LIMIT_MS,
    signal => fetch(`${String(url)}?operationName=${names}`, {...options, signal}),
    options?.signal,
  );
  noteServerTime(answer);
  return answer;
};
