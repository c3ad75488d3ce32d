/*
 * Gives tests a fixed app configuration. The default export inherits from the real package's
 * constants and overrides only `expoConfig`, so other constants still come from the package.
 */
import type {BuildFields} from '../src/core/env';

const constants = jest.requireActual<typeof import('expo-constants')>('expo-constants');

const extra: BuildFields = {
  env: 'TESTING',
  baseUrl: '', // uses the regional URLs below
  endpoints: {EU: 'https://eu.test', US: 'https://us.test', development: ''},
  foodFactsUrl: 'https://demo.test/food-facts',
  appId: 'test.vexia',
  buildService: {projectId: 'push-project'},
  supportEmail: 'support@vexia.test',
};

/**
 * Passed on unchanged, so that comparisons with the real enumerations still work.
 */
export const {ExecutionEnvironment, AppOwnership, UserInterfaceIdiom} = constants;

// jest-expo doesn't provide the app's configuration.
export default Object.create(constants.default, {
  expoConfig: {value: {slug: 'vexia', scheme: 'vexia', extra}},
}) as unknown;
