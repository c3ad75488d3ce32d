import {ApolloLink, type ErrorLike} from '@apollo/client';
import type {FormattedExecutionResult} from 'graphql';
import {catchError, map, of} from 'rxjs';

import {markFailed} from './partialResponseLink';

declare module '@apollo/client' {
  interface DefaultContext {
    /**
     * Falls back to cached data if the query fails. False for forms: the user edits and saves the data, so it has to be complete
     * and current.
     */
    fillFromCache?: boolean;
  }
}

/** Apollo clears `data` when a refetch fails. This returns the cached data along with the error. */
export const cacheFallbackLink = () =>
  new ApolloLink((operation, forward) => {
    if (!operation.getContext().fillFromCache) return forward(operation);
    const {client, query, operationName, variables} = operation;
    const readCached = () => client.cache.readQuery<FormattedExecutionResult['data']>({query, variables});
    return forward(operation).pipe(
      map(result => {
        // An error with a path affects a single field, and `partialResponseLink` has already filled that.
        const hasFailed = 'errors' in result && result.errors?.some(({path}) => !result.data || !path);
        // `undefined` instead of `null`, so that default values apply.
        return hasFailed ? {...result, data: readCached() ?? result.data ?? undefined} : result;
      }),
      catchError((error: ErrorLike) => {
        markFailed(client, {queryName: operationName, variables});
        const data = readCached();
        if (!data) throw error;
        return of({data, errors: [{message: error.message}]});
      }),
    );
  });
