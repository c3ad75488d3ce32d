// The project's own lint rules: what the folders may import, and where colours come from.
const path = require('node:path');

/** From the roof to the ground: a folder imports only from folders below its own. */
const FLOORS = [['app'], ['features', 'coach'], ['shared'], ['ui'], ['core'], ['api', 'i18n', 'platform']];
/** What a room keeps behind a door of its own, because its index is read when the app starts. */
const DOORS = [
  'features/activities/goals/goalProgress',
  'features/activities/goals/TrackingGoalItem',
  'features/activities/overview/sheets/FreeFormTrackerSheet',
  'features/activities/overview/sheets/useActivityBottomSheet',
  'features/activities/overview/trackableActivities',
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

const importDirection = {
  create(context) {
    const file = context.filename.split(path.sep).join('/').split('/src/').pop();
    const [folder, room] = file.split('/');
    if (floorOf(folder) < 0) return {};
    const check = node => {
      const target = node.source && targetOf(file, String(node.source.value));
      if (!target || target.startsWith('..')) return;
      const [toFolder, toRoom, ...inside] = target.split('/');
      if (floorOf(toFolder) < 0 || (toFolder === folder && !HAVE_ROOMS.includes(folder))) return;
      const sameRoom = toFolder === folder && toRoom === room;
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

module.exports = {meta: {name: 'vexia'}, rules: {'import-direction': importDirection, 'no-raw-colors': noRawColors}};
