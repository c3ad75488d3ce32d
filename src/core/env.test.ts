/*
 * Tests how `createAppEnv` derives the server URLs, the brand and the version from the fields of a
 * build. The cases start from the same `fields` and `build` and override just what they are about.
 */
import {type BuildFields, createAppEnv} from './env';

const fields: BuildFields = {
  endpoints: {EU: 'https://eu', US: 'https://us', development: 'http://dev:3030'},
  appId: 'app',
  buildService: {},
  supportEmail: '',
};
const build = {slug: 'vexia', nativeVersion: '1.0', hostAddress: '10.0.0.2:8081'};

describe('createAppEnv', () => {
  // Columns: name, build fields to override, host to override, expected EU URL, expected US URL.
  // For the development build, the port 8081 of the host address is dropped and 3030 takes its
  // place.
  it.each<[string, Partial<BuildFields>, {hostAddress?: string}, string, string]>([
    ['a release ignores the base URL', {env: 'RELEASE', baseUrl: 'https://other'}, {}, 'https://eu', 'https://us'],
    ['a preview without a base URL uses the regions’ URLs', {env: 'PREVIEW'}, {}, 'https://eu', 'https://us'],
    [
      'a preview with a base URL uses it for both regions',
      {env: 'PREVIEW', baseUrl: 'https://x'},
      {},
      'https://x',
      'https://x',
    ],
    ['an empty base URL means the regions’ URLs', {env: 'DEVELOPMENT', baseUrl: ''}, {}, 'https://eu', 'https://us'],
    [
      'a development build uses the host that serves its code',
      {env: 'DEVELOPMENT'},
      {},
      'http://10.0.0.2:3030',
      'http://10.0.0.2:3030',
    ],
    [
      'a test build without a host uses the development URL',
      {env: 'TESTING'},
      {hostAddress: undefined},
      'http://dev:3030',
      'http://dev:3030',
    ],
    ['a build without an environment uses the regions’ URLs', {}, {}, 'https://eu', 'https://us'],
  ])('%s', (_case, extra, host, baseUrlEU, baseUrlUS) => {
    // `host` is spread last, so an explicit `hostAddress: undefined` removes the default address.
    const env = createAppEnv({...build, ...host, fields: {...fields, ...extra}});
    expect(env).toMatchObject({baseUrlEU, baseUrlUS, isRelease: extra.env === 'RELEASE'});
  });

  // The first row has no slug: it falls back to 'vexia' and doesn't count as a coach's brand.
  it.each([
    [undefined, 'vexia', false],
    ['vexia', 'vexia', false],
    ['halvik', 'halvik', false],
    ['strong-anna', 'strong-anna', true],
  ])('detects whether an app with the slug "%s" has a coach’s brand', (configured, slug, isCoachBrandedApp) => {
    expect(createAppEnv({...build, slug: configured, fields})).toMatchObject({slug, isCoachBrandedApp});
  });

  it('computed fields take precedence over build fields', () => {
    // The type has no `isRelease`, hence the cast. With no `env` set, the computed value is false
    // and must win over the true in the fields.
    const env = createAppEnv({...build, nativeVersion: null, fields: {...fields, isRelease: true} as BuildFields});
    expect(env).toMatchObject({isRelease: false, nativeVersion: 'NO_VERSION'});
  });
});
