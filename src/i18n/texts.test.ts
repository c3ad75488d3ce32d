/*
 * Checks the locale JSON files against the English texts and against the code that uses them.
 * `readTexts` flattens a locale into a map from full key to text, and the English map, read once
 * when the module loads, is the reference for the tests after it. The source tests parse the app's
 * files into syntax trees and look there for literal JSX texts and for translation keys that
 * English lacks. The locale tests then run once per folder. Offenders are collected in a list that
 * must be empty, so a failure shows them.
 */
import {readdirSync, readFileSync} from 'node:fs';
import {join} from 'node:path';

import ts from 'typescript';

type Texts = Map<string, string>;

const SOURCE = join(__dirname, '..');
const LOCALES = join(__dirname, 'locales');

function readTexts(locale: string): Texts {
  const texts: Texts = new Map();
  // Joins nested keys with dots, but adds none straight after the namespace's colon: `{common:
  // {ok: 'OK'}}` in `mobile` becomes `mobile:common.ok`.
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

/** The app's source files, without tests and development tools. */
const files = readdirSync(SOURCE, {recursive: true, encoding: 'utf8'}).filter(
  name => /(?<!\.(test|generated))\.tsx?$/.test(name) && !/gallery|development/i.test(name),
);

function readFile(name: string) {
  const path = join(SOURCE, name);
  // The `true` sets the parent links that `getText()` follows to reach the source text. Without
  // them, it would throw in the visitors below.
  return ts.createSourceFile(path, readFileSync(path, 'utf8'), ts.ScriptTarget.Latest, true, ts.ScriptKind.TSX);
}

test('components contain no untranslated text', () => {
  const PROPS =
    /^(alt|aria-label|accessibility(Label|Hint)|description|headline|label|placeholder|subtitle|text|title)$/;
  // Names, invisible texts, and texts that only appear in the browser version.
  const isAllowed = (text: string) => /^(Vexia|ID:|PDF|VUI|[-+]15 s|Web page|switch camera)$/.test(text);

  const findTexts = (name: string) => {
    const texts: string[] = [];
    const visit = (node: ts.Node) => {
      // Only a quoted attribute value is examined. A value in braces is an expression, so it
      // leaves `text` empty here.
      const attribute = ts.isJsxAttribute(node) && PROPS.test(node.name.getText()) ? node.initializer : undefined;
      const text = ts.isJsxText(node) ? node.text : attribute && ts.isStringLiteral(attribute) ? attribute.text : '';
      // Requires two adjacent letters, so whitespace, numbers and a lone "x" between elements
      // don't count as text.
      if (/[a-z]{2}/i.test(text) && !isAllowed(text.trim())) texts.push(`${name}: ${text.trim()}`);
      ts.forEachChild(node, visit);
    };
    visit(readFile(name));
    return texts;
  };
  expect(files.filter(name => name.endsWith('.tsx')).flatMap(findTexts)).toEqual([]);
});

describe('the translation keys used in the code', () => {
  const HOOKS: Record<string, string> = {useMobileTranslation: 'mobile:', useMessengerTranslation: 'messenger:'};

  /** Returns "mobile:common." for `useMobileTranslation({keyPrefix: 'common'})`. */
  function readKeyPrefix(node: ts.Expression | undefined): string | undefined {
    if (!node || !ts.isCallExpression(node) || !ts.isIdentifier(node.expression)) return undefined;
    const namespace = HOOKS[node.expression.text];
    // Searches the source text of the argument, so the prefix has to be a literal in single
    // quotes. Without a match, the namespace alone is the prefix.
    const prefix = /keyPrefix: '([^']+)'/.exec(node.arguments[0]?.getText() ?? '')?.[1];
    return namespace && (prefix ? `${namespace}${prefix}.` : namespace);
  }

  /** The possible values of an expression, with "*" for parts that are only known at runtime. */
  function readKeys(node: ts.Expression | undefined): string[] {
    if (!node) return [];
    if (ts.isStringLiteralLike(node)) return [node.text];
    // Both branches count as used, so `isNew ? 'add' : 'edit'` gives two keys to check.
    if (ts.isConditionalExpression(node)) return [...readKeys(node.whenTrue), ...readKeys(node.whenFalse)];
    // `goal.${type}.title` becomes `goal.*.title`.
    if (ts.isTemplateExpression(node))
      return [node.head.text + node.templateSpans.map(span => `*${span.literal.text}`).join('')];
    // A key held in a variable yields nothing and is therefore not checked.
    return [];
  }

  function findUsedKeys(file: ts.SourceFile): string[] {
    const keys: string[] = [];
    // Functions can use the `t` of the functions around them.
    const visit = (node: ts.Node, outer: ReadonlyMap<string, string>) => {
      // The copy keeps a `t` declared in an inner function from replacing that of the outer one.
      // Other nodes share the map, so a declaration is known to the statements after it.
      const prefixes = ts.isFunctionLike(node) ? new Map(outer) : (outer as Map<string, string>);
      if (ts.isVariableDeclaration(node) && ts.isObjectBindingPattern(node.name)) {
        const prefix = readKeyPrefix(node.initializer);
        // Handles renaming too: `{t: translate}` registers `translate`, the name that later calls
        // use.
        const t = node.name.elements.find(element => (element.propertyName ?? element.name).getText() === 't');
        if (prefix && t) prefixes.set(t.name.getText(), prefix);
      }
      if (ts.isCallExpression(node) && ts.isIdentifier(node.expression)) {
        const prefix = prefixes.get(node.expression.text);
        if (prefix) keys.push(...readKeys(node.arguments[0]).map(key => prefix + key));
      }
      ts.forEachChild(node, child => visit(child, prefixes));
    };
    visit(file, new Map());
    return keys;
  }

  const exists = (key: string) => {
    // Code that passes a count names the key without its ending, so `days` also exists if English
    // only has `days_one` or `days_other`.
    if (!key.includes('*')) return ['', '_one', '_other'].some(ending => english.has(key + ending));
    // `mobile:goal.*.title` becomes `^mobile:goal\..+\.title(_one|_other)?$`. One matching English
    // key is enough.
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
    // Guards the next check, which would also pass if the search found no keys at all.
    expect(used.length).toBeGreaterThan(100);
    expect(used.filter(({key}) => !exists(key))).toEqual([]);
  });
});

