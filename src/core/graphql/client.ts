import {ApolloClient, ApolloLink, CombinedGraphQLErrors} from '@apollo/client';
import {BatchHttpLink} from '@apollo/client/link/batch-http';

import {AppEnv} from '@/core/env';

import {authLink} from './authLink';
import {createGraphQLCache} from './cache';
import {endedLoginLink} from './endedLoginLink';
import {fetchedAheadLink} from './fetchedAheadLink';
import {halfAnswerLink} from './halfAnswerLink';
import {inTurnLink} from './inTurnLink';
import {isOnlyKnown, isWithoutAnswer, keepKnownLink} from './keepKnownLink';
import {errorLink, fetchWithOperationNames, regionLink, retryLink} from './links';
import {outdatedAnswerLink} from './outdatedAnswerLink';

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
      fetchedAheadLink(),
      keepKnownLink(),
      outdatedAnswerLink(),
      halfAnswerLink(),
      inTurnLink(),
      regionLink(),
      errorLink(),
      authLink(),
      retryLink(),
      endedLoginLink(),
      new BatchHttpLink({fetch: fetchWithOperationNames}),
    ]),
    cache: createGraphQLCache(),
    defaultContext: {token},
    devtools: {enabled: AppEnv.isDevelopment},
    defaultOptions: {
      watchQuery: {fetchPolicy: 'cache-and-network', errorPolicy: 'all', context: {isWatched: true}},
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
    if (error && (!CombinedGraphQLErrors.is(error) || isWithoutAnswer(error))) throw error;
    // What a screen keeps that shares the request is no answer to this question.
    return {data: error && isOnlyKnown(error) ? undefined : data};
  };
  return queryOrReject as ApolloClient['query'];
}

/** Serves every request made while nobody is signed in. */
export const signedOutClient = createGraphQLClient();
