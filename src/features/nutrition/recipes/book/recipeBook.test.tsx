/*
 * Tests the recipe book through rendered screens and widgets against a demo backend. The cases
 * cover the calories on a card, the path of a filter from draft to applied, recovery from failed
 * loads and the choice of categories in a widget. Some cases change the backend's store or add
 * faults, so it is reset before each test.
 */
import {fireEvent, screen, userEvent, waitFor, within} from '@testing-library/react-native';
import {Modal} from 'react-native';

import {navigationRef} from '@/core/navigation';
import {createDemoBackend} from '@demo/backend';
import {stableId} from '@demo/ids';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {RecipeBookMealCard} from '../RecipeBookMealCard';
import {RecipeBookCategoriesWidget} from './RecipeBookCategoriesWidget';
import {RecipeBookScreen} from './RecipeBookScreen';
import {RecipeBookWidget} from './RecipeBookWidget';

const backend = createDemoBackend();
/**
 * Waits for the checkbox, because the tags appear only after the sheet is open and their query has
 * loaded.
 */
const choose = async (name: string) => userEvent.press(await screen.findByRole('checkbox', {name}));

beforeEach(() => backend.reset());

describe('recipe calories', () => {
  const MAIN_MEAL = 'f54fe92e-ed40-11e6-a5bf-fb8e6fb1fbaa';
  // The order matters: breakfast comes before lunch, and the first case below depends on that. The
  // fraction in 400.123 checks that the card shows a rounded value.
  const timingSplitInKcal = [
    {mealTagId: 'breakfast', kcal: 400.123},
    {mealTagId: MAIN_MEAL, kcal: 700},
    {mealTagId: 'lunch', kcal: 600},
  ];
  // Renders one card whose tags and calorie split can vary, while the meal stays the same
  // otherwise.
  const show = (tags: string[], split = timingSplitInKcal) =>
    renderScreen(
      () => (
        <RecipeBookMealCard
          meal={{__typename: 'Meal', id: '1', name: 'Soup', image: null, prepTime: 10, cookingTime: null, tags}}
          timingSplitInKcal={split}
          onPress={jest.fn()}
        />
      ),
      {backend},
    );

  it.each<[string, string[], string]>([
    ['those of the recipe book’s first matching tag', ['lunch', 'breakfast'], '400 calories'],
    ['those of a main meal if no tag matches', ['vegetarian'], '700 calories'],
  ])('are %s', async (_name, tags, calories) => {
    // With the tags lunch and breakfast, the result is 400 and not 600: the order of the split
    // decides, not the order of the meal's tags. "vegetarian" matches no entry, so the 700 of
    // MAIN_MEAL apply.
    await show(tags);
    expect(await screen.findByText(calories)).toBeVisible();
    expect(screen.getByText('10 min')).toBeVisible();
  });

  it('are hidden if the recipe book has none or the client’s settings say so', async () => {
    // The slice leaves just the breakfast entry, so neither the tag nor the MAIN_MEAL fallback
    // finds calories.
    await show(['vegetarian'], timingSplitInKcal.slice(0, 1));
    // Waiting for the name first proves that the card has rendered. Without it, the check for
    // missing calories could pass on an empty screen.
    expect(await screen.findByText('Soup')).toBeVisible();
    expect(screen.queryByText(/calories/)).toBeNull();
    screen.unmount();
    // Lunch has 600 calories in the full split, so here the setting alone can hide them.
    backend.store().clients[0]!.profile.settings!.hideKcalIntakeAndMacros = true;
    await show(['lunch']);
    expect(await screen.findByText('Soup')).toBeVisible();
    expect(screen.queryByText(/calories/)).toBeNull();
  });
});

it('filters recipes by tags only after "Apply"', async () => {
  const pasta = stableId('recipes Pasta');
  await renderScreen(RecipeBookScreen, {backend, params: {categoryId: pasta}, leadsTo: ['MealDetailsScreen']});
  expect(await screen.findByRole('tab', {name: 'Pasta'})).toBeSelected();
  // Remembered to show later that the applied filter removed at least one category.
  const tabs = screen.getAllByRole('tab').length;

  await press('Filter');
  await choose('Vegetarian');
  expect(await screen.findByRole('button', {name: /^Apply \(\d+ recipes\)$/})).toBeVisible();
  // Closing the sheet discards the selection.
  fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose');
  // The sheet has to be gone before "Filter" is pressed again, since the draft is reset on the
  // change from closed to open.
  await waitFor(() => expect(screen.queryByRole('checkbox')).toBeNull());
  await press('Filter');
  expect(await screen.findByRole('checkbox', {name: 'Vegetarian'})).not.toBeChecked();
  // Discarding the draft must also leave the selected page alone, because just applying a filter
  // moves it to "All".
  expect(screen.getByRole('tab', {name: 'Pasta'})).toBeSelected();

  await choose('Vegetarian');
  await press(/^Apply \(/);
  // The old tabs stay visible while the filtered recipes load, so the test waits for the category
  // to disappear.
  await waitFor(() => expect(screen.queryByRole('tab', {name: 'Pasta'})).toBeNull());
  expect(screen.getByRole('tab', {name: 'All'})).toBeSelected();
  expect(screen.getAllByRole('tab').length).toBeLessThan(tabs);
  expect(screen.queryByText('Slow Sunday lasagne')).toBeNull();

  // The name can occur more than once on the screen, and any match opens the same meal.
  await userEvent.press(screen.getAllByText('Red lentil soup')[0]!);
  expect(navigationRef.getCurrentRoute()).toMatchObject({
    name: 'MealDetailsScreen',
    params: {mealId: stableId('meal Red lentil soup')},
  });
});

it.each([{message: 'broken'}, {field: 'recipeBook.categories'}, {field: 'categories.meals'}])(
  'offers to retry when the recipe book fails to load: %j',
  async failure => {
    // Covers a failure of the whole request and of two nested fields. The fault applies once, so
    // the retry succeeds.
    backend.faults.add({match: 'RecipeBookScreen_RecipeBook', ...failure, times: 1});
    await renderScreen(RecipeBookScreen, {backend});
    await press('Try again');
    expect(await screen.findByRole('tab', {name: 'Pasta'})).toBeVisible();
  },
);

it('shows only categories that have an image', async () => {
  const {recipeBook} = backend.store();
  // Gives the first category a tag that the app has no image for. The widget must leave that
  // category out and still show the others.
  recipeBook.categories![0]!.foodTagId = stableId('a tag of tomorrow');
  await renderScreen(RecipeBookCategoriesWidget, {backend, leadsTo: ['RecipeBookScreen']});
  const pasta = await screen.findByRole('button', {name: /Pasta/});
  expect(within(pasta).getByText('3 recipes')).toBeVisible();
  expect(screen.queryByText(recipeBook.categories![0]!.name!)).toBeNull();
  await userEvent.press(pasta);
  // The category ID travels as the route parameter that RecipeBookScreen uses for its first
  // selection.
  expect(navigationRef.getCurrentRoute()?.params).toEqual({categoryId: stableId('recipes Pasta')});
});

// The fault is used up by the first request, so pressing "Try again" loads the meals.
it('loads the widget after a failed first attempt', async () => {
  backend.faults.add({match: 'RecipeBookScreenWidget_RecipeBook', message: 'broken', times: 1});
  await renderScreen(RecipeBookWidget, {backend});
  await press('Try again');
  expect(await screen.findByText('Banana yoghurt bowl')).toBeVisible();
});
