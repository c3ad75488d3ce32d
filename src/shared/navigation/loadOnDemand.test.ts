/*
 * Scans the source tree for dynamic imports and fails if two different files loaded that way share
 * a base name.
 */
import {readdirSync, readFileSync} from 'node:fs';
import {basename, dirname, join} from 'node:path';

const SOURCE = join(__dirname, '../..');
/**
 * Skips lines of doc comments, and matches only relative and "@/" paths, not packages.
 */
const LOADED = /^(?! \*).*import\('((?:\.|@\/).*?)'\)/gm;

it('finds each file that is loaded on demand by its name alone, as development builds do', () => {
  const paths = readdirSync(SOURCE, {recursive: true, encoding: 'utf8'})
    .filter(name => /(?<!\.(test|generated))\.tsx?$/.test(name))
    .flatMap(name =>
      [...readFileSync(join(SOURCE, name), 'utf8').matchAll(LOADED)]
        .map(([, path]) => path!)
        .map(path => (path.startsWith('@/') ? path.slice(2) : join(dirname(name), path))),
    );
  // The set comes first, so a file imported from two places counts once, while "a/Foo" and "b/Foo"
  // still clash.
  const names = [...new Set(paths)].map(path => basename(path));
  // An empty list has no duplicates, so a pattern that stopped matching would otherwise pass.
  expect(names.length).toBeGreaterThan(100);
  expect(names.filter((name, index) => names.indexOf(name) !== index)).toEqual([]);
});
