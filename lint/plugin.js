// Custom lint rules: import direction between folders, and no raw colours.
const fs = require('node:fs');
const path = require('node:path');

/** From top to bottom. A folder may only import from lower layers. */
const LAYERS = [['app'], ['coach'], ['features'], ['shared'], ['ui'], ['core'], ['api', 'i18n', 'platform']];
/** Files that other features may import directly: they are too large for the feature's index, which is loaded at startup. */
const DEEP_IMPORTS = [
  'features/activities/goals/TrackingGoalInfoLineUnit',
  'features/activities/goals/TrackingGoalItem',
  'features/activities/overview/sheets/FreeFormTrackerSheet',
  'features/activities/overview/sheets/useActivityBottomSheet',
  'features/activities/tracking/useStartGPSActivity',
  'features/coach-forms/engine',
  'features/food-diary/picker/FoodSelector',
  'features/nutrition/meals/log/useLogMeal',
  'features/training/plans/WorkoutSessionCard',
  'features/weight/useWeightGoal',
];
/**
 * From 0 for `app` to 6 for `api`, `i18n` and `platform`, which share a layer and so may import
 * each other. Unlisted folders give -1, which callers test for first.
 */
const layerOf = folder => LAYERS.findIndex(layer => layer.includes(folder));
const FEATURE_FOLDERS = ['features', 'coach'];

/** The imported path below `src`, or undefined for a package. */
function targetOf(file, source) {
  if (source.startsWith('@/')) return source.slice(2);
  if (!source.startsWith('.')) return undefined;
  // Resolves against a made-up root: `../food/List` in `features/chat/Page.tsx` becomes
  // `features/food/List`. A path that leaves `src` starts with `..`, which `check` skips.
  return path.posix.relative('/src', path.posix.resolve('/src', path.posix.dirname(file), source));
}

/**
 * `features/weight/useWeightGoal` gives `features/weight`, while `ui/display/Icon` gives
 * undefined, because only the two feature folders are split into units.
 */
const featureOf = target => {
  const [folder, feature] = target.split('/');
  return FEATURE_FOLDERS.includes(folder) && feature ? `${folder}/${feature}` : undefined;
};

const sourceFiles = folder =>
  fs.readdirSync(folder, {withFileTypes: true}).flatMap(entry => {
    const file = path.join(folder, entry.name);
    if (entry.isDirectory()) return sourceFiles(file);
    return /\.tsx?$/.test(entry.name) && !/\.(test|generated)\./.test(entry.name) ? [file] : [];
  });

/**
 * Finds static, side-effect and dynamic imports, but only of `@/` paths in single quotes. Relative
 * imports don't reach the graph. `matchAll` needs the `g` flag.
 */
const IMPORTS = /(?:\bfrom|\bimport)\s*\(?\s*'(@\/[^']+)'/g;
let featureImports;

/** The features that each feature imports from. Cached for the run. */
function getFeatureImports(source) {
  // The first call reads the files; later ones return the same map, whatever `source` they pass.
  if (featureImports) return featureImports;
  featureImports = new Map();
  for (const folder of FEATURE_FOLDERS.map(name => path.join(source, name)).filter(name => fs.existsSync(name))) {
    for (const file of sourceFiles(folder)) {
      const feature = featureOf(path.relative(source, file).split(path.sep).join('/'));
      // `set` returns the map, so the second `get` yields the new, empty set.
      const others = featureImports.get(feature) ?? featureImports.set(feature, new Set()).get(feature);
      for (const [, target] of fs.readFileSync(file, 'utf8').matchAll(IMPORTS)) {
        const other = featureOf(target.slice(2));
        if (other && other !== feature) others.add(other);
      }
    }
  }
  return featureImports;
}

/** Returns the chain of imports from one feature to another, if there is one. */
function findImportPath(imports, from, to, passed = new Set([from])) {
  // Searches depth first. The branches share `passed`, so each feature is entered once and a cycle
  // elsewhere can't cause endless recursion. If a imports b and b imports c, the search from a to
  // c returns [a, b, c].
  for (const next of imports.get(from) ?? []) {
    if (next === to) return [from, to];
    if (passed.has(next)) continue;
    passed.add(next);
    const path = findImportPath(imports, next, to, passed);
    if (path) return [from, ...path];
  }
  return undefined;
}

const importDirection = {
  create(context) {
    // Keeps what follows the last `/src/`. A file outside `src` keeps its whole path, so its first
    // part is no known layer and the rule does nothing.
    const file = context.filename.split(path.sep).join('/').split('/src/').pop();
    // Replacing separators keeps the length, so this leaves the path up to and including `src/`.
    const sourceFolder = context.filename.slice(0, -file.length);
    const [folder, feature] = file.split('/');
    if (layerOf(folder) < 0) return {};
    const check = node => {
      // `export const` has no source, and a computed `import()` yields no usable path; both are
      // skipped.
      const target = node.source && targetOf(file, String(node.source.value));
      if (!target || target.startsWith('..')) return;
      const [toFolder, toFeature, ...inside] = target.split('/');
      if (layerOf(toFolder) < 0 || (toFolder === folder && !FEATURE_FOLDERS.includes(folder))) return;
      const isSameFeature = toFolder === folder && toFeature === feature;
      // The import itself leads from this feature to the target, so a chain from the target back
      // to this feature closes the circle.
      const cycle =
        !isSameFeature &&
        featureOf(target) &&
        featureOf(file) &&
        findImportPath(getFeatureImports(sourceFolder), featureOf(target), featureOf(file));
      // At most one report per import, with the layer rule first. `@/features/weight` leaves
      // `inside` empty and passes the second check, while `@/features/weight/Chart` doesn't. A
      // path in `DEEP_IMPORTS` is still checked for a cycle.
      if (layerOf(toFolder) < layerOf(folder)) {
        context.report({
          node,
          message: `${folder}/ may not import from ${toFolder}/: import only from lower layers.`,
        });
      } else if (
        FEATURE_FOLDERS.includes(toFolder) &&
        !isSameFeature &&
        inside.length > 0 &&
        !DEEP_IMPORTS.includes(target)
      ) {
        context.report({
          node,
          message: `Import from '@/${toFolder}/${toFeature}': other features may use only what its index exports.`,
        });
      } else if (cycle) {
        context.report({
          node,
          message: `Circular import: ${[featureOf(file), ...cycle].join(' › ')}. Move what both need to shared/.`,
        });
      }
    };
    return {
      ImportDeclaration: check,
      ExportNamedDeclaration: check,
      ExportAllDeclaration: check,
      ImportExpression: check,
    };
  },
};

/**
 * Has to match the whole string: `#fff` and `rgba(0, 0, 0, 0.5)` match, `1px solid #fff` and `red`
 * don't.
 */
const COLOR = /^(#([0-9a-f]{3,4}){1,2}|(rgb|hsl)a?\(.*\))$/i;

const noRawColors = {
  create: context => ({
    Literal(node) {
      if (typeof node.value === 'string' && COLOR.test(node.value)) {
        context.report({
          node,
          message: 'Use a colour token ("$textPrimary") or useTheme(): raw colours miss the coach’s brand.',
        });
      }
    },
  }),
};

module.exports = {
  meta: {name: 'vexia'},
  rules: {'import-direction': importDirection, 'no-raw-colors': noRawColors},
};
