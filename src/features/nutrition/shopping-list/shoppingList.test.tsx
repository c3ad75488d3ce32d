/*
 * Exercises the shopping list through its user interface: meal buttons, widget, header and list
 * are rendered together under one provider. Tests press what a client would see, then read the
 * result from the checkbox rows, the visible texts or the stored JSON. The key-value store
 * outlives an unmounted screen, so rendering twice within a test acts as a restart. Some tests
 * fill the store before rendering to start from a given list.
 */
import {fireEvent, screen, userEvent} from '@testing-library/react-native';
import {useMemo, useState} from 'react';

import {ProfileContext} from '@/core/profile/ProfileProvider';
import {useProfile} from '@/core/profile/useProfile';
import {keyValueStore} from '@/platform/keyValueStore';
import {Button, Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {ShoppingListHeaderRight} from './list/ShoppingListHeaderRight';
import {ShoppingListScreen} from './list/ShoppingListScreen';
import {ShoppingListButton} from './ShoppingListButton';
import type {ShoppingListMealData} from './shoppingListMeal';
import {ShoppingListProvider} from './ShoppingListProvider';
import {ShoppingListWidget} from './ShoppingListWidget';
import {useMealServings} from './useMealServings';

/**
 * Must match the prefix in `storedShoppingList.ts`. The profile ID is appended to it.
 */
const KEY = '@vexia-flow-shopping-list-2-';

/**
 * The name doubles as the food ID, so checked items can be looked up by name, as in `{Feta:
 * {amount: 50}}`. Without a category ID, the ingredient falls back to the default category.
 */
const ingredient = (name: string, amount: number) => ({
  foodId: name,
  name,
  amount,
  unitSize: null,
  shoppingCategoryId: null,
});
const pasta: ShoppingListMealData = {
  id: 'pasta',
  name: 'Pasta',
  nutrients: {protein: 20, carbohydrate: 80, fat: 10},
  ingredients: [ingredient('Tomato', 100), ingredient('Basil', 10)],
};
/**
 * Has the same nutrients as the pasta. Only the meal ID keeps their fingerprints apart.
 */
const salad: ShoppingListMealData = {...pasta, id: 'salad', name: 'Salad', ingredients: [ingredient('Feta', 50)]};

/**
 * The text shows how many servings are on the list, so "Salad: 0" means that the meal isn't on it.
 * With `servings`, one press adds the meal; without, the client selects the number first.
 */
function MealButton({meal, servings}: {meal: ShoppingListMealData; servings?: number}) {
  return (
    <ShoppingListButton meal={meal} mealPlanId="plan" mealGroupId="group" servings={servings}>
      <Text>{`${meal.name}: ${useMealServings(meal)}`}</Text>
    </ShoppingListButton>
  );
}

/** Meals, shopping list and widget together, with buttons to switch between two coaches. */
function TestScreen() {
  const profile = useProfile();
  const [profileId, setProfileId] = useState('first');
  // Keeps the context value identical until the profile or the ID changes. Otherwise each render
  // would hand a new object to everything that reads the context.
  const other = useMemo(() => ({...profile, profileId}), [profile, profileId]);
  // The empty ID stands for a missing profile. Its button is labelled "Coach " with a trailing
  // space, which the test has to include.
  return (
    <ProfileContext value={other}>
      {['first', 'second', ''].map(id => (
        <Button key={id} text={`Coach ${id}`} onPress={() => setProfileId(id)} />
      ))}
      <ShoppingListProvider>
        <MealButton meal={pasta} />
        <MealButton meal={salad} servings={2} />
        <ShoppingListWidget />
        <ShoppingListHeaderRight />
        <ShoppingListScreen />
      </ShoppingListProvider>
    </ProfileContext>
  );
}

const leadsTo = ['ShoppingListScreen', 'MealDetailsScreen'];
const show = () => renderScreen(TestScreen, {leadsTo});
/**
 * Labels of the checked or unchecked rows in the order of display. Gives an empty array if there
 * are none.
 */
const rows = (checked: boolean) =>
  screen
    .queryAllByRole('checkbox', {checked})
    .map(row => String(row.props['aria-label'] ?? row.props.accessibilityLabel));
/**
 * A missing key gives null instead of a parsing error, which tells "never stored" from "stored as
 * empty".
 */
const stored = (profileId: string) =>
  JSON.parse(keyValueStore.get(KEY + profileId) ?? 'null') as {meals: object[]} | null;

// Without this, a list stored by one test would be restored in the next.
beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));
// Undoes the replaced `set` of the test about full storage, even if that test fails.
afterEach(() => jest.restoreAllMocks());

it('adds the selected servings of a meal, then opens the list', async () => {
  await show();
  expect(await screen.findByText('No items yet')).toBeVisible();
  await userEvent.press(await screen.findByText('Pasta: 0'));
  const wheel = screen.getByRole('slider', {name: 'Select number of servings'});
  fireEvent(wheel, 'accessibilityAction', {nativeEvent: {actionName: 'increment'}});
  // The text occurs more than once at this point, so the last match is pressed.
  await userEvent.press(screen.getAllByText('Add to list').at(-1)!);
  expect(screen.getByText('Pasta: 2')).toBeVisible();
  expect(screen.getByText('2 servings added to shopping list')).toBeVisible();
  // Two servings of 10 g and 100 g. Basil comes first because rows are sorted by name.
  expect(rows(false)).toEqual(['20g Basil', '200g Tomato']);
  expect(screen.getByText('2 items')).toBeVisible();

  // The meal is on the list now, so the same button opens the list instead of adding servings
  // again.
  await userEvent.press(screen.getByText('Pasta: 2'));
  expect(await screen.findByText('ShoppingListScreen {}')).toBeVisible();
});

