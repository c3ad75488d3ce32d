/*
 * Builds the web version of a brand into its folder below .build and reuses it while its inputs
 * stay the same. A SHA-256 hash over the environment and the source files decides this: it is
 * compared with the hash that the last build left in the folder. If they differ, the code
 * generator and then the Expo export run, and the export goes to a temporary folder that replaces
 * the old one only after both have succeeded.
 */
import {createHash} from 'node:crypto';
import {existsSync, readdirSync, readFileSync, renameSync, rmSync, statSync, writeFileSync} from 'node:fs';
import {join} from 'node:path';

import {command, ROOT, run, seconds, UNATTENDED} from './run';

/** A change in any of these requires a new build. */
const SOURCES = [
  'src',
  'assets',
  'brands',
  'public',
  'index.ts',
  'app.config.ts',
  'babel.config.js',
  'metro.config.js',
  'tsconfig.json',
  'package-lock.json',
  'scripts/generate.ts',
];
const IGNORED = /\.(generated|test)\.tsx?$/;

function* files(path: string): Generator<string> {
  if (statSync(path).isDirectory()) {
    // Sorted, so that the hash doesn't depend on the order in which the file system lists the
    // names.
    for (const name of readdirSync(path).sort()) yield* files(join(path, name));
  } else if (!IGNORED.test(path)) yield path;
}

/**
 * JSON.stringify leaves out undefined values, so API_URL adds nothing to the hash. Each path goes
 * in before its content, so renaming a file changes the result too.
 */
function fingerprint(environment: object) {
  const hash = createHash('sha256').update(JSON.stringify(environment));
  for (const source of SOURCES) {
    for (const file of files(join(ROOT, source))) hash.update(file.slice(ROOT.length)).update(readFileSync(file));
  }
  return hash.digest('hex');
}

export const buildFolder = (brand = 'vexia') => join(ROOT, '.build', brand);

/** Builds the browser version, unless the sources haven't changed since the last build. Returns its folder. */
export async function buildForBrowser(brand = 'vexia') {
  const environment = {
    BRAND: brand,
    APP_ENV: 'PREVIEW',
    API_URL: undefined,
    API_URL_EU: '/eu',
    API_URL_US: '/us',
    FOOD_FACTS_URL: '/food-facts',
  };
  const folder = buildFolder(brand);
  const mark = join(folder, '.fingerprint');
  const current = fingerprint(environment);
  if (existsSync(mark) && readFileSync(mark, 'utf8') === current) return folder;

  const start = Date.now();
  console.log(`Building the browser version of ${brand}. This takes half a minute the first time.`);
  // Build in a temporary folder, because another process may be building or serving the same version.
  const unfinished = `${folder}.${process.pid}`;
  process.once('exit', () => rmSync(unfinished, {recursive: true, force: true}));
  const steps: [script: string, args: string[]][] = [
    [command('tsx'), ['scripts/generate.ts']],
    [command('expo'), ['export', '--platform', 'web', '--output-dir', unfinished]],
  ];
  for (const [script, args] of steps) {
    const {succeeded, output} = await run(script, args, {...environment, ...UNATTENDED});
    if (!succeeded) throw new Error(`The build failed:\n${output}`);
  }
  // Written after the export, so a folder that has this mark also has a complete build.
  writeFileSync(join(unfinished, '.fingerprint'), current);
  rmSync(folder, {recursive: true, force: true});
  renameSync(unfinished, folder);
  console.log(`Built in ${seconds(start)}.`);
  return folder;
}
