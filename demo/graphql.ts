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
import {type Fault, type Faults, isFieldStruck, wait} from './faults';
import {areas} from './features';

type FieldResolvers = Record<string, GraphQLFieldResolver<unknown, DemoContext> | undefined>;

export const schema = buildSchema(readFileSync(join(__dirname, '../src/api/schema.graphql'), 'utf8'));

/** Several areas answer fields of one type. */
const resolvers: Record<string, FieldResolvers> = {};
for (const area of areas) {
  for (const [type, fields] of Object.entries(area.resolvers)) Object.assign((resolvers[type] ??= {}), fields);
}

/** A field is answered by its resolver or read from the record. */
const fieldResolver: GraphQLFieldResolver<unknown, DemoContext> = (source, args, context, info) =>
  (resolvers[info.parentType.name]?.[info.fieldName] ?? defaultFieldResolver)(source, args, context, info);

/** Answers all but the field that a fault names. */
const failField =
  ({field = '', message, code}: Fault): typeof fieldResolver =>
  (source, args, context, info) => {
    if (!isFieldStruck(responsePathAsArray(info.path), field)) return fieldResolver(source, args, context, info);
    throw new GraphQLError(message ?? 'This field was told to fail', {
      extensions: {code: code ?? 'INTERNAL_SERVER_ERROR'},
    });
  };

export interface Operation {
  operationName?: string;
  query: string;
  variables?: Record<string, unknown>;
}

export async function answer({operationName, query, variables}: Operation, context: DemoContext, faults: Faults) {
  const fault = faults.strike(operationName ?? '');
  await wait(fault?.delay);
  if (!fault?.field && (fault?.message || fault?.code)) {
    const error: GraphQLFormattedError = {
      message: fault.message ?? 'This operation was told to fail',
      extensions: {code: fault.code ?? 'INTERNAL_SERVER_ERROR'},
    };
    return {data: null, errors: [error], status: fault.status};
  }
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
  // Through JSON, as over a network: what a caller keeps must not change with the store.
  return {
    ...(JSON.parse(JSON.stringify(result)) as {
      data?: Record<string, unknown> | null;
      errors?: GraphQLFormattedError[];
    }),
    status: fault?.status,
  };
}
