import {ApolloLink, CombinedGraphQLErrors, type ErrorLike, ServerError} from '@apollo/client';
import {SetContextLink} from '@apollo/client/link/context';
import {ErrorLink} from '@apollo/client/link/error';
import {RetryLink} from '@apollo/client/link/retry';
import type {FormattedExecutionResult} from 'graphql';
import {map, throwError} from 'rxjs';

import {resetAppConfig} from '@/core/login/resetAppConfig';
import {getBaseUrlForRegion, type Region} from '@/core/region';
import {LOGIN_ENDED_KEY} from '@/core/storageKeys';
import {updates} from '@/core/updates';
import {TimeoutError, withTimeout} from '@/core/withTimeout';
import {crashReports} from '@/platform/crashReports';
import {keyValueStore} from '@/platform/keyValueStore';
import {network} from '@/platform/network';

import {currentLogin, hasLoginEnded} from './currentLogin';
import {getDefaultAuthenticationHeaders} from './headers';
import {isMutation} from './isMutation';
import {noteServerTime} from './serverClock';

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
    canRetry?: boolean;
  }
}

export const regionLink = () => new SetContextLink(({region}) => ({uri: `${getBaseUrlForRegion(region)}/graphql`}));

export const authLink = () =>
  new SetContextLink(async ({headers, asUnauthenticated, token}) => ({
    headers: {
      ...headers,
      // The server knows phones only; the browser version counts as one.
      platform: 'android',
      ...(await getDefaultAuthenticationHeaders({asUnauthenticated, token})),
    },
  }));

/** Some servers send `errors: null` and `path: null` instead of leaving them out. */
export const nullErrorsLink = () =>
  new ApolloLink((operation, forward) =>
    forward(operation).pipe(
      map(result => {
        const {errors, ...rest} = result as FormattedExecutionResult;
        if (!errors?.length) return rest;
        return {...rest, errors: errors.map(({path, ...error}) => (path ? {...error, path} : error))};
      }),
    ),
  );

/** The token was refused. */
export const isUnauthorized = (error: unknown) => ServerError.is(error) && error.statusCode === 401;

/** A refusal of an earlier login's token, or of a request without one, says nothing about who is signed in now. */
const isFromLoginInForce = (operation: ApolloLink.Operation) =>
  operation.getContext().headers?.authorization === `Token ${currentLogin.token}`;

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
    if (isUnauthorized(error) && isFromLoginInForce(operation)) {
      crashReports.captureMessage('Signed out by the server', {
        level: 'log',
        tags: {module: 'GraphQLLinks.networkError', statusCode: '401'},
      });
      keyValueStore.set(LOGIN_ENDED_KEY, 'true'); // for the login screen, which comes after the restart
      void resetAppConfig().then(updates.reloadApp);
    }
  });

const RETRY_DELAYS = [1000, 5000];

/**
 * A lost answer doesn't say whether the request arrived. Asking twice does no harm; writing twice stores two meals. A refused
 * token says that nothing was stored.
 */
const canRetry = (operation: ApolloLink.Operation, error: ErrorLike) =>
  isUnauthorized(error) || (operation.getContext().canRetry ?? !isMutation(operation));

export const retryLink = () =>
  new RetryLink({
    attempts: (count, operation, error) =>
      count <= RETRY_DELAYS.length &&
      canRetry(operation, error) &&
      !hasLoginEnded(operation.client) &&
      // The user has waited long enough.
      !(error instanceof TimeoutError) &&
      // Failed queries are refetched when the network returns.
      (isMutation(operation) || !network.isOffline()),
    delay: (count, {operationName}) => {
      const delay = RETRY_DELAYS[count - 1] ?? 0;
      console.info(`Retry(${count}): ${operationName} in ${delay}ms`);
      return delay;
    },
  });

/**
 * Sends nothing for a login that is over: the request would carry the next one's token. Stands behind whatever takes its time, so
 * that nothing slips through. The failure is none of the network's, and nobody's to tell: see `hasLoginEnded`.
 */
export const endedLoginLink = () =>
  new ApolloLink((operation, forward) =>
    hasLoginEnded(operation.client)
      ? throwError(() => new Error('The login that this was for is over'))
      : forward(operation),
  );

function readBatch(body: BodyInit | null | undefined) {
  try {
    return JSON.parse(String(body)) as {operationName: string; query: string}[];
  } catch {
    return [];
  }
}

/** As long as somebody looks at a skeleton. On a line that hangs there is no answer after it either. */
const QUERY_TIMEOUT_MS = 20_000;

/** What is written may take the server longer, and giving up early leaves people in doubt. Yet no button waits for ever. */
const MUTATION_TIMEOUT_MS = 60_000;

/** Stopped when the server refuses this version of the app: nothing is sent any more, and whoever asks waits. */
export const traffic = {isStopped: false};

/** Names the batch's operations in the address, where the server's logs can be read. */
export const fetchWithOperationNames: typeof fetch = async (url, options) => {
  if (traffic.isStopped) return new Promise<never>(() => undefined);
  const batch = readBatch(options?.body);
  const names = batch.map(({operationName}) => operationName).join(',') || 'no_operation_name_available';
  const answer = await withTimeout(
    /^mutation\b/m.test(batch[0]?.query ?? '') ? MUTATION_TIMEOUT_MS : QUERY_TIMEOUT_MS,
    signal => fetch(`${String(url)}?operationName=${names}`, {...options, signal}),
    options?.signal,
  );
  noteServerTime(answer);
  return answer;
};
