/*
 * Checks the text helpers for the client page with tables of inputs and expected results. The
 * fixtures hold just the fields that the helpers read, and a fixed current time keeps the week
 * counts independent of the day the tests run.
 */
import {getGoalText, getLocationsText, getMacroSplitText, getWeeksLeft} from './clientFacts';

/**
 * Months count from zero, so this is noon on 2 March. An end at 11:00 on 9 March is six full days
 * away and gives 0 weeks; an hour later it is seven days and gives 1.
 */
const now = new Date(2026, 2, 2, 12);
const measurementHistory = [{__typename: 'Measurement' as const, id: '1', metrics: null, measuredAt: null}];
const goal = (type: 'deficit' | 'maintenance' | null) => ({__typename: 'WeightGoal' as const, id: '1', type});

it.each([
  [null, 0],
  [new Date(2026, 1, 1), 0],
  [new Date(2026, 2, 9, 11), 0],
  [new Date(2026, 2, 9, 12), 1],
  [new Date(2026, 2, 16, 11), 1],
  // Includes the change to daylight saving time
  [new Date(2026, 3, 13, 12), 6],
])('counts the weeks until %s as %i', (endAt, weeks) => expect(getWeeksLeft(endAt, now)).toBe(weeks));

// The first case has a valid goal but no measurements, which pins the order of the checks: missing
// measurements win.
it.each([
  [{measurementHistory: [], weightGoal: goal('deficit')}, 'no_measurements'],
  [{measurementHistory, weightGoal: null}, 'no_goal'],
  [{measurementHistory, weightGoal: goal(null)}, 'no_goal'],
  [{measurementHistory, weightGoal: goal('maintenance')}, 'maintain_weight'],
])('returns the text key of the weight goal, case %#', (client, key) => expect(getGoalText(client)).toBe(key));

it.each([
  [null, 'N/A'],
  [[], 'N/A'],
  [['gym', 'home'], 'Gym, home'],
])('formats the locations %j as %s', (locations, text) => expect(getLocationsText(locations, 'N/A')).toBe(text));

const split = {protein: 30, carbohydrate: 40, fat: 30};
const plan = (type: 'macros' | 'calories', entrySplit: typeof split | null) => ({
  macroTiming: {
    __typename: 'MealPlanMacroTiming' as const,
    id: '1',
    name: 'Even',
    macroSplitEntry: {__typename: 'MacroSplitEntry' as const, id: '1', name: 'Balanced', split: entrySplit, type},
  },
});
// A plan with only a calorie goal gives undefined, which hides the row, while a macro plan without
// numbers gives the fallback text.
it.each([
  [undefined, undefined],
  [plan('calories', split), undefined],
  [plan('macros', null), 'No meal plans'],
  [plan('macros', split), 'P:30 C:40 F:30 - Balanced\nEven'],
])('formats the macro split, case %#', (mealPlan, text) =>
  expect(getMacroSplitText(mealPlan, 'No meal plans')).toBe(text),
);