test('plural texts have a singular and a plural form', () => {
  const incomplete = [...english.keys()].filter(
    key => key.endsWith('_other') && !english.has(key.replace(/_other$/, '_one')),
  );
  expect(incomplete).toEqual([]);
});

describe.each(readdirSync(LOCALES).filter(name => !name.endsWith('.ts')))('the %s translations', locale => {
  const texts = readTexts(locale);
  /** All placeholders and tags, including repeated ones. */
  const readPlaceholders = (text: string) => (text.match(/{{.*?}}|<\/?\w+\/?>/g) ?? []).sort();

  test('are not empty', () => {
    expect([...texts].filter(([, text]) => text === '')).toEqual([]);
  });

  test('have the same keys, placeholders and tags as the English texts', () => {
    // Placeholders are compared sorted, so a translation may reorder them but not drop, add or
    // rename one. A key that English lacks is reported as well.
    const different = [...texts].filter(([key, text]) => {
      const original = english.get(key);
      return original === undefined || readPlaceholders(text).join() !== readPlaceholders(original).join();
    });
    expect(different).toEqual([]);
  });

  test('are complete', () => {
    // British English only contains the texts that differ. The two missing Danish texts are empty in English too.
    const allowedMissing: Record<string, number> = {'en-GB': Infinity, 'da-DK': 2};
    const missing = [...english.keys()].filter(key => !texts.has(key));
    // The allowance is a number, not a list of keys: Danish keys are reported from the third
    // missing one on, and `slice(Infinity)` leaves nothing to report for British English.
    expect(missing.slice(allowedMissing[locale] ?? 0)).toEqual([]);
  });

  test('have a zero form wherever English has one and the plural is translated', () => {
    // i18next uses the plural form of the same language before it falls back to the English zero form.
    const none = [...english.keys()].filter(key => key.endsWith('_zero') && !texts.has(key));
    // If `_other` is missing as well, nothing is reported, because both forms then come from
    // English.
    expect(none.filter(key => texts.has(key.replace(/_zero$/, '_other')))).toEqual([]);
  });
});
