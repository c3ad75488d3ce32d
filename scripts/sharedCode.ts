import {createHash} from 'node:crypto';
import {readdirSync, readFileSync, rmSync, writeFileSync} from 'node:fs';
import {join} from 'node:path';

/**
 * Expo puts all code that two lazily loaded files share into one file, and loads that before the first screen: every
 * feature would make signing in slower. Here that file keeps what signing in needs; the rest moves to where it is used.
 */
const SHARED = '__common';
const FIRST_SCREENS = 'SignedOutStack';
/** Each of them is loaded before the screens that it leads to, and brings what many of those share. */
const NAVIGATORS = ['ClientNavigator', 'CoachNavigator'];
/** What fewer files share is copied into each: a module that comes twice is ignored. */
const MANY = 12;

interface Module {
  id: number;
  code: string;
  /** The modules that run with it */
  needs: number[];
  /** The files that it loads later */
  opens: string[];
}

type Numbers = ReadonlySet<number>;

const END = /\},(\d+),(\[[\d,nul]*\]|\{"\d+":.*\})\);\s*(__r\(\d+\);\s*)*$/;

function toModule(code: string): Module {
  const [, id, dependencies] = END.exec(code) ?? [];
  if (!id || !dependencies) throw new Error(`The build's output reads differently now: ${code.slice(0, 200)}`);
  const {paths = {}, ...ids}: Record<string, number> & {paths?: Record<string, string>} = JSON.parse(dependencies);
  return {
    id: Number(id),
    code: code.trimEnd(),
    needs: Object.values(ids).filter(needed => needed !== null && !(needed in paths)),
    opens: Object.values(paths).map(path => path.split('/').at(-1)!),
  };
}

const readModules = (source: string) =>
  source
    .split(/^(?=__d\()/m)
    .filter(code => code.startsWith('__d('))
    .map(toModule);

/** Everything that is reached by going on and on. */
function follow<T>(start: Iterable<T>, next: (one: T) => Iterable<T>) {
  const reached = new Set(start);
  for (const one of reached) for (const further of next(one)) reached.add(further);
  return reached;
}

const nameOf = (file: string) => file.replace(/-[0-9a-f]{32}\.js$/, '');

/** Takes and gives the code of each file by its name. */
export function spreadSharedCode(sources: ReadonlyMap<string, string>) {
  const files = new Map([...sources].map(([file, source]) => [file, readModules(source)]));
  const find = (name: string) => {
    const found = [...files.keys()].find(file => nameOf(file) === name);
    if (!found) throw new Error(`The build has no file ${name} any more.`);
    return found;
  };
  const sharedFile = find(SHARED);
  const shared = new Map(files.get(sharedFile)!.map(module => [module.id, module]));
  files.delete(sharedFile);

  const uses = new Map(
    [...files].map(([file, modules]): [string, Numbers] => {
      const isShared = (id: number) => shared.has(id);
      const direct = modules.flatMap(({needs}) => needs).filter(isShared);
      return [file, follow(direct, id => shared.get(id)!.needs.filter(isShared))];
    }),
  );
  const opens = (file: string) => [
    ...files.get(file)!.flatMap(module => module.opens),
    ...[...uses.get(file)!].flatMap(id => shared.get(id)!.opens),
  ];

  const first = uses.get(find(FIRST_SCREENS))!;
  const isUsedByMany = (id: number) => [...uses.values()].filter(used => used.has(id)).length >= MANY;
  const navigators = NAVIGATORS.map(find).map(file => {
    const leadsTo = follow([file], opens);
    const usedLater = [...leadsTo].flatMap(later => [...uses.get(later)!]);
    return {file, leadsTo, brings: new Set([...uses.get(file)!, ...usedLater.filter(isUsedByMany)])};
  });
  const isNavigator = (file: string) => navigators.some(navigator => navigator.file === file);
  const starts = [...files.keys()].filter(file => files.get(file)!.some(({id}) => id === 0));
  const withoutNavigator = follow(starts, file => opens(file).filter(opened => !isNavigator(opened)));

  function missingIn(file: string) {
    const navigator = navigators.find(one => one.file === file);
    const before = withoutNavigator.has(file) ? [] : navigators.filter(({leadsTo}) => leadsTo.has(file));
    const isThere = (id: number) =>
      first.has(id) || (!navigator && before.length > 0 && before.every(({brings}) => brings.has(id)));
    return [...(navigator?.brings ?? uses.get(file)!)].filter(id => !isThere(id));
  }

  const toCode = (ids: Iterable<number>) => [...ids].map(id => `\n${shared.get(id)!.code}`).join('');
  return new Map(
    [...sources].map(([file, source]) => [
      file,
      file === sharedFile
        ? source.slice(0, source.search(/^__d\(/m)) + toCode(first)
        : source + toCode(missingIn(file)),
    ]),
  );
}

/** Spreads the shared code of a build, in its folder. */
export function spreadSharedCodeIn(folder: string) {
  const scripts = join(folder, '_expo/static/js/web');
  const before = new Map(
    readdirSync(scripts)
      .filter(file => file.endsWith('.js'))
      .map(file => [file, readFileSync(join(scripts, file), 'utf8')]),
  );
  const after = spreadSharedCode(before);
  // A file's name says what is in it, for as long as a browser keeps it: new code, new name.
  const mark = createHash('md5')
    .update([...after.values()].join())
    .digest('hex');
  const rename = (text: string) =>
    text.replace(/([\w-]+-)([0-9a-f]{32})\.js/g, (file, name: string, hash: string) =>
      before.has(file)
        ? `${name}${createHash('md5')
            .update(hash + mark)
            .digest('hex')}.js`
        : file,
    );
  for (const [file, source] of after) {
    rmSync(join(scripts, file));
    writeFileSync(join(scripts, rename(file)), rename(source));
  }
  const page = join(folder, 'index.html');
  writeFileSync(page, rename(readFileSync(page, 'utf8')));
}

/** Expo loads every style sheet before the first screen. The only one is the map's: it comes with the map. */
export function moveStylesToMap(folder: string) {
  const page = join(folder, 'index.html');
  const html = readFileSync(page, 'utf8');
  const [link, ...others] = html.match(/<link rel="stylesheet"[^>]*>/g) ?? [];
  const scripts = join(folder, '_expo/static/js/web');
  const map = readdirSync(scripts).find(file => /^locationMap-\w+\.js$/.test(file));
  if (!map || !link?.includes('maplibre') || others.length > 0)
    throw new Error('The build has other style sheets now.');
  writeFileSync(page, html.replaceAll(/<link [^>]*\.css"[^>]*>\n?/g, ''));
  const code = readFileSync(join(scripts, map), 'utf8');
  writeFileSync(join(scripts, map), `document.head.insertAdjacentHTML('beforeend', ${JSON.stringify(link)});\n${code}`);
}
