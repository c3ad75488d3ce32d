import type {BuildFields} from '../src/core/env';

const constants = jest.requireActual<typeof import('expo-constants')>('expo-constants');

const extra: BuildFields = {
  env: 'TESTING',
  baseUrl: '', // so that the two regions have an address each
  endpoints: {EU: 'https://eu.test', US: 'https://us.test', development: ''},
  foodFactsUrl: 'https://demo.test/food-facts',
  appId: 'test.vexia',
  buildService: {projectId: 'push-project'},
  supportEmail: 'support@vexia.test',
};

export const {ExecutionEnvironment, AppOwnership, UserInterfaceIdiom} = constants;

// The preset brings no app configuration.
export default Object.create(constants.default, {
  expoConfig: {value: {slug: 'vexia', scheme: 'vexia', extra}},
}) as unknown;
