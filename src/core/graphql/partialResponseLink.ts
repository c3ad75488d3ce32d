import {type ApolloClient, ApolloLink, type ObservableQuery} from '@apollo/client';
import {type FormattedExecutionResult, type GraphQLFormattedError, OperationTypeNode} from 'graphql';
import {map} from 'rxjs';

import {crashReports} from '@/platform/crashReports';

import {type FieldPath, fillMissingField, isListIndex, type ResponseData} from './fillMissingField';
import {getQueryKey} from './getQueryKey';
import type {RequestContext} from './RequestContext';

type Errors = readonly GraphQLFormattedError[];

/** For each client: the queries whose latest request failed, and the fields that are missing because of errors. */
const failedQueries = new WeakMap<ApolloClient, Map<string, readonly FieldPath[]>>();

function getFailedQueries(client: ApolloClient) {
  const queries = failedQueries.get(client) ?? new Map<string, readonly FieldPath[]>();
  failedQueries.set(client, queries);
  return queries;
}

type NamedQuery = Partial<Pick<ObservableQuery, 'queryName' | 'variables'>>;

/** The fields that failed in a query's latest response. They stay listed during a refetch. */
export const getMissingFields = (client: ApolloClient, {queryName, variables}: NamedQuery) =>
  getFailedQueries(client).get(getQueryKey(queryName, variables)) ?? [];

/**
 * Whether some of the query's fields failed to load. The query itself doesn't always report an error: not if only list items are
 * affected, and not if the screen has been reopened with cached data.
 */
export const hasMissingFields = (client: ApolloClient, query: NamedQuery) => getMissingFields(client, query).length > 0;

/** Whether the query's data is stale or incomplete, because its latest request failed. */
export const hasFailed = (client: ApolloClient, {queryName, variables}: NamedQuery) =>
  getFailedQueries(client).has(getQueryKey(queryName, variables));

/** Remembers that a refetch has failed. Apollo drops the query's error as soon as the cached data changes. */
export const markFailed = (client: ApolloClient, query: NamedQuery) =>
  void getFailedQueries(client).set(getQueryKey(query.queryName, query.variables), getMissingFields(client, query));

function saveMissingFields({client, operationName, variables, getContext}: ApolloLink.Operation, errors: Errors) {
  const {listVariables = variables}: RequestContext = getContext();
  const queryKey = getQueryKey(operationName, listVariables);
  const paths = errors.map(({path = []}) => path);
  if (paths.length > 0) getFailedQueries(client).set(queryKey, paths);
  else getFailedQueries(client).delete(queryKey);
}

/** Removes list items that failed to load. Starts with the deepest, so that the remaining paths stay valid. */
function removeMissingItems(data: ResponseData, missing: readonly FieldPath[]) {
  const items = missing.filter(path => isListIndex(path.at(-1))).sort((a, b) => b.length - a.length);
  for (const path of items) {
    const list = path.slice(0, -1).reduce<unknown>((object, key) => (object as ResponseData)[key], data) as unknown[];
    list.splice(0, list.length, ...list.filter(item => item !== null));
  }
}

/**
 * The errors that make a mutation fail. If the mutation's own field has a value, the server has done the work, and errors further
 * down are only reported. If such a nested error has emptied the whole field, the work is done but the response is lost. That is
 * a `TypeError`, as for a network error.
 */
function getMutationErrors({operationName}: ApolloLink.Operation, data: ResponseData, errors: Errors) {
  const hasValue = (field: unknown) => field !== null && field !== undefined;
  const isHarmless = ({path}: GraphQLFormattedError) =>
    path?.[0] === undefined ? Object.values(data).some(hasValue) : hasValue(data[path[0]]);
  const failures = errors.filter(error => !isHarmless(error));
  if (failures.length > 0 && failures.every(({path = []}) => path.length > 1))
    throw new TypeError('The response was lost', {cause: failures[0]});
  if (failures.length < errors.length)
    crashReports.captureMessage('Partial response to a mutation', {
      level: 'warning',
      tags: {module: 'partialResponseLink', operation: operationName ?? ''},
      extra: {fields: errors.map(({path}) => path?.join('.'))},
    });
  return failures;
}

/**
 * Handles responses in which only some fields failed. Missing fields are filled from the cache. Errors in list items, and below a
 * mutation's own field, are dropped: the rest of the response is still useful.
 */
export const partialResponseLink = () =>
  new ApolloLink((operation, forward) =>
    forward(operation).pipe(
      map(result => {
        const {data, errors = [], ...rest} = result as FormattedExecutionResult<ResponseData>;
        const isQuery = operation.operationType === OperationTypeNode.QUERY;
        if (isQuery) saveMissingFields(operation, errors);
        if (errors.length === 0) return result;
        if (operation.getContext().fillFromCache === false) return result;
        let failures: Errors = isQuery ? errors : getMutationErrors(operation, data ?? {}, errors);
        if (data) {
          // Safe to mutate: nothing else holds this response yet.
          const missing = errors.map(({path = []}) => fillMissingField(operation, data, path));
          if (isQuery) failures = errors.filter((_, index) => !missing[index]?.some(isListIndex));
          removeMissingItems(data, missing);
        }
        return {...rest, data, ...(failures.length > 0 && {errors: failures})};
      }),
    ),
  );
