import {ApolloClient, ApolloLink, CombinedGraphQLErrors} from '@apollo/client';

import {AppEnv} from '@/core/env';

import {batchLink} from './batchLink';
import {createGraphQLCache} from './cache';
import {cacheFallbackLink} from './cacheFallbackLink';
import {authLink, errorLink, nullErrorsLink, regionLink, retryLink} from './links';
import {partialResponseLink} from './partialResponseLink';
import {queueLink} from './queueLink';
import {staleResponseLink} from './staleResponseLink';

declare module '@apollo/client' {
  // Makes the result types match `defaultOptions` below.
  namespace ApolloClient.DeclareDefaultOptions {
    interface WatchQuery {
      errorPolicy: 'all';
    }
    interface Query {
      errorPolicy: 'ignore';
    }
    interface Mutate {
      errorPolicy: 'none';
    }
  }
}

/**
 * Creates a client with an empty cache. Every login needs its own, so that users never see each other's data. `token` is for a
 * login that is still in progress. By default, requests use the current login's token.
 */
export function createGraphQLClient(token?: string) {
  const client = new ApolloClient({
    // Requests pass the links from first to last, responses from last to first. Links that turn errors into data, or data into
    // errors, come first, so that the links after them see what the server really sent.
    link: ApolloLink.from([
      cacheFallbackLink(),
      staleResponseLink(),
      partialResponseLink(),
      queueLink(),
      regionLink(),
      errorLink(),
      retryLink(),
      authLink(),
      nullErrorsLink(),
      batchLink(),
    ]),
    cache: createGraphQLCache(),
    defaultContext: {token},
    // `staleResponseLink` does this instead, because a response can't be shared after a mutation.
    queryDeduplication: false,
    devtools: {enabled: AppEnv.isDevelopment},
    defaultOptions: {
      watchQuery: {fetchPolicy: 'cache-and-network', errorPolicy: 'all', context: {fillFromCache: true}},
      query: {fetchPolicy: 'network-only', errorPolicy: 'ignore'},
      mutate: {errorPolicy: 'none'},
    },
  });
  client.query = rejectOnNetworkError(client.query);
  return client;
}

/** Apollo's error policy "ignore" also hides network errors. Queries should only ignore errors inside a response. */
function rejectOnNetworkError(query: ApolloClient['query']) {
  const queryOrReject = async (options: ApolloClient.QueryOptions) => {
    if (options.errorPolicy) return query(options);
    const {data, error} = await query({...options, errorPolicy: 'all'});
    if (error && !CombinedGraphQLErrors.is(error)) throw error;
    return {data};
  };
  return queryOrReject as ApolloClient['query'];
}

export const signedOutClient = createGraphQLClient();
