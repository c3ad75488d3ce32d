/*
 * Generates TypeScript from the GraphQL schema and the app's operations. The schema's types go
 * into one file, which the typed documents written next to each operation import. The demo server
 * gets its own resolver types from the same schema, so both sides are checked against it.
 */
import type {CodegenConfig} from '@graphql-codegen/cli';

const schemaTypes = 'src/api/schemaTypes.generated.ts';

/**
 * With `strictScalars`, generation fails for a custom scalar that is not listed here, instead of
 * typing it as `any`. `Date` differs by direction: variables may hold a Date object, but JSON
 * results contain strings.
 */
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

const config: CodegenConfig = {
  schema: 'src/api/schema.graphql',
  documents: 'src/api/operations/**/*.graphql',
  silent: true,
  config: {
    sort: false, // keeps the enumerations' order
    nonOptionalTypename: true, // Apollo Client asks for __typename everywhere
    skipTypeNameForRoot: true,
    useTypeImports: true,
    strictScalars: true,
    scalars,
  },
  generates: {
    [schemaTypes]: {plugins: ['typescript'], config: {enumsAsConst: true}},
    'src/api/operations/': {
      preset: 'near-operation-file',
      presetConfig: {extension: '.generated.ts', baseTypesPath: '../schemaTypes.generated.ts'},
      plugins: ['typescript-operations', 'typed-document-node'],
      config: {importSchemaTypesFrom: schemaTypes},
    },
    'demo/resolverTypes.generated.ts': {
      plugins: ['typescript', 'typescript-resolvers'],
      config: {
        enumsAsConst: true,
        nonOptionalTypename: false,
        contextType: './context#DemoContext',
        // The store's records are plain objects: a resolver fills in what a record does not hold.
        defaultMapper: 'Partial<{T}>',
        useIndexSignature: true,
      },
    },
  },
};

export default config;