it('stores a separate list per coach, and none without a profile', async () => {
  await show();
  await press('Coach ');
  await press('Coach first');
  await userEvent.press(screen.getByText('Salad: 0'));
  await press('Coach second');
  expect(screen.getByText('Salad: 0')).toBeVisible();
  await press('Coach first');
  expect(rows(false)).toEqual(['100g Feta']);
  // The second coach has a stored list without meals, whereas nothing may be written under the
  // empty ID.
  expect([stored('first')?.meals.length, stored('second')?.meals.length, stored('')]).toEqual([1, 0, null]);
});

// The first value can't be parsed. The other two are valid JSON, but not an object with the fields
// of a list.
it.each(['no JSON', 'null', '[]'])('starts with an empty list if the stored value is %j', async text => {
  keyValueStore.set(`${KEY}first`, text);
  await show();
  expect(await screen.findByText('No items yet')).toBeVisible();
});

it('restores own items and checked items after a restart', async () => {
  await show();
  await press('Add your own item');
  const field = screen.getByLabelText('Add your own item');
  // A name of blanks only isn't accepted, so the field stays open.
  await userEvent.type(field, '  ');
  await press('Add');
  expect(field).toBeVisible();
  await userEvent.type(field, 'Soap');
  await press('Add');
  expect(screen.getByText('Your items')).toBeVisible();
  // An own item alone doesn't bring up the reminder about spices.
  expect(screen.queryByText(/make sure you have the spices/)).toBeNull();
  await userEvent.press(screen.getByText('Salad: 0'));
  await userEvent.press(screen.getByText(/Soap/));
  expect([rows(false), rows(true)]).toEqual([['100g Feta'], ['  Soap']]);

  // Unmounting discards the provider's state, so the second render has to get the list from
  // storage.
  screen.unmount();
  await show();
  await screen.findByText('Salad: 2');
  expect([rows(false), rows(true)]).toEqual([['100g Feta'], ['  Soap']]);

  await press('delete shopping list');
  await press('Delete');
  expect(screen.getByText('No items yet')).toBeVisible();
});

it('removes a meal and undoes the removal once', async () => {
  await show();
  await userEvent.press(await screen.findByText('Salad: 0'));
  await userEvent.longPress(screen.getByRole('button', {name: 'Salad, 2x'}));
  await press('Remove from list');
  expect(screen.getByText('Salad: 0')).toBeVisible();
  await userEvent.press(screen.getByText('Undo'));
  expect(screen.getByText('Salad: 2')).toBeVisible();
  // The restored state was saved before any other removal. Its own `prevState` is null, which
  // leaves nothing more to undo.
  expect(screen.queryByText('Undo')).toBeNull();
});

it('saves the list without undo steps if storage is full', async () => {
  await show();
  await userEvent.press(await screen.findByText('Salad: 0'));
  // Simulates full storage by refusing each text with an undo step. The list before the removal
  // has none, so only the write after the removal has to be repeated.
  const write = jest.spyOn(keyValueStore, 'set').mockImplementation((_, text) => !text.includes('"prevState":{'));
  await userEvent.longPress(screen.getByRole('button', {name: 'Salad, 2x'}));
  await press('Remove from list');
  expect(JSON.parse(write.mock.lastCall![1])).toMatchObject({meals: [], prevState: null});
  // Undo still works because the step is missing only from storage, not from the state in memory.
  await userEvent.press(screen.getByText('Undo'));
  expect(screen.getByText('Salad: 2')).toBeVisible();
});

it('shows the reminder about spices until it has been closed twice', async () => {
  const wasReminderVisible: boolean[] = [];
  for (const isFirst of [true, false, false]) {
    await show();
    // The meal is added in the first round only. Later rounds restore it from storage.
    if (isFirst) await userEvent.press(await screen.findByText('Salad: 0'));
    await screen.findByText('Salad: 2');
    wasReminderVisible.push(screen.queryByText(/make sure you have the spices/) !== null);
    // The first close stores "true", which keeps the reminder; the second stores "false", which
    // hides it in the third round.
    if (wasReminderVisible.at(-1)) await press('Close');
    screen.unmount();
  }
  expect(wasReminderVisible).toEqual([true, true, false]);
});

it('splits a partly checked item into two rows', async () => {
  // Two servings need 100 g of feta. With 50 g checked, 50 g stay open, yet the widget counts a
  // single item.
  const meals = [{fingerprint: 'salad', meal: salad, servings: 2}];
  const checkedItems = {Feta: {amount: 50}};
  keyValueStore.set(`${KEY}first`, JSON.stringify({meals, checkedItems, freeFormItems: [], prevState: null}));
  await show();
  expect(await screen.findByText('1 item')).toBeVisible();
  expect([rows(false), rows(true)]).toEqual([['50g Feta'], ['50g Feta']]);
});

it('groups items by the server’s shopping categories', async () => {
  const backend = createDemoBackend();
  const [category] = backend.store().shoppingCategories;
  for (const {profile} of backend.store().clients) {
    profile.app = {navigationTabs: [{name: 'nutrition', children: [{name: 'shoppingList'}]}]};
  }
  // Only the cheese has one of the server's categories. The pasta's ingredients have none and end
  // up under "Everything else".
  const cheese = {...salad, ingredients: [{...ingredient('Feta', 50), shoppingCategoryId: category!.id}]};
  const meals = [cheese, pasta].map(meal => ({fingerprint: meal.id, meal, servings: 1}));
  keyValueStore.set(`${KEY}first`, JSON.stringify({meals, checkedItems: {}, freeFormItems: [], prevState: null}));
  await renderScreen(TestScreen, {backend, leadsTo});
  expect(await screen.findByText(category!.name!)).toBeVisible();
  expect(screen.getByText('Everything else')).toBeVisible();
});
