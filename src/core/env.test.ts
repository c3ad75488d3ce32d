import {type BuildFields, createAppEnv} from './env';

const fields: BuildFields = {
  endpoints: {EU: 'https://eu', US: 'https://us', development: 'http://dev:3030'},
  appId: 'app',
  buildService: {},
  supportEmail: '',
};
const build = {slug: 'vexia', nativeVersion: '1.0', hostAddress: '10.0.0.2:8081'};

describe('createAppEnv', () => {
  it.each<[string, Partial<BuildFields>, {hostAddress?: string}, string, string]>([
    ['a release heeds no base URL', {env: 'RELEASE', baseUrl: 'https://other'}, {}, 'https://eu', 'https://us'],
    ['a preview without one uses the regions', {env: 'PREVIEW'}, {}, 'https://eu', 'https://us'],
    [
      'a preview with one uses it for both regions',
      {env: 'PREVIEW', baseUrl: 'https://x'},
      {},
      'https://x',
      'https://x',
    ],
    ['an empty one stands for the regions', {env: 'DEVELOPMENT', baseUrl: ''}, {}, 'https://eu', 'https://us'],
    [
      'development finds the machine that serves it',
      {env: 'DEVELOPMENT'},
      {},
      'http://10.0.0.2:3030',
      'http://10.0.0.2:3030',
    ],
    ['or a fixed address', {env: 'TESTING'}, {hostAddress: undefined}, 'http://dev:3030', 'http://dev:3030'],
    ['no environment', {}, {}, 'https://eu', 'https://us'],
  ])('%s', (_case, extra, host, baseUrlEU, baseUrlUS) => {
    const env = createAppEnv({...build, ...host, fields: {...fields, ...extra}});
    expect(env).toMatchObject({baseUrlEU, baseUrlUS, isRelease: extra.env === 'RELEASE'});
  });

  it.each([
    [undefined, 'vexia', false],
    ['vexia', 'vexia', false],
    ['halvik', 'halvik', false],
    ['strong-anna', 'strong-anna', true],
  ])('knows the brand of slug %s', (configured, slug, isCoachBrandedApp) => {
    expect(createAppEnv({...build, slug: configured, fields})).toMatchObject({slug, isCoachBrandedApp});
  });

  it('lets no extra field pass for a computed one', () => {
    const env = createAppEnv({...build, nativeVersion: null, fields: {...fields, isRelease: true} as BuildFields});
    expect(env).toMatchObject({isRelease: false, nativeVersion: 'NO_VERSION'});
  });
});
