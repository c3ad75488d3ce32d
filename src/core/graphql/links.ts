import {type ApolloLink, CombinedGraphQLErrors, ServerError} from '@apollo/client';
import {SetContextLink} from '@apollo/client/link/context';
import {ErrorLink} from '@apollo/client/link/error';
import {RetryLink} from '@apollo/client/link/retry';

import {resetAppConfig} from '@/core/login/resetAppConfig';
import {getBaseUrlForRegion, type Region} from '@/core/region';
import {crashReports} from '@/platform/crashReports';
import {updateService} from '@/platform/updateService';

import {getDefaultAuthenticationHeaders} from './headers';
import {isAuthenticatedRef} from './tokenHolder';

declare module '@apollo/client' {
  interface DefaultContext {
    /** Sends this operation to that region in place of the stored one. */
    region?: Region;
    /** Sends this operation without the login token. */
    asUnauthenticated?: boolean;
  }
}

export const regionLink = () =>
  new SetContextLink(({region}) => ({uri: `${getBaseUrlForRegion(region)}/graphql`}));

/** Writes failures down and ends a login that the server no longer accepts. */
export const errorLink = () =>
  new ErrorLink(({error, operation}) => {
    const {operationName, variables} = operation;
    if (CombinedGraphQLErrors.is(error)) {
      for (const {message, locations, path} of error.errors) {
        console.warn(
          `[GraphQL error]: Message: ${message}, Location: ${JSON.stringify(locations)}, Path: ${String(path)}, Operation: ${operationName}`,
        );
      }
      crashReports.addBreadcrumb(breadcrumb('GraphQL Error', operation));
      return;
    }
    console.warn(`[Network error]: ${error.message}, Operation: ${operationName}`);
    crashReports.addBreadcrumb(breadcrumb('Network Error', {operationName, variables}));
    if (ServerError.is(error) && error.statusCode === 401 && isAuthenticatedRef.contents) {
      crashReports.captureMessage('Signed out by the server', {
        level: 'log',
        tags: {module: 'GraphQLLinks.networkError', statusCode: '401'},
      });
      void resetAppConfig().then(() => updateService.reload());
    }
  });

/** The variables' names alone: their values hold tokens, messages and health data. */
function breadcrumb(message: string, {operationName, variables}: Pick<ApolloLink.Operation, 'operationName' | 'variables'>) {
  return {
    message,
    type: 'http',
    category: 'graphql',
    data: {operation: operationName, variables: Object.keys(variables)},
  };
}

export const authLink = () =>
  new SetContextLink(async ({headers, asUnauthenticated}) => ({
    headers: {
      ...headers,
      // The server knows phones only; the browser version counts as one.
      platform: 'android',
      ...(await getDefaultAuthenticationHeaders({asUnauthenticated})),
    },
  }));

const RETRY_DELAYS = [1000, 5000];

export const retryLink = () =>
  new RetryLink({
    attempts: count => count <= RETRY_DELAYS.length,
    delay: (count, {operationName}) => {
      const delay = RETRY_DELAYS[count - 1] ?? 0;
      console.info(`Retry(${count}): ${operationName} in ${delay}ms`);
      return delay;
    },
  });

function operationNames(body: BodyInit | null | undefined) {
  if (!body) return 'no_operation_name_available';
  try {
    const batch = JSON.parse(String(body)) as {operationName: string}[];
    return batch.map(({operationName}) => operationName).join(',') || 'no_operation_name_available';
  } catch {
    return 'error_while_parsing_operation_names';
  }
}

/** Names the batch's operations in the address, where the server's logs can be read. */
export const fetchWithOperationNames: typeof fetch = (url, options) =>
  fetch(`${String(url)}?operationName=${operationNames(options?.body)}`, options);
