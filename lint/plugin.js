// The project's own lint rules: what the folders may import, and where colours come from.
const fs = require('node:fs');
const path = require('node:path');

/** From the roof to the ground: a folder imports only from folders below its own. */
const FLOORS = [['app'], ['coach'], ['features'], ['shared'], ['ui'], ['core'], ['api', 'i18n', 'platform']];
/** What a room keeps behind a door of its own, because its index is read when the app starts. */
const DOORS = [
  'features/activities/goals/GoalValue',
  'features/activities/goals/TrackingGoalItem',
  'features/activities/overview/sheets/FreeFormTrackerSheet',
  'features/activities/overview/sheets/useActivityBottomSheet',
  'features/activities/tracking/useStartGPSActivity',
  'features/coach-forms/engine',
  'features/coach-forms/weight-goal/useWeightGoal',
  'features/food-diary/picker/FoodSelector',
  'features/nutrition/meals/log/useLogMeal',
  'features/training/plans/WorkoutSessionCard',
];
const floorOf = folder => FLOORS.findIndex(floor => floor.includes(folder));
const HAVE_ROOMS = ['features', 'coach'];

/** The path below src/ that an import leads to, or nothing for a package. */
function targetOf(file, source) {
  if (source.startsWith('@/')) return source.slice(2);
  if (!source.startsWith('.')) return undefined;
  return path.posix.relative('/src', path.posix.resolve('/src', path.posix.dirname(file), source));
}

const roomOf = target => {
  const [folder, room] = target.split('/');
  return HAVE_ROOMS.includes(folder) && room ? `${folder}/${room}` : undefined;
};

const sourceFiles = folder =>
  fs.readdirSync(folder, {withFileTypes: true}).flatMap(entry => {
    const file = path.join(folder, entry.name);
    if (entry.isDirectory()) return sourceFiles(file);
    return /\.tsx?$/.test(entry.name) && !/\.(test|generated)\./.test(entry.name) ? [file] : [];
  });

const IMPORTS = /(?:\bfrom|\bimport)\s*\(?\s*'(@\/[^']+)'/g;
let roomImports;

/** Which rooms each room imports from. Read once for each run. */
function importsOfRooms(source) {
  if (roomImports) return roomImports;
  roomImports = new Map();
  for (const folder of HAVE_ROOMS.map(name => path.join(source, name)).filter(name => fs.existsSync(name))) {
    for (const file of sourceFiles(folder)) {
      const room = roomOf(path.relative(source, file).split(path.sep).join('/'));
      const others = roomImports.get(room) ?? roomImports.set(room, new Set()).get(room);
      for (const [, target] of fs.readFileSync(file, 'utf8').matchAll(IMPORTS)) {
        const other = roomOf(target.slice(2));
        if (other && other !== room) others.add(other);
      }
    }
  }
  return roomImports;
}

/** The way by which a room needs another, through any number of rooms between them. */
function wayBetween(imports, from, to, passed = new Set([from])) {
  for (const next of imports.get(from) ?? []) {
    if (next === to) return [from, to];
    if (passed.has(next)) continue;
    passed.add(next);
    const way = wayBetween(imports, next, to, passed);
    if (way) return [from, ...way];
  }
  return undefined;
}

const importDirection = {
  create(context) {
    const file = context.filename.split(path.sep).join('/').split('/src/').pop();
    const sourceFolder = context.filename.slice(0, -file.length);
    const [folder, room] = file.split('/');
    if (floorOf(folder) < 0) return {};
    const check = node => {
      const target = node.source && targetOf(file, String(node.source.value));
      if (!target || target.startsWith('..')) return;
      const [toFolder, toRoom, ...inside] = target.split('/');
      if (floorOf(toFolder) < 0 || (toFolder === folder && !HAVE_ROOMS.includes(folder))) return;
      const sameRoom = toFolder === folder && toRoom === room;
      const wayBack =
        !sameRoom &&
        roomOf(target) &&
        roomOf(file) &&
        wayBetween(importsOfRooms(sourceFolder), roomOf(target), roomOf(file));
      if (floorOf(toFolder) < floorOf(folder)) {
        context.report({
          node,
          message: `${folder}/ may not import from ${toFolder}/: imports go down the house, never up.`,
        });
      } else if (HAVE_ROOMS.includes(toFolder) && !sameRoom && inside.length > 0 && !DOORS.includes(target)) {
        context.report({
          node,
          message: `Import from '@/${toFolder}/${toRoom}': another room uses only what its index names.`,
        });
      } else if (wayBack) {
        context.report({
          node,
          message: `The rooms go in a circle: ${[roomOf(file), ...wayBack].join(' › ')}. What both need belongs in shared/.`,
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
