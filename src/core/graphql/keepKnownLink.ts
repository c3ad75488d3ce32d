import {ApolloLink, type CombinedGraphQLErrors, type ErrorLike} from '@apollo/client';
import type {FormattedExecutionResult} from 'graphql';
import {catchError, map, of} from 'rxjs';

import {isMutation} from './isMutation';

declare module '@apollo/client' {
  interface DefaultContext {
    /**
     * A screen shows what this query gives: when it fails, what is known stays. False where what is shown will be corrected and
     * saved as a whole: then only a whole answer counts.
     */
    isWatched?: boolean;
  }
}

const NO_ANSWER = 'NO_ANSWER';

/** Whether the errors beside the data tell of an answer that never came. */
export const isWithoutAnswer = ({errors}: CombinedGraphQLErrors) =>
  errors.some(({extensions}) => extensions?.code === NO_ANSWER);

/** Whether the data beside the errors is only what the cache holds. */
export const isOnlyKnown = ({errors}: CombinedGraphQLErrors) =>
  errors.some(({extensions}) => extensions?.isOnlyKnown === true);

/**
 * Whether a screen gets this answer. It may have asked when the request of somebody else was under way, such as one that brings
 * a widget ahead: then the library sends none of its own.
 */
function isForScreen({client, operationName, getContext}: ApolloLink.Operation) {
  const {isWatched, queryDeduplication} = getContext();
  if (isWatched !== undefined || !queryDeduplication) return isWatched;
  return [...client.getObservableQueries()].some(
    ({queryName, options}) => queryName === operationName && options.context?.isWatched,
  );
}

/**
 * The library empties a screen when a later request of its query fails. With this link it gets what the cache holds, with the
 * error beside it.
 */
export const keepKnownLink = () =>
  new ApolloLink((operation, forward) => {
    if (isMutation(operation)) return forward(operation);
    const {client, query, variables} = operation;
    const readKnown = () => client.cache.readQuery<FormattedExecutionResult['data']>({query, variables});
    return forward(operation).pipe(
      map(result => {
        // Errors with a place have left a gap there alone, and that is filled by now.
        const isWhole = 'errors' in result && result.errors?.some(({path}) => !result.data || !path);
        // A refusal comes with `null`, and hooks promise `undefined`: a default value would not step in.
        if (!isWhole || !isForScreen(operation)) return result;
        const errors = result.errors?.map(error => ({...error, extensions: {...error.extensions, isOnlyKnown: true}}));
        return {...result, data: readKnown() ?? result.data ?? undefined, errors};
      }),
      catchError((error: ErrorLike) => {
        const data = isForScreen(operation) && readKnown();
        if (!data) throw error;
        return of({data, errors: [{message: error.message, extensions: {code: NO_ANSWER}}]});
      }),
    );
  });
