/*
 * Fails when an excerpt in the guide no longer matches the file it names, apart from leading
 * spaces.
 */
import {readFileSync} from 'node:fs';
import {join} from 'node:path';

const read = (path: string) => readFileSync(join(__dirname, '..', path), 'utf8');
/** The guide indents excerpts less than the original files. */
const withoutIndent = (code: string) => code.replace(/^ +/gm, '');

const quotes = read('docs/adding-a-feature.md').matchAll(/^`(\S+)`\n\n```\w+\n(.+?)^```/gms);

test.each(Array.from(quotes, ([, path = '', code = '']) => [path, code] as const))(
  'the guide quotes the current code of %s',
  (path, code) => {
    // An excerpt that starts with an import must equal the entire file. Others only have to occur
    // in it.
    const isWhole = code.startsWith('import ');
    expect(withoutIndent(read(path)))[isWhole ? 'toBe' : 'toContain'](withoutIndent(code));
  },
);
