/*
 * Checks what the nutrition screens say when their content is gone, as opposed to when it failed
 * to load. The first tests open each screen with ids of deleted items, against a backend that
 * reports an error and one that gives null. The last test injects a fault into one field and
 * recovers from it.
 */
import {act, screen} from '@testing-library/react-native';
import type {ComponentType} from 'react';

import {navigationRef} from '@/core/navigation';
import {createDemoBackend} from '@demo/backend';
import {dropErrors} from '@testing/dropErrors';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {MealDetailsScreen} from './meals/details/MealDetailsScreen';
import {MealPlanIntroScreen} from './meals/intro/MealPlanIntroScreen';
import {MealsScreen} from './meals/MealsScreen';
import {ClientRecipeDetailsScreen} from './recipes/own/ClientRecipeDetailsScreen';

/** Some servers respond with null and no error. */
const screens: [string, ComponentType, object][] = [
  ['meal plan', MealsScreen, {mealPlanId: 'gone'}],
  ['meal plan’s introduction', MealPlanIntroScreen, {mealPlanId: 'gone', name: 'Plan'}],
  ['planned meal', MealDetailsScreen, {mealId: 'gone', mealGroupId: 'gone', mealPlanId: 'gone'}],
  ['recipe', MealDetailsScreen, {mealId: 'gone'}],
  ['own recipe', ClientRecipeDetailsScreen, {recipeId: 'gone'}],
];

// Two backends times five screens give ten tests. The table holds functions rather than backends,
// so that each test starts with a fresh one.
describe.each([
  ['an error', createDemoBackend],
  ['null', () => dropErrors(createDemoBackend())],
])('when the server responds with %s', (_response, createBackend) => {
  it.each(screens)('says that a deleted %s is no longer available', async (_, Screen, params) => {
    await renderScreen(Screen, {backend: createBackend(), params});
    expect(await screen.findByText('No longer available')).toBeVisible();
  });
});

it('doesn’t call a meal deleted if only its ingredients failed to load', async () => {
  const backend = createDemoBackend();
  const {mealPlan} = backend.store();
  const [group] = mealPlan.mealGroups!;
  // Fails the ingredients once only, so that the retry further down can succeed.
  backend.faults.add({match: 'PublishedMeal', field: 'meal.ingredients', times: 1});
  const params = {mealId: group!.meals![0]!.id, mealGroupId: group!.id, mealPlanId: mealPlan.id};
  await renderScreen(MealDetailsScreen, {backend, params, leadsTo: ['FoodDiaryScreen']});
  expect(await screen.findByText(/Failed to load/)).toBeVisible();
  // Leaves the screen and opens it again: the retry must still be on offer afterwards. `as never`
  // gets past the typed route names.
  act(() => navigationRef.goBack());
  act(() => navigationRef.navigate('TestedScreen' as never));
  await press('Try again');
  expect(await screen.findByText(group!.meals![0]!.name!)).toBeVisible();
});
