import {createHash} from 'node:crypto';
import {existsSync, readdirSync, readFileSync, renameSync, rmSync, statSync, writeFileSync} from 'node:fs';
import {readFile, writeFile} from 'node:fs/promises';
import {join} from 'node:path';
import {promisify} from 'node:util';
import {brotliCompress, constants, gzip} from 'node:zlib';

import {command, ROOT, run, seconds} from './run';
import {moveStylesToMap, spreadSharedCodeIn} from './sharedCode';

/** What the browser version is made from. */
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
  'scripts/sharedCode.ts',
];
const IGNORED = /\.(generated|test)\.tsx?$/;
const COMPRESSED = /\.(js|css|html|json|svg|wasm|ttf|ico)$/;

function* files(path: string): Generator<string> {
  if (statSync(path).isDirectory()) {
    for (const name of readdirSync(path).sort()) yield* files(join(path, name));
  } else if (!IGNORED.test(path)) yield path;
}

function fingerprint(environment: object) {
  const hash = createHash('sha256').update(JSON.stringify(environment));
  for (const source of SOURCES) {
    for (const file of files(join(ROOT, source))) hash.update(file.slice(ROOT.length)).update(readFileSync(file));
  }
  return hash.digest('hex');
}

/** Compressed once here, so that the server never has to. */
export async function compress(folder: string) {
  const large = [...files(folder)].filter(file => COMPRESSED.test(file) && statSync(file).size > 1000);
  await Promise.all(
    large.map(async file => {
      const content = await readFile(file);
      const [small, usual] = await Promise.all([
        promisify(brotliCompress)(content, {
          params: {[constants.BROTLI_PARAM_QUALITY]: 10, [constants.BROTLI_PARAM_SIZE_HINT]: content.length},
        }),
        promisify(gzip)(content),
      ]);
      await Promise.all([writeFile(`${file}.br`, small), writeFile(`${file}.gz`, usual)]);
    }),
  );
}

/** Leaving out what no module uses halves what a browser downloads. */
const TOOLS = {
  CI: '1',
  EXPO_NO_TELEMETRY: '1',
  EXPO_NO_TYPESCRIPT_SETUP: '1',
  EXPO_UNSTABLE_METRO_OPTIMIZE_GRAPH: '1',
  EXPO_UNSTABLE_TREE_SHAKING: '1',
};

export interface Build {
  brand?: string;
  /** A development build holds the kit's gallery. */
  isDevelopment?: boolean;
}

export const buildFolder = ({brand = 'vexia', isDevelopment = false}: Build = {}) =>
  join(ROOT, '.build', isDevelopment ? `${brand}-development` : brand);

/** Builds the browser version, unless the last build was made from the same sources. Gives its folder. */
export async function buildForBrowser(build: Build = {}) {
  const {brand = 'vexia', isDevelopment = false} = build;
  const environment = {
    BRAND: brand,
    APP_ENV: isDevelopment ? 'DEVELOPMENT' : 'PREVIEW',
    API_URL: isDevelopment ? '' : undefined,
    API_URL_EU: '/eu',
    API_URL_US: '/us',
    FOOD_FACTS_URL: '/food-facts',
  };
  const folder = buildFolder(build);
  const mark = join(folder, '.fingerprint');
  const current = fingerprint(environment);
  if (existsSync(mark) && readFileSync(mark, 'utf8') === current) return folder;

  const start = Date.now();
  console.log(
    `Building the browser version of ${brand}${isDevelopment ? ' for development' : ''}. This takes a minute or two the first time.`,
  );
  // Put in place when it is whole: another process may build or serve the same.
  const unfinished = `${folder}.${process.pid}`;
  process.once('exit', () => rmSync(unfinished, {recursive: true, force: true}));
  const steps: [script: string, args: string[]][] = [
    [command('tsx'), ['scripts/generate.ts']],
    [
      command('expo'),
      ['export', '--platform', 'web', '--output-dir', unfinished, ...(isDevelopment ? ['--dev', '--no-minify'] : [])],
    ],
  ];
  for (const [script, args] of steps) {
    const {succeeded, output} = await run(script, args, {...environment, ...TOOLS});
    if (!succeeded) throw new Error(`The build failed:\n${output}`);
  }
  if (!isDevelopment) {
    moveStylesToMap(unfinished);
    spreadSharedCodeIn(unfinished);
  }
  await compress(unfinished);
  writeFileSync(join(unfinished, '.fingerprint'), current);
  rmSync(folder, {recursive: true, force: true});
  renameSync(unfinished, folder);
  console.log(`Built in ${seconds(start)}.`);
  return folder;
}
