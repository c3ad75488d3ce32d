import {readdirSync, readFileSync} from 'node:fs';
import {join} from 'node:path';

import ts from 'typescript';

type Texts = Map<string, string>;

const SOURCE = join(__dirname, '..');
const LOCALES = join(__dirname, 'locales');

function readTexts(locale: string): Texts {
  const texts: Texts = new Map();
  const add = (path: string, value: unknown) => {
    if (typeof value === 'string') texts.set(path, value);
    else
      for (const [key, inner] of Object.entries(value as object))
        add(path + (path.endsWith(':') ? '' : '.') + key, inner);
  };
  for (const namespace of ['mobile', 'messenger']) {
    add(`${namespace}:`, JSON.parse(readFileSync(join(LOCALES, locale, `${namespace}.json`), 'utf8')));
  }
  return texts;
}

const english = readTexts('en-US');

/** The code of the app, without its tests and its tools for developers. */
const files = readdirSync(SOURCE, {recursive: true, encoding: 'utf8'}).filter(
  name => /(?<!\.(test|generated))\.tsx?$/.test(name) && !/gallery|development/i.test(name),
);

function readFile(name: string) {
  const path = join(SOURCE, name);
  return ts.createSourceFile(path, readFileSync(path, 'utf8'), ts.ScriptTarget.Latest, true, ts.ScriptKind.TSX);
}

test('no screen has words of its own, which would be English in every language', () => {
  const PROPS =
    /^(alt|aria-label|accessibility(Label|Hint)|description|headline|label|placeholder|subtitle|text|title)$/;
  // Names, what nobody sees, and what only a browser shows.
  const isAllowed = (text: string) => /^(Vexia|ID:|PDF|VUI|[-+]15 s|Web page|switch camera)$/.test(text);

  const findWords = (name: string) => {
    const words: string[] = [];
    const visit = (node: ts.Node) => {
      const attribute = ts.isJsxAttribute(node) && PROPS.test(node.name.getText()) ? node.initializer : undefined;
      const text = ts.isJsxText(node) ? node.text : attribute && ts.isStringLiteral(attribute) ? attribute.text : '';
      if (/[a-z]{2}/i.test(text) && !isAllowed(text.trim())) words.push(`${name}: ${text.trim()}`);
      ts.forEachChild(node, visit);
    };
    visit(readFile(name));
    return words;
  };
  expect(files.filter(name => name.endsWith('.tsx')).flatMap(findWords)).toEqual([]);
});

describe('the texts that the code asks for', () => {
  const HOOKS: Record<string, string> = {useMobileTranslation: 'mobile:', useMessengerTranslation: 'messenger:'};

  /** "mobile:common." for `useMobileTranslation({keyPrefix: 'common'})`. */
  function readLookup(node: ts.Expression | undefined): string | undefined {
    if (!node || !ts.isCallExpression(node) || !ts.isIdentifier(node.expression)) return undefined;
    const namespace = HOOKS[node.expression.text];
    const prefix = /keyPrefix: '([^']+)'/.exec(node.arguments[0]?.getText() ?? '')?.[1];
    return namespace && (prefix ? `${namespace}${prefix}.` : namespace);
  }

  /** What an expression may be, with "*" for the parts that only the running app knows. */
  function readKeys(node: ts.Expression | undefined): string[] {
    if (!node) return [];
    if (ts.isStringLiteralLike(node)) return [node.text];
    if (ts.isConditionalExpression(node)) return [...readKeys(node.whenTrue), ...readKeys(node.whenFalse)];
    if (ts.isTemplateExpression(node))
      return [node.head.text + node.templateSpans.map(span => `*${span.literal.text}`).join('')];
    return [];
  }

  function findUsedKeys(file: ts.SourceFile): string[] {
    const keys: string[] = [];
    // Each function sees the lookups of the functions around it.
    const visit = (node: ts.Node, outer: ReadonlyMap<string, string>) => {
      const lookups = ts.isFunctionLike(node) ? new Map(outer) : (outer as Map<string, string>);
      if (ts.isVariableDeclaration(node) && ts.isObjectBindingPattern(node.name)) {
        const lookup = readLookup(node.initializer);
        const t = node.name.elements.find(element => (element.propertyName ?? element.name).getText() === 't');
        if (lookup && t) lookups.set(t.name.getText(), lookup);
      }
      if (ts.isCallExpression(node) && ts.isIdentifier(node.expression)) {
        const lookup = lookups.get(node.expression.text);
        if (lookup) keys.push(...readKeys(node.arguments[0]).map(key => lookup + key));
      }
      ts.forEachChild(node, child => visit(child, lookups));
    };
    visit(file, new Map());
    return keys;
  }

  const exists = (key: string) => {
    if (!key.includes('*')) return ['', '_one', '_other'].some(ending => english.has(key + ending));
    const pattern = new RegExp(
      `^${key
        .split('*')
        .map(part => part.replace(/[.?+()/]/g, '\\$&'))
        .join('.+')}(_one|_other)?$`,
    );
    return [...english.keys()].some(path => pattern.test(path));
  };

  test('exist', () => {
    const used = files.flatMap(name => findUsedKeys(readFile(name)).map(key => ({key, file: name})));
    expect(used.length).toBeGreaterThan(100);
    expect(used.filter(({key}) => !exists(key))).toEqual([]);
  });
});

test('plural texts have both forms', () => {
  const lonely = [...english.keys()].filter(
    key => key.endsWith('_other') && !english.has(key.replace(/_other$/, '_one')),
  );
  expect(lonely).toEqual([]);
});

describe.each(readdirSync(LOCALES).filter(name => !name.endsWith('.ts')))('the texts of %s', locale => {
  const texts = readTexts(locale);
  /** What a screen fills or replaces, each as often as it stands there. */
  const readSlots = (text: string) => (text.match(/{{.*?}}|<\/?\w+\/?>/g) ?? []).sort();

  test('are written', () => {
    expect([...texts].filter(([, text]) => text === '')).toEqual([]);
  });

  test('have the keys, placeholders and tags of the English ones', () => {
    const strange = [...texts].filter(([key, text]) => {
      const original = english.get(key);
      return original === undefined || readSlots(text).join() !== readSlots(original).join();
    });
    expect(strange).toEqual([]);
  });

  test('are complete, so that nobody reads two languages on one screen', () => {
    // British English words only some texts in its own way; the two Danish ones are blank in English too.
    const mayLack: Record<string, number> = {'en-GB': Infinity, 'da-DK': 2};
    const missing = [...english.keys()].filter(key => !texts.has(key));
    expect(missing.slice(mayLack[locale] ?? 0)).toEqual([]);
  });

  test('keep the form for none beside the plural forms', () => {
    // A language is asked for all forms of a text before English is.
    const none = [...english.keys()].filter(key => key.endsWith('_zero') && !texts.has(key));
    expect(none.filter(key => texts.has(key.replace(/_zero$/, '_other')))).toEqual([]);
  });
});
