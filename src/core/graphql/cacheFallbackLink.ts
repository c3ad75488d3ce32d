import {ApolloLink, type ErrorLike} from '@apollo/client';
import type {FormattedExecutionResult} from 'graphql';
import {catchError, map, of} from 'rxjs';

declare module '@apollo/client' {
  interface DefaultContext {
    /**
     * A screen shows what this query gives: when it fails, what is known stays. False where what is shown will be corrected and
     * saved as a whole: then only a whole answer counts.
     */
    fillFromCache?: boolean;
  }
}

/**
 * The library empties a screen when a later request of its query fails. With this link it gets what the cache holds, with the
 * error beside it.
 */
export const cacheFallbackLink = () =>
  new ApolloLink((operation, forward) => {
    if (!operation.getContext().fillFromCache) return forward(operation);
    const {client, query, variables} = operation;
    const readKnown = () => client.cache.readQuery<FormattedExecutionResult['data']>({query, variables});
    return forward(operation).pipe(
      map(result => {
        // Errors with a place have left a gap there alone, and that is filled by now.
        const isWhole = 'errors' in result && result.errors?.some(({path}) => !result.data || !path);
        // A refusal comes with `null`, and hooks promise `undefined`: a default value would not step in.
        return isWhole ? {...result, data: readKnown() ?? result.data ?? undefined} : result;
      }),
      catchError((error: ErrorLike) => {
        const data = readKnown();
        if (!data) throw error;
        return of({data, errors: [{message: error.message}]});
      }),
    );
  });
