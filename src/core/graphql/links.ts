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
import {syncServerClock} from './serverClock';

declare module '@apollo/client' {
  interface DefaultContext {
    /** The default is the stored region. */
    region?: Region;
    /** Omits the login token. */
    asUnauthenticated?: boolean;
    /** For a login that isn't complete yet. */
    token?: string;
    /**
     * Mutations: true if the mutation is idempotent, so it can be retried after a lost response. Queries: false to fail fast,
     * because the user is waiting.
     */
    canRetry?: boolean;
  }
}

export const regionLink = () => new SetContextLink(({region}) => ({uri: `${getBaseUrlForRegion(region)}/graphql`}));

export const authLink = () =>
  new SetContextLink(async ({headers, asUnauthenticated, token}) => ({
    headers: {
      ...headers,
      // The server only knows phones, so the browser version sends this too.
      platform: 'android',
      ...(await getDefaultAuthenticationHeaders({asUnauthenticated, token})),
    },
  }));

/** Some servers send `errors: null` and `path: null` instead of omitting them. */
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

export const isUnauthorized = (error: unknown) => ServerError.is(error) && error.statusCode === 401;

/** A 401 for an old token, or for a request without one, must not sign out the current user. */
const isFromCurrentLogin = (operation: ApolloLink.Operation) =>
  operation.getContext().headers?.authorization === `Token ${currentLogin.token}`;

/** Logs errors, and signs the user out if the server still responds with 401 after the retries. */
export const errorLink = () =>
  new ErrorLink(({error, operation}) => {
    const {operationName, variables} = operation;
    const hasResponse = CombinedGraphQLErrors.is(error);
    crashReports.addBreadcrumb({
      message: hasResponse ? 'GraphQL Error' : 'Network Error',
      type: 'http',
      category: 'graphql',
      // Only the names: the values contain tokens, messages and health data.
      data: {operation: operationName, variables: Object.keys(variables)},
    });
    if (hasResponse) {
      for (const {message, locations, path} of error.errors) {
        const position = `Location: ${JSON.stringify(locations)}, Path: ${String(path)}`;
        console.warn(`[GraphQL error]: Message: ${message}, ${position}, Operation: ${operationName}`);
      }
      return;
    }
    console.warn(`[Network error]: ${error.message}, Operation: ${operationName}`);
    if (isUnauthorized(error) && isFromCurrentLogin(operation)) {
      crashReports.captureMessage('Signed out by the server', {
        level: 'log',
        tags: {module: 'GraphQLLinks.networkError', statusCode: '401'},
      });
      keyValueStore.set(LOGIN_ENDED_KEY, 'true'); // explained on the login screen after the restart
      void resetAppConfig().then(updates.reloadApp);
    }
  });

const RETRY_DELAYS = [1000, 5000];

/** Queries are safe to retry. Mutations may have gone through, except after a 401. */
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
 * Blocks requests of an ended login, which would be sent with the next login's token. It runs last, because the login can end
 * while the other links are waiting. The UI doesn't show this error (see `hasLoginEnded`).
 */
export const endedLoginLink = () =>
  new ApolloLink((operation, forward) =>
    hasLoginEnded(operation.client) ? throwError(() => new Error('Login has ended')) : forward(operation),
  );

function readBatch(body: BodyInit | null | undefined) {
  try {
    return JSON.parse(String(body)) as {operationName: string; query: string}[];
  } catch {
    return [];
  }
}

/** Users don't look at a skeleton for longer, and a request that takes this long rarely succeeds. */
const QUERY_TIMEOUT_MS = 20_000;

/** Longer than for queries: after a timeout, it is unclear whether the change was saved. */
const MUTATION_TIMEOUT_MS = 60_000;

/** Stopped if the server rejects this app version. Nothing is sent then, and requests stay pending. */
export const traffic = {isStopped: false};

/** Adds the names of the batched operations to the URL, for the server's logs. */
export const fetchWithOperationNames: typeof fetch = async (url, options) => {
  if (traffic.isStopped) return new Promise<never>(() => undefined);
  const batch = readBatch(options?.body);
  const names = batch.map(({operationName}) => operationName).join(',') || 'no_operation_name_available';
  const response = await withTimeout(
    /^mutation\b/m.test(batch[0]?.query ?? '') ? MUTATION_TIMEOUT_MS : QUERY_TIMEOUT_MS,
    signal => fetch(`${String(url)}?operationName=${names}`, {...options, signal}),
    options?.signal,
  );
  syncServerClock(response);
  return response;
};
