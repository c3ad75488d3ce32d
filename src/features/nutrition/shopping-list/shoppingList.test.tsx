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
import type {MealToShopFor} from './shoppingListMeal';
import {ShoppingListProvider} from './ShoppingListProvider';
import {ShoppingListWidget} from './ShoppingListWidget';
import {useMealServings} from './useMealServings';

const KEY = '@vexia-flow-shopping-list-2-';

const ingredient = (name: string, amount: number) => ({
  foodId: name,
  name,
  amount,
  unitSize: null,
  shoppingCategoryId: null,
});
const pasta: MealToShopFor = {
  id: 'pasta',
  name: 'Pasta',
  nutrients: {protein: 20, carbohydrate: 80, fat: 10},
  ingredients: [ingredient('Tomato', 100), ingredient('Basil', 10)],
};
const salad: MealToShopFor = {...pasta, id: 'salad', name: 'Salad', ingredients: [ingredient('Feta', 50)]};

function MealOnPlan({meal, servings}: {meal: MealToShopFor; servings?: number}) {
  return (
    <ShoppingListButton meal={meal} mealPlanId="plan" mealGroupId="group" servings={servings}>
      <Text>{`${meal.name}: ${useMealServings(meal)}`}</Text>
    </ShoppingListButton>
  );
}

/** A plan, the list and the tab's widget at once, for a client who can go to another coach. */
function Everything() {
  const profile = useProfile();
  const [profileId, setProfileId] = useState('first');
  const other = useMemo(() => ({...profile, profileId}), [profile, profileId]);
  return (
    <ProfileContext value={other}>
      {['first', 'second', ''].map(id => (
        <Button key={id} text={`Coach ${id}`} onPress={() => setProfileId(id)} />
      ))}
      <ShoppingListProvider>
        <MealOnPlan meal={pasta} />
        <MealOnPlan meal={salad} servings={2} />
        <ShoppingListWidget />
        <ShoppingListHeaderRight />
        <ShoppingListScreen />
      </ShoppingListProvider>
    </ProfileContext>
  );
}

const leadsTo = ['ShoppingListScreen', 'MealDetailsScreen'];
const show = () => renderScreen(Everything, {leadsTo});
const rows = (checked: boolean) =>
  screen
    .queryAllByRole('checkbox', {checked})
    .map(row => String(row.props['aria-label'] ?? row.props.accessibilityLabel));
const stored = (profileId: string) =>
  JSON.parse(keyValueStore.get(KEY + profileId) ?? 'null') as {meals: object[]} | null;

beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));
afterEach(() => jest.restoreAllMocks());

it('asks for how many servings, shops for them, and then leads to the list', async () => {
  await show();
  expect(await screen.findByText('No items yet')).toBeVisible();
  await userEvent.press(await screen.findByText('Pasta: 0'));
  const wheel = screen.getByRole('slider', {name: 'Select number of servings'});
  fireEvent(wheel, 'accessibilityAction', {nativeEvent: {actionName: 'increment'}});
  await userEvent.press(screen.getAllByText('Add to list').at(-1)!);
  expect(screen.getByText('Pasta: 2')).toBeVisible();
  expect(screen.getByText('2 servings added to shopping list')).toBeVisible();
  expect(rows(false)).toEqual(['20g Basil', '200g Tomato']);
  expect(screen.getByText('2 items')).toBeVisible();

  await userEvent.press(screen.getByText('Pasta: 2'));
  expect(await screen.findByText('ShoppingListScreen {}')).toBeVisible();
});

it('keeps a list for each coach, and none for nobody', async () => {
  await show();
  await press('Coach ');
  await press('Coach first');
  await userEvent.press(screen.getByText('Salad: 0'));
  await press('Coach second');
  expect(screen.getByText('Salad: 0')).toBeVisible();
  await press('Coach first');
  expect(rows(false)).toEqual(['100g Feta']);
  expect([stored('first')?.meals.length, stored('second')?.meals.length, stored('')]).toEqual([1, 0, null]);
});

it.each(['no JSON', 'null', '[]'])('starts anew where %j is stored', async text => {
  keyValueStore.set(`${KEY}first`, text);
  await show();
  expect(await screen.findByText('No items yet')).toBeVisible();
});

