import {readFileSync} from 'node:fs';
import {join} from 'node:path';

const read = (path: string) => readFileSync(join(__dirname, '..', path), 'utf8');
/** A piece of a file stands further left in the guide. */
const withoutIndent = (code: string) => code.replace(/^ +/gm, '');

const quotes = read('docs/adding-a-feature.md').matchAll(/^`(\S+)`\n\n```\w+\n(.+?)^```/gms);

test.each(Array.from(quotes, ([, path = '', code = '']) => [path, code] as const))(
  'the guide shows %s as it is',
  (path, code) => {
    const isWhole = code.startsWith('import ');
    expect(withoutIndent(read(path)))[isWhole ? 'toBe' : 'toContain'](withoutIndent(code));
  },
);
