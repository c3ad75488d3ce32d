/*
 * Makes one field fail for each widget, whichever operation asks for it, and expects the offer to
 * try again. A list that couldn't be loaded must not look like an empty one, or clients would
 * think that their data is gone.
 */
import {screen} from '@testing-library/react-native';

import {ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {getWidget} from './registry';

const {CheckIn, ClientRecipes, Habits, MealPlan, NewLessons, Steps, Todo, WeightGoal, WorkoutPlan} =
  ProfileAppWidgetName;

it.each([
  [CheckIn, 'measurements'],
  [ClientRecipes, 'clientRecipes'],
  [Habits, 'tinyHabits'],
  [MealPlan, 'mealPlans'],
  [NewLessons, 'lessons'],
  [Steps, 'aggregatedLogs'],
  [Todo, 'plannerTasks'],
  [WeightGoal, 'weightGoal'],
  [WorkoutPlan, 'workoutPlans'],
])('the widget "%s" says that its list has failed, not that it is empty', async (name, field) => {
  const backend = createDemoBackend();
  backend.faults.add({match: '*', field});
  await renderScreen(getWidget(name)!, {backend});
  expect(await screen.findByText('Try again')).toBeVisible();
});