it('takes own items, ticks them, and is all there after a restart', async () => {
  await show();
  await press('Add your own item');
  const field = screen.getByLabelText('Add your own item');
  await userEvent.type(field, '  ');
  await press('Add');
  expect(field).toBeVisible();
  await userEvent.type(field, 'Soap');
  await press('Add');
  expect(screen.getByText('Your items')).toBeVisible();
  expect(screen.queryByText(/make sure you have the spices/)).toBeNull();
  await userEvent.press(screen.getByText('Salad: 0'));
  await userEvent.press(screen.getByText(/Soap/));
  expect([rows(false), rows(true)]).toEqual([['100g Feta'], ['  Soap']]);

  screen.unmount();
  await show();
  await screen.findByText('Salad: 2');
  expect([rows(false), rows(true)]).toEqual([['100g Feta'], ['  Soap']]);

  await press('delete shopping list');
  await press('Delete');
  expect(screen.getByText('No items yet')).toBeVisible();
});

it('takes a meal off the list, and brings it back once', async () => {
  await show();
  await userEvent.press(await screen.findByText('Salad: 0'));
  await userEvent.longPress(screen.getByRole('button', {name: 'Salad, 2x'}));
  await press('Remove from list');
  expect(screen.getByText('Salad: 0')).toBeVisible();
  await userEvent.press(screen.getByText('Undo'));
  expect(screen.getByText('Salad: 2')).toBeVisible();
  expect(screen.queryByText('Undo')).toBeNull();
});

it('keeps the list where there is no room for its steps back', async () => {
  await show();
  await userEvent.press(await screen.findByText('Salad: 0'));
  const write = jest.spyOn(keyValueStore, 'set').mockImplementation((_, text) => !text.includes('"prevState":{'));
  await userEvent.longPress(screen.getByRole('button', {name: 'Salad, 2x'}));
  await press('Remove from list');
  expect(JSON.parse(write.mock.lastCall![1])).toMatchObject({meals: [], prevState: null});
  await userEvent.press(screen.getByText('Undo'));
  expect(screen.getByText('Salad: 2')).toBeVisible();
});

it('reminds of the spices until that was closed on two visits', async () => {
  const seen: boolean[] = [];
  for (const isFirst of [true, false, false]) {
    await show();
    if (isFirst) await userEvent.press(await screen.findByText('Salad: 0'));
    await screen.findByText('Salad: 2');
    seen.push(screen.queryByText(/make sure you have the spices/) !== null);
    if (seen.at(-1)) await press('Close');
    screen.unmount();
  }
  expect(seen).toEqual([true, true, false]);
});

it('counts what is still missing of a food that is partly in the basket', async () => {
  const meals = [{fingerprint: 'salad', meal: salad, servings: 2}];
  const checkedItems = {Feta: {amount: 50}};
  keyValueStore.set(`${KEY}first`, JSON.stringify({meals, checkedItems, freeFormItems: [], prevState: null}));
  await show();
  expect(await screen.findByText('1 item')).toBeVisible();
  expect([rows(false), rows(true)]).toEqual([['50g Feta'], ['50g Feta']]);
});

it('groups by the shelves of the shop that the server knows', async () => {
  const backend = createDemoBackend();
  const [shelf] = backend.store().shoppingCategories;
  for (const {profile} of backend.store().clients) {
    profile.app = {navigationTabs: [{name: 'nutrition', children: [{name: 'shoppingList'}]}]};
  }
  const cheese = {...salad, ingredients: [{...ingredient('Feta', 50), shoppingCategoryId: shelf!.id}]};
  const meals = [cheese, pasta].map(meal => ({fingerprint: meal.id, meal, servings: 1}));
  keyValueStore.set(`${KEY}first`, JSON.stringify({meals, checkedItems: {}, freeFormItems: [], prevState: null}));
  await renderScreen(Everything, {backend, leadsTo});
  expect(await screen.findByText(shelf!.name!)).toBeVisible();
  expect(screen.getByText('Everything else')).toBeVisible();
});
