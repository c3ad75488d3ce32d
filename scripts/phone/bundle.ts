import {execFile} from 'node:child_process';
import {readdirSync, readFileSync, rmSync} from 'node:fs';
import {SourceMap} from 'node:module';
import {dirname, join} from 'node:path';
import {promisify} from 'node:util';

import {command, ROOT, run, UNATTENDED} from '../run';

const FOLDER = join(ROOT, '.build/phone');

const OPTIONS = ['--platform', 'android', '--no-bytecode', '--no-minify', '--source-maps'];

/** Exports the Android bundle as JavaScript and returns its path. */
export async function exportBundle() {
  rmSync(FOLDER, {recursive: true, force: true});
  const args = ['export', ...OPTIONS, '--output-dir', FOLDER];
  const {succeeded, output} = await run(command('expo'), args, UNATTENDED);
  if (!succeeded) throw new Error(`The export failed:\n${output}`);
  const folder = join(FOLDER, '_expo/static/js/android');
  const name = readdirSync(folder).find(file => file.endsWith('.js'))!;
  return join(folder, name);
}

/** Checks that Hermes can compile the bundle: it supports less syntax than Node.js. */
export function compile(bundle: string) {
  const folder = {darwin: 'osx-bin', win32: 'win64-bin'}[process.platform as string] ?? 'linux64-bin';
  const compiler = join(dirname(require.resolve('hermes-compiler')), 'hermesc', folder, 'hermesc');
  return promisify(execFile)(compiler, ['-O0', '-w', '-emit-binary', '-out', join(FOLDER, 'bytecode'), bundle]);
}

/** Maps a stack trace to the source files. Keeps only the first frame and those in src/. */
export function symbolicate(stack: string) {
  const [bundle] = /\/\S+\/_expo\/\S+\.js(?=:\d)/.exec(stack) ?? [];
  if (!bundle) return stack;
  const map = new SourceMap(JSON.parse(readFileSync(`${bundle}.map`, 'utf8')));
  return stack
    .replaceAll(/[^\s(]+\/_expo\/\S+\.js:(\d+):(\d+)/g, (place, line, column) => {
      const origin = map.findOrigin(Number(line), Number(column));
      return 'fileName' in origin ? `${origin.fileName}:${origin.lineNumber}` : place;
    })
    .split('\n')
    .filter((line, index, lines) => {
      const isFrame = (text = '') => text.startsWith('    at ');
      return !isFrame(line) || !isFrame(lines[index - 1]) || /[( ]\/src\//.test(line);
    })
    .join('\n');
}
