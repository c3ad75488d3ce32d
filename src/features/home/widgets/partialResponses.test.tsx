/*
 * Renders single widgets against the demo backend while a part of the answer fails, and checks
 * what remains on the screen. The tests cover a first load, a widget that is closed and opened
 * again, and a refetch over values that are already displayed. A fault must be added before the
 * request that should meet it, so its place among the rendering and pressing matters.
 */
import {useApolloClient} from '@apollo/client/react';
import {act, screen, userEvent} from '@testing-library/react-native';
import {useState} from 'react';

import {ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {refetchAll} from '@/core/graphql/refetchActive';
import {Button} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {getWidget} from './registry';

const {CheckIn, ClientRecipes, Goals, Habits, MealPlan, NewLessons, Steps, Todo, WeightGoal, WorkoutPlan} =
  ProfileAppWidgetName;
const {RecipeBook, Recipes, Training, TrainingSessions} = ProfileAppWidgetName;

it.each([
  [CheckIn, 'measurements'],
  [ClientRecipes, 'clientRecipes'],
  [Habits, 'tinyHabits'],
  [MealPlan, 'mealPlans'],
  [NewLessons, 'lessons'],
  [RecipeBook, 'recipeBook.categories'],
  [Recipes, 'featuredMeals.meal'],
  [Steps, 'aggregatedLogs'],
  [Todo, 'plannerTasks'],
  [Training, 'workoutPlans'],
  [TrainingSessions, 'featuredSessions.session'],
  [WeightGoal, 'weightGoal'],
  [WorkoutPlan, 'workoutPlans'],
])('the widget "%s" shows an error, not the empty state, if its list fails to load', async (name, field) => {
  const backend = createDemoBackend();
  backend.faults.add({match: '*', field});
  await renderScreen(getWidget(name)!, {backend});
  expect(await screen.findByText('Try again')).toBeVisible();
});

it.each([
  [RecipeBook, 'recipeBook.categories'],
  [TrainingSessions, 'featuredSessions'],
])('the widget "%s" is never empty when it is reopened after an error', async (name, field) => {
  const backend = createDemoBackend();
  backend.faults.add({match: '*', field});
  const Widget = getWidget(name)!;
  function Tab() {
    const [isOpen, setIsOpen] = useState(true);
    return (
      <>
        {isOpen && <Widget />}
        <Button text="Other tab" onPress={() => setIsOpen(!isOpen)} />
      </>
    );
  }
  await renderScreen(Tab, {backend});
  await screen.findByText('Try again');
  await userEvent.press(screen.getByText('Other tab'));
  backend.faults.clear();
  // Keeps the new answer away for a second, so that the next check sees what the reopened widget
  // draws in the meantime.
  backend.faults.add({match: '*', delay: 1000});
  await userEvent.press(screen.getByText('Other tab'));
  // A visible "View all" at this point would mean that the widget drew itself as loaded, using
  // what the failed answer had left behind.
  expect(screen.queryByText('View all')).toBeNull();
  expect(await screen.findByText('View all')).toBeVisible();
});

it.each(['logs', 'logs.stepsCount', 'displayUnit'])(
  'goals keep their values if "%s" is missing after a refetch',
  async field => {
    const backend = createDemoBackend();
    const Widget = getWidget(Goals)!;
    // Set while Tab renders, because the Apollo client is only available to a component below its
    // provider.
    let refetchWidgets: () => void;
    function Tab() {
      const client = useApolloClient();
      refetchWidgets = () => refetchAll(client);
      return <Widget />;
    }
    await renderScreen(Tab, {backend});
    // Reads texts such as "8,000 Steps" in the order of the screen, so a goal that disappears or
    // changes its value makes the comparison fail.
    const amounts = () => screen.getAllByText(/^[\d,]+ (Steps|km|min)$/).map(({props}) => props.children as unknown);
    await screen.findByText('8,000 Steps');
    const before = amounts();
    backend.faults.add({match: 'TrackingGoalsWidget_Goals', field});
    await act(async () => {
      refetchWidgets();
      // Nothing on the screen should change, so there is no text to wait for, and the refetch gets
      // a fixed time instead.
      await new Promise(resolve => setTimeout(resolve, 300));
    });
    expect(amounts()).toEqual(before);
  },
);
