import {type ApolloClient, ApolloLink} from '@apollo/client';
import {of, tap} from 'rxjs';

import {isMutation} from './isMutation';

declare module '@apollo/client' {
  interface DefaultContext {
    /** Brings what a screen will ask for as soon as it is there. Its first request is then answered with this. */
    isAhead?: boolean;
  }
}

/** Between an answer and the first screen that is drawn with it. */
const FRESH_MS = 5000;

/** The client's `query`, for what a screen is about to ask for by itself. */
export const queryAhead =
  ({query}: ApolloClient): ApolloClient['query'] =>
  options =>
    query({...options, context: {...options.context, isAhead: true}});

/** What was fetched ahead isn't asked for a second time by the screen that it was fetched for. */
export function fetchedAheadLink() {
  const answered = new Map<string, number>();
  return new ApolloLink((operation, forward) => {
    const {client, query, variables, operationName} = operation;
    const {isAhead, isWatched} = operation.getContext();
    const key = JSON.stringify([operationName, variables]);
    if (isWatched) {
      const isFresh = performance.now() - (answered.get(key) ?? -Infinity) < FRESH_MS;
      answered.delete(key);
      const data = isFresh && client.cache.readQuery<Record<string, unknown>>({query, variables});
      if (data) return of({data});
    }
    // It may change what was fetched.
    if (isMutation(operation)) answered.clear();
    if (!isAhead) return forward(operation);
    return forward(operation).pipe(
      tap(result => {
        // A screen that is there already has shared this answer: what it asks for later is for news.
        const isShown = [...client.getObservableQueries()].some(({queryName}) => queryName === operationName);
        if (!('errors' in result && result.errors?.length) && !isShown) answered.set(key, performance.now());
      }),
    );
  });
}
