/*
 * Checks the build configuration against the files and packages it depends on. Server addresses
 * and brands are tested by loading `app.config` anew under different environment variables; the
 * advertising options are compared with the installed analytics package.
 */
import type {ExpoConfig} from 'expo/config';
import {existsSync, readdirSync, readFileSync} from 'node:fs';
import {join} from 'node:path';

import {type BuildFields, createAppEnv} from './src/core/env';

const {env} = process;
afterEach(() => {
  // `configure` replaces the whole object instead of changing it, so putting the old one back
  // undoes all settings.
  process.env = env;
});

function configure(settings: Record<string, string>): ExpoConfig {
  process.env = {...env, ...settings};
  // The configuration reads the environment when it is loaded.
  jest.resetModules();
  return (require('./app.config') as {default: () => ExpoConfig}).default();
}

const own = {API_URL_EU: 'https://eu.test', API_URL_US: 'https://us.test'};

it.each([
  {title: 'the addresses that it was given', settings: own, EU: 'https://eu.test', US: 'https://us.test'},
  {title: 'one for both', settings: {...own, API_URL: 'https://x.test'}, EU: 'https://x.test', US: 'https://x.test'},
  {title: 'its server’s machine without any', settings: {}, EU: 'http://10.0.0.2:3030', US: 'http://10.0.0.2:3030'},
])('a build for developers asks $title', ({settings, EU, US}) => {
  const fields = configure(settings).extra as BuildFields;
  // Without any address, the server's host is kept but the port becomes 3030 instead of 8081.
  const build = createAppEnv({nativeVersion: '1.0', hostAddress: '10.0.0.2:8081', fields});
  expect(build).toMatchObject({isDevelopment: true, baseUrlEU: EU, baseUrlUS: US});
});

it.each(readdirSync(join(__dirname, 'brands')))('the brand %s has all its pictures', file => {
  const {slug, icon, android, web, plugins} = configure({BRAND: file.replace('.json', '')});
  const inPlugins = JSON.stringify(plugins).match(/[^"]+\.png/g)!;
  const pictures = [icon as string, android!.adaptiveIcon!.foregroundImage!, web!.favicon!, ...inPlugins];
  // The icon, the adaptive icon, the favicon, and two from plugins: splash screen and notification
  // icon.
  expect(pictures).toHaveLength(5);
  expect(pictures.filter(picture => !existsSync(join(__dirname, picture)))).toEqual([]);
  // Catches a brand whose `pictures` folder is another brand's.
  if (slug !== 'vexia') expect(pictures.filter(picture => !picture.includes(slug))).toEqual([]);
});

it('firebase.json turns off all advertising options of the analytics package', () => {
  const read = (path: string) => readFileSync(join(__dirname, path), 'utf8');
  const build = read('node_modules/@react-native-firebase/analytics/android/build.gradle');
  // The Set drops names that the build file repeats.
  const options = [...new Set(build.match(/\w+_(ad|adid)_\w+(?=')/g))];
  // Fails if the package gains an option, or if the pattern no longer matches.
  expect(options).toHaveLength(4);
  const off = Object.fromEntries(options.map(option => [option, false]));
  expect(JSON.parse(read('firebase.json'))).toEqual({'react-native': off});
});
