/*
 * Runs GraphQL operations in-process, with resolvers collected from the features. Their tables are
 * merged once, when the module loads. Each operation then asks for a fault, waits out its delay,
 * and either answers with a simulated error or parses, validates and executes the query. A fault
 * with a field swaps in a resolver that throws at the matching path, so the other fields are still
 * resolved.
 */
import {readFileSync} from 'node:fs';
import {join} from 'node:path';

import {
  buildSchema,
  defaultFieldResolver,
  execute,
  GraphQLError,
  type GraphQLFieldResolver,
  type GraphQLFormattedError,
  parse,
  responsePathAsArray,
  validate,
} from 'graphql';

import type {DemoContext} from './context';
import {type Fault, type Faults, matchesField, wait} from './faults';
import {features} from './features';

type FieldResolvers = Record<string, GraphQLFieldResolver<unknown, DemoContext> | undefined>;

export const schema = buildSchema(readFileSync(join(__dirname, '../src/api/schema.graphql'), 'utf8'));

/** Several features can have resolvers for the same type. */
const resolvers: Record<string, FieldResolvers> = {};
for (const feature of features) {
  // If two features define the same field of a type, the later one in the list wins, because
  // Object.assign overwrites.
  for (const [type, fields] of Object.entries(feature.resolvers)) Object.assign((resolvers[type] ??= {}), fields);
}

/** Uses the field's resolver, or else the property of the record. */
const fieldResolver: GraphQLFieldResolver<unknown, DemoContext> = (source, args, context, info) =>
  (resolvers[info.parentType.name]?.[info.fieldName] ?? defaultFieldResolver)(source, args, context, info);

/** Resolves all fields except the one that the fault selects. */
const failField =
  ({field = '', message, code}: Fault): typeof fieldResolver =>
  (source, args, context, info) => {
    // The path holds response keys and list indexes, such as "posts", 2, "comments", so an alias
    // counts instead of the field's name.
    if (!matchesField(responsePathAsArray(info.path), field)) return fieldResolver(source, args, context, info);
    throw new GraphQLError(message ?? 'Simulated failure of this field', {
      extensions: {code: code ?? 'INTERNAL_SERVER_ERROR'},
    });
  };

export interface Operation {
  operationName?: string;
  query: string;
  variables?: Record<string, unknown>;
}

export async function executeOperation(
  {operationName, query, variables}: Operation,
  context: DemoContext,
  faults: Faults,
) {
  const fault = faults.take(operationName ?? '');
  await wait(fault?.delay);
  // A fault with only a delay or a status falls through: the operation still runs, and the status
  // is attached to its result.
  if (!fault?.field && (fault?.message || fault?.code)) {
    const error: GraphQLFormattedError = {
      message: fault.message ?? 'Simulated failure of this operation',
      extensions: {code: fault.code ?? 'INTERNAL_SERVER_ERROR'},
    };
    return {data: null, errors: [error], status: fault.status};
  }
  // A syntax error makes parse throw and so rejects the call, while validation errors are returned
  // in the response.
  const document = parse(query);
  const errors = validate(schema, document);
  if (errors.length > 0) return {errors: errors.map(error => error.toJSON()), status: fault?.status};
  const result = await execute({
    schema,
    document,
    operationName,
    variableValues: variables,
    contextValue: context,
    fieldResolver: fault?.field ? failField(fault) : fieldResolver,
  });
  // Copy the result, or responses would change with the store in tests.
  return {
    ...(JSON.parse(JSON.stringify(result)) as {
      data?: Record<string, unknown> | null;
      errors?: GraphQLFormattedError[];
    }),
    status: fault?.status,
  };
}
