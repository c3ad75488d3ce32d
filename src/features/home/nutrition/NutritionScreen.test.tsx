/*
 * Renders the nutrition tab with only the client's own recipes on it, once with none and once with
 * one.
 */
import {screen} from '@testing-library/react-native';

import {createDemoBackend} from '@demo/backend';
import {getDemoClient} from '@testing/getDemoClient';
import {renderScreen} from '@testing/renderScreen';

import {NutritionScreen} from './NutritionScreen';

it.each([
  ['shows', 'no', 0],
  ['doesn’t show', 'their own', 1],
])('%s the empty state to a client with %s recipes and nothing from the coach', async (_, _recipes, count) => {
  const backend = createDemoBackend();
  const client = getDemoClient(backend);
  client.recipes = client.recipes.slice(0, count);
  client.profile.app = {navigationTabs: [{name: 'nutrition', children: [{name: 'clientRecipes'}]}]};
  await renderScreen(NutritionScreen, {backend});
  // Wait for loaded content first: the empty state is also absent during loading, so checking its
  // absence straight away would prove nothing.
  await screen.findByText(count ? client.recipes[0]!.name! : 'No recipes yet');
  expect(screen.queryAllByText('No recipes yet')).toHaveLength(count ? 0 : 1);
});
