import {ApolloClient, ApolloLink} from '@apollo/client';
import {BatchHttpLink} from '@apollo/client/link/batch-http';

import {createGraphQLCache} from './cache';
import {authLink, errorLink, fetchWithOperationNames, regionLink, retryLink} from './links';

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

/** A client with an empty cache: one for each login. */
export const createGraphQLClient = () =>
  new ApolloClient({
    // An answer comes back through the links from the last to the first.
    link: ApolloLink.from([regionLink(), errorLink(), authLink(), retryLink(), new BatchHttpLink({fetch: fetchWithOperationNames})]),
    cache: createGraphQLCache(),
    defaultOptions: {
      watchQuery: {fetchPolicy: 'cache-and-network', errorPolicy: 'all'},
      query: {fetchPolicy: 'network-only', errorPolicy: 'ignore'},
      mutate: {errorPolicy: 'none'},
    },
  });

/** Serves every request made while nobody is signed in. */
export const signedOutClient = createGraphQLClient();
