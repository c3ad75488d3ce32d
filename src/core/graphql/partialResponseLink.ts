import {type ApolloClient, ApolloLink, type ObservableQuery} from '@apollo/client';
import {type FormattedExecutionResult, type GraphQLFormattedError, OperationTypeNode} from 'graphql';
import {map} from 'rxjs';

import {crashReports} from '@/platform/crashReports';

import {getQueryKey} from './getQueryKey';
import {type Answer, fillGap, isRow, type Place} from './knownFields';

type Errors = readonly GraphQLFormattedError[];

/** Where the last answers lack something, by what was asked. */
const knownGaps = new WeakMap<ApolloClient, Map<string, readonly Place[]>>();

type NamedQuery = Partial<Pick<ObservableQuery, 'queryName' | 'variables'>>;

/** The places in a query's last answer that have failed alone, also while it is asked again. */
export const getGaps = (client: ApolloClient, {queryName, variables}: NamedQuery) =>
  knownGaps.get(client)?.get(getQueryKey(queryName, variables)) ?? [];

/**
 * Whether something is missing for an error, also where the query tells of none: in a row, since the others are there to show,
 * and on a screen that opens anew with what was kept.
 */
export const hasMissingFields = (client: ApolloClient, query: NamedQuery) => getGaps(client, query).length > 0;

function noteGaps({client, operationName, variables, getContext}: ApolloLink.Operation, errors: Errors) {
  const gaps = knownGaps.get(client) ?? new Map<string, readonly Place[]>();
  knownGaps.set(client, gaps);
  const question = getQueryKey(operationName, getContext().list ?? variables);
  const places = errors.map(({path = []}) => path);
  if (places.length > 0) gaps.set(question, places);
  else gaps.delete(question);
}

/** Takes out the rows that never came. The deepest first: the places of the others still hold. */
function leaveOutMissingRows(answer: Answer, gaps: readonly Place[]) {
  const missing = gaps.filter(gap => isRow(gap.at(-1))).sort((one, other) => other.length - one.length);
  for (const gap of missing) {
    const list = gap.slice(0, -1).reduce<unknown>((object, part) => (object as Answer)[part], answer) as unknown[];
    list.splice(0, list.length, ...list.filter(row => row !== null));
  }
}

/**
 * The errors that make a mutation fail. With its own field there it has done its work, and what failed below is a matter for the
 * developers. Where such an error has taken the whole field with it, the work is done and the answer lost.
 */
function getFailures({operationName}: ApolloLink.Operation, answer: Answer, errors: Errors) {
  const isThere = (field: unknown) => field !== null && field !== undefined;
  const isBelowAnswer = ({path}: GraphQLFormattedError) =>
    path?.[0] === undefined ? Object.values(answer).some(isThere) : isThere(answer[path[0]]);
  const failures = errors.filter(error => !isBelowAnswer(error));
  if (failures.length > 0 && failures.every(({path = []}) => path.length > 1))
    throw new TypeError('The answer was lost on its way', {cause: failures[0]});
  if (failures.length < errors.length)
    crashReports.captureMessage('Half an answer to a mutation', {
      level: 'warning',
      tags: {module: 'partialResponseLink', operation: operationName ?? ''},
      extra: {fields: errors.map(({path}) => path?.join('.'))},
    });
  return failures;
}

/**
 * For an answer with data and errors in some of its fields: what the phone knows of such a field stays, and the rest is taken as
 * it is. An error that leaves the operation's purpose alone is dropped: below a mutation's own field, and in the row of a list.
 */
export const partialResponseLink = () =>
  new ApolloLink((operation, forward) =>
    forward(operation).pipe(
      map(result => {
        const {data, errors = [], ...rest} = result as FormattedExecutionResult<Answer>;
        const isQuery = operation.operationType === OperationTypeNode.QUERY;
        if (isQuery) noteGaps(operation, errors);
        if (errors.length === 0) return result;
        if (operation.getContext().fillFromCache === false) return result;
        let failures: Errors = isQuery ? errors : getFailures(operation, data ?? {}, errors);
        if (data) {
          // The answer has just come and is nobody's yet: it is changed itself.
          const gaps = errors.map(({path = []}) => fillGap(operation, data, path));
          if (isQuery) failures = errors.filter((_, index) => !gaps[index]?.some(isRow));
          leaveOutMissingRows(data, gaps);
        }
        return {...rest, data, ...(failures.length > 0 && {errors: failures})};
      }),
    ),
  );
