import {ApolloClient, ApolloLink, CombinedGraphQLErrors} from '@apollo/client';

import {AppEnv} from '@/core/env';

import {batchLink} from './batchLink';
import {createGraphQLCache} from './cache';
import {cacheFallbackLink} from './cacheFallbackLink';
import {inTurnLink} from './inTurnLink';
import {authLink, errorLink, nullErrorsLink, regionLink, retryLink} from './links';
import {partialResponseLink} from './partialResponseLink';
import {staleResponseLink} from './staleResponseLink';

declare module '@apollo/client' {
  // The defaults below, for the types of every query's result.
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
 * A client with an empty cache: one for each login. Its requests carry the token of the login in force, or `token` while a
 * login has not come into force yet.
 */
export function createGraphQLClient(token?: string) {
  const client = new ApolloClient({
    // A request goes through the links from the first to the last, and its answer back from the last to the first. So whatever
    // makes a failure of an answer, or an answer of a failure, stands above those that must see what really came.
    link: ApolloLink.from([
      cacheFallbackLink(),
      staleResponseLink(),
      partialResponseLink(),
      inTurnLink(),
      regionLink(),
      errorLink(),
      retryLink(),
      authLink(),
      nullErrorsLink(),
      batchLink(),
    ]),
    cache: createGraphQLCache(),
    defaultContext: {token},
    // `staleResponseLink` does it, which knows until when.
    queryDeduplication: false,
    devtools: {enabled: AppEnv.isDevelopment},
    defaultOptions: {
      watchQuery: {fetchPolicy: 'cache-and-network', errorPolicy: 'all', context: {fillFromCache: true}},
      query: {fetchPolicy: 'network-only', errorPolicy: 'ignore'},
      mutate: {errorPolicy: 'none'},
    },
  });
  client.query = rejectWithoutAnswer(client.query);
  return client;
}

/** One-off queries drop the errors inside an answer. The library's "ignore" would hide that no answer came at all. */
function rejectWithoutAnswer(query: ApolloClient['query']) {
  const queryOrReject = async (options: ApolloClient.QueryOptions) => {
    if (options.errorPolicy) return query(options);
    const {data, error} = await query({...options, errorPolicy: 'all'});
    if (error && !CombinedGraphQLErrors.is(error)) throw error;
    return {data};
  };
  return queryOrReject as ApolloClient['query'];
}

/** Serves every request made while nobody is signed in. */
export const signedOutClient = createGraphQLClient();
