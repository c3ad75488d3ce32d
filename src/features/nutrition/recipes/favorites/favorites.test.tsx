/*
 * Renders the favourites screen against a demo backend and checks its tabs, the route parameters
 * that a pressed meal leads to and the number of list requests. Both tests share the backend,
 * which is reset before each one, so that data changed in one doesn't reach the other.
 */
import {screen, userEvent, waitFor} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import {createDemoBackend} from '@demo/backend';
import {stableId} from '@demo/ids';
import {renderScreen} from '@testing/renderScreen';

import {MealsFavoritesScreen} from './MealsFavoritesScreen';

const backend = createDemoBackend();
const openTab = async (name: string) => userEvent.press(await screen.findByRole('tab', {name}));
const openMeal = async (name: RegExp) => userEvent.press(await screen.findByRole('button', {name}));

beforeEach(() => backend.reset());

it('shows a tab per meal group and one for the recipe book, and loads only the open one', async () => {
  const sent = jest.spyOn(backend, 'fetch');
  // Counts afresh on each call, over everything sent since the spy was set. It relies on the
  // operation's name being part of the request URL.
  const getRequests = () =>
    sent.mock.calls.filter(([request]) => (request as Request).url.includes('MealsFavoritesScreen_FavoriteMeals'));
  await renderScreen(MealsFavoritesScreen, {backend, leadsTo: ['MealDetailsScreen']});

  // A favourite that the coach has removed from the plan.
  await openMeal(/^Chocolate banana cream/);
  expect(navigationRef.getCurrentRoute()?.params).toEqual({
    mealId: stableId('meal Chocolate banana cream'),
    mealGroupId: stableId('meal group Breakfast'),
    mealPlanId: backend.store().mealPlan.id,
    existsOnActiveMealPlan: false,
  });
  // The screen has several tabs by now, but only the open one has asked for its meals.
  expect(getRequests()).toHaveLength(1);
  navigationRef.goBack();

  await openTab('Recipe book');
  await openMeal(/Apple with peanut butter/);
  // A meal from the recipe book belongs to no meal group or plan, so its ID is the only parameter.
  expect(navigationRef.getCurrentRoute()?.params).toEqual({mealId: stableId('meal Apple with peanut butter')});
  expect(getRequests()).toHaveLength(2);
});

it('shows an empty state without favourites', async () => {
  backend.store().clients[0]!.favourites = [];
  await renderScreen(MealsFavoritesScreen, {backend});
  expect(await screen.findByText('No favorited meals yet')).toBeVisible();
  await waitFor(() => expect(screen.queryByRole('tab')).toBeNull());
});
