/*
 * Turns the GraphQL schema and the operation files into TypeScript. All operations are validated
 * against the schema before anything is written. Then codegen produces one file with the schema's
 * types, one with resolver types for the demo, and one beside each operation file with its types
 * and typed documents. At the end, generated files that no longer belong to an operation file are
 * deleted. Started as a script, it prints the errors and sets the exit code; imported, it leaves
 * both to the caller of generate().
 */
import {existsSync, readdirSync, readFileSync, rmSync, writeFileSync} from 'node:fs';
import {join, resolve} from 'node:path';

import {codegen} from '@graphql-codegen/core';
import {preset as besideOperations} from '@graphql-codegen/near-operation-file-preset';
import * as typedDocumentNode from '@graphql-codegen/typed-document-node';
import * as typescript from '@graphql-codegen/typescript';
import * as typescriptOperations from '@graphql-codegen/typescript-operations';
import * as typescriptResolvers from '@graphql-codegen/typescript-resolvers';
import {buildSchema, concatAST, GraphQLError, parse, printSchema, Source, specifiedRules, validate} from 'graphql';

import {ROOT} from './run';

type Config = Record<string, unknown>;
type Plugin = 'typescript' | 'typescript-operations' | 'typescript-resolvers' | 'typed-document-node';

const SCHEMA = 'src/api/schema.graphql';
const SCHEMA_TYPES = 'src/api/schemaTypes.generated.ts';
const OPERATIONS = 'src/api/operations';
const RESOLVER_TYPES = 'demo/resolverTypes.generated.ts';

/** TypeScript types of the schema's scalars. */
const scalars = {
  ID: 'string',
  Date: {input: 'string | Date', output: 'string'},
  Locale: 'string',
  JSON: 'unknown',
  NumberRange: '{lower: number; upper?: number | null}',
  FeatureFlagMap: 'Record<string, boolean>',
  MeasurementMetrics: 'Record<string, number | null>',
  MacroSplit: '{protein: number; carbohydrate: number; fat: number}',
  CoachFormQuestionValue: 'unknown',
  LeadData: 'Record<string, unknown>',
  CoachStoryContent: 'unknown',
};

const config: Config = {
  sort: false, // keep the order of enum values
  nonOptionalTypename: true, // Apollo Client adds __typename to all queries
  skipTypeNameForRoot: true,
  useTypeImports: true,
  strictScalars: true,
  scalars,
  enumsAsConst: true,
  emitLegacyCommonJSImports: true,
};

/**
 * Spread over the shared config for the resolver types, so there nonOptionalTypename changes from
 * true to false.
 */
const resolverConfig: Config = {
  nonOptionalTypename: false,
  contextType: './context#DemoContext',
  // Records can be incomplete: resolvers provide the missing fields.
  defaultMapper: 'Partial<{T}>',
  useIndexSignature: true,
};

const pluginMap = {
  typescript,
  'typescript-operations': typescriptOperations,
  'typescript-resolvers': typescriptResolvers,
  'typed-document-node': typedDocumentNode,
};

/**
 * The Source carries the relative file name, so a GraphQL error can say which file and line it
 * comes from.
 */
const read = (file: string) => new Source(readFileSync(join(ROOT, file), 'utf8'), file);
const parseFile = (file: string) => ({location: join(ROOT, file), document: parse(read(file))});

const filesBelow = (folder: string, ending: string) =>
  readdirSync(join(ROOT, folder), {recursive: true, encoding: 'utf8'})
    .filter(file => file.endsWith(ending))
    .map(file => join(folder, file))
    .sort();

/** Doesn't touch unchanged files, which would trigger a rebuild. */
function write(file: string, content: string) {
  // Accepts relative names such as SCHEMA_TYPES as well as absolute ones, which join would append
  // to ROOT.
  const path = resolve(ROOT, file);
  if (!existsSync(path) || readFileSync(path, 'utf8') !== content) writeFileSync(path, content);
}

/** Generates the types and documents of all operations. Throws if an operation doesn't match the schema. */
export async function generate() {
  const schema = buildSchema(read(SCHEMA));
  const documents = filesBelow(OPERATIONS, '.graphql').map(parseFile);
  // A fragment may stay unused; the other standard rules apply. Because the documents are joined
  // before validation, an operation can use a fragment from another file, and two files can't
  // define operations of the same name.
  const rules = specifiedRules.filter(({name}) => name !== 'NoUnusedFragmentsRule');
  const errors = validate(schema, concatAST(documents.map(({document}) => document)), rules, {maxErrors: 20});
  if (errors.length > 0) throw new AggregateError(errors);

  // The documents were already validated above, with the adjusted rules, so codegen skips its own
  // validation.
  const options = {
    schema: parse(printSchema(schema)),
    schemaAst: schema,
    pluginMap,
    skipDocumentsValidation: true,
  };
  // Gives each plugin an empty config of its own: pluginsOf('typescript') returns [{typescript:
  // {}}].
  const pluginsOf = (...names: Plugin[]) => names.map(name => ({[name]: {}}));
  const besideEach = await besideOperations.buildGeneratesSection({
    ...options,
    baseOutputDir: join(ROOT, OPERATIONS),
    documents,
    config: {...config, importSchemaTypesFrom: SCHEMA_TYPES},
    plugins: pluginsOf('typescript-operations', 'typed-document-node'),
    presetConfig: {extension: '.generated.ts', baseTypesPath: '../schemaTypes.generated.ts'},
  });
  const outputs = [
    {...options, filename: SCHEMA_TYPES, documents: [], config, plugins: pluginsOf('typescript')},
    {
      ...options,
      filename: RESOLVER_TYPES,
      documents: [],
      config: {...config, ...resolverConfig},
      plugins: pluginsOf('typescript', 'typescript-resolvers'),
    },
    ...besideEach,
  ];
  for (const output of outputs) write(output.filename, await codegen(output));

  // Delete the generated files of removed operations.
  const generated = new Set(outputs.map(({filename}) => resolve(ROOT, filename)));
  // Both sides are absolute paths. If a.graphql is removed, a.generated.ts is missing from the set
  // and gets deleted here.
  for (const file of filesBelow(OPERATIONS, '.generated.ts').map(name => join(ROOT, name)))
    if (!generated.has(file)) rmSync(file);
}

if (require.main === module) {
  generate().catch((error: unknown) => {
    // Validation throws its errors as one AggregateError, so they are unpacked and printed one by
    // one. String() adds the source location to a GraphQLError.
    const errors: unknown[] = error instanceof AggregateError ? error.errors : [error];
    for (const one of errors) console.error(one instanceof GraphQLError ? String(one) : one);
    process.exitCode = 1;
  });
}
