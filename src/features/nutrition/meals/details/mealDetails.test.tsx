/*
 * Tests the meal screen against a demo backend: loading, changing servings, favourites, logging
 * and adding mode. `open` renders the screen for a meal from the demo plan, and the tests then
 * check both what the user sees and what the backend has stored. Faults, held requests and a
 * replaced `fetch` create the failures. Each test creates its own backend, so changes to its data
 * don't carry over.
 */
import {StackActions} from '@react-navigation/native';
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';
import {addMinutes, setHours} from 'date-fns';

import {navigationRef} from '@/core/navigation';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {getDemoClient} from '@testing/getDemoClient';
import {holdRequest} from '@testing/holdRequest';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {setClock} from '@testing/setClock';

import {MealDetailsScreen} from './MealDetailsScreen';

/**
 * Looks the ids up by name. A missing group or meal throws here, before anything is rendered.
 */
function find(backend: DemoBackend, mealName: string, groupName = 'Dinner') {
  const {mealPlan} = backend.store();
  const group = mealPlan.mealGroups!.find(({name}) => name === groupName)!;
  const meal = group.meals!.find(({name}) => name === mealName)!;
  return {mealId: meal.id, mealGroupId: group.id, mealPlanId: mealPlan.id};
}

/**
 * `params` is spread last, so a test can override the ids or add `onAddFood`. Returns the ids for
 * comparison with stored entries.
 */
async function open(backend: DemoBackend, params: object = {}) {
  const mealLink = find(backend, 'Salmon with broccoli and rice');
  await renderScreen(MealDetailsScreen, {
    backend,
    params: {...mealLink, ...params},
    leadsTo: ['MealDetailsScreen', 'MealRatingScreen', 'FoodDiaryScreen'],
  });
  return mealLink;
}

it('shows the client’s portion of a shared meal', async () => {
  await open(createDemoBackend());
  expect(await screen.findByText('Salmon with broccoli and rice')).toBeVisible();
  // The client's own share, while the ingredient amount below is for one serving.
  expect(screen.getByText('50%')).toBeVisible();
  expect(screen.getByText('1 pc. (125 g)')).toBeVisible();
});

// Covers a request that fails as a whole and a meal that arrives without its ingredients or
// nutrients. All three must end in the same error with a retry.
it.each([{message: 'broken'}, {field: 'meal.ingredients'}, {field: 'meal.nutrients'}])(
  'offers to retry when the meal fails to load: %j',
  async failure => {
    const backend = createDemoBackend();
    // `times: 1` lets the second request through, so the retry succeeds.
    backend.faults.add({match: 'PublishedMeal', ...failure, times: 1});
    await open(backend);
    expect(await screen.findByText(/Failed to load/)).toBeVisible();
    await press('Try again');
    expect(await screen.findByText('Salmon with broccoli and rice')).toBeVisible();
  },
);

it('loads the amounts for other servings and returns to the previous ones after a failure', async () => {
  const backend = createDemoBackend();
  await open(backend);
  // Moves the wheel up from the current number: `choose(2)` at 1 serving selects 3.
  const choose = async (steps: number) => {
    await press(/^Servings/);
    for (let step = 0; step < steps; step++) {
      // Looked up again for each step, because the previous one may have re-rendered the wheel.
      const wheel = screen.getByRole('slider');
      fireEvent(wheel, 'accessibilityAction', {nativeEvent: {actionName: 'increment'}});
    }
    await press('Save');
  };
  await choose(2);
  // Three times the 125 g of one serving.
  expect(await screen.findByText('3 pc. (375 g)')).toBeVisible();
  expect(screen.getByText('Salt **')).toBeVisible();

  // The fault is added after the first change, so it hits the request for 4 servings. The number
  // and the amounts must both stay at 3.
  backend.faults.add({match: 'IngredientTable_MealIngredients', message: 'broken', times: 1});
  await choose(1);
  expect(await screen.findByText('An error occurred')).toBeVisible();
  expect(screen.getByRole('button', {name: 'Servings: 3'})).toBeVisible();
  expect(screen.getByText('3 pc. (375 g)')).toBeVisible();
});

it('adds a favourite after a failed attempt, removes it and undoes the removal', async () => {
  const backend = createDemoBackend();
  const client = getDemoClient(backend);
  // Starts from an empty list, so the assertions can compare it as a whole.
  client.favourites = [];
  const {mealId, mealGroupId, mealPlanId} = await open(backend);
  backend.faults.add({match: 'MealDetailsScreen_FavoriteMeal', message: 'broken', times: 1});
  await press('Favorite');
  expect(await screen.findByText('An error occurred')).toBeVisible();
  // A failed attempt must not leave an entry behind.
  expect(client.favourites).toEqual([]);

  await press('Favorite');
  expect(await screen.findByText('This recipe has been added to favorites')).toBeVisible();
  expect(client.favourites).toEqual([{mealId, mealGroupId, mealPlanId}]);

  await press('Favorite');
  expect(await screen.findByText(/^Recipe removed from favorites/)).toBeVisible();
  expect(client.favourites).toEqual([]);
  // Undo has to send a new request, and no message is awaited here, so the list is polled.
  await press('Undo');
  await waitFor(() => expect(client.favourites).toHaveLength(1));
});

describe('logging a meal', () => {
  /** Opens the servings screen and confirms it through its route callback. */
  const logServings = async (servings: number) => {
    await press('Add to Food diary');
    // The sheet opens after the press, so its items have to be awaited.
    const snacks = await screen.findByRole('button', {name: 'Snacks'});
    // The second tap comes before the re-render.
    act(() => {
      fireEvent.press(snacks);
      fireEvent.press(snacks);
    });
    // Read while the servings screen is still the current route. After going back, these params
    // would be gone from it.
    const {onAddFood} = navigationRef.getCurrentRoute()!.params as {onAddFood: (count: number) => void};
    // Goes back before calling the callback, so logging must work although the servings screen has
    // closed.
    act(() => {
      navigationRef.goBack();
      onAddFood(servings);
    });
    // A single `goBack` leads to the tested screen only if the double tap opened one servings
    // screen.
    expect(navigationRef.getCurrentRoute()?.name).toBe('TestedScreen');
    // Returned so that a test can call the same callback a second time.
    return onAddFood;
  };

  it('adds the servings to today’s diary', async () => {
    const backend = createDemoBackend();
    const client = getDemoClient(backend);
    client.diary = [];
    const mealLink = await open(backend);
    await logServings(1.5);
    expect(await screen.findByText('Meal logged')).toBeVisible();
    // The amount stays fractional, and the metadata must hold all three ids. Other fields of the
    // entry are not compared.
    expect(client.diary).toMatchObject([
      {
        name: 'Salmon with broccoli and rice',
        mealType: 'snack',
        amount: 1.5,
        foodSource: 'vexiaMeal',
        metadata: mealLink,
      },
    ]);
  });

  it('ignores the same servings during the request and logs them again afterwards', async () => {
    const backend = createDemoBackend();
    const client = getDemoClient(backend);
    client.diary = [];
    await open(backend);
    // Holds the response back, so the test can act while the request is running.
    const respond = holdRequest('foodDiaryEntryCreate');
    const onAddFood = await logServings(1);
    // Leaves the screen and opens it again. The button must still be busy, so the running request
    // can't be tracked by the first screen alone.
    act(() => navigationRef.goBack());
    act(() => navigationRef.navigate('TestedScreen' as never));
    expect(await screen.findByRole('button', {name: 'Add to Food diary'})).toBeBusy();
    // Repeats the servings during the request, which must not add a second entry.
    act(() => onAddFood(1));
    respond();
    expect(await screen.findByText('Meal logged')).toBeVisible();
    expect(client.diary).toHaveLength(1);
    // The first request has finished, so the same servings now count as a new entry.
    await logServings(1);
    await waitFor(() => expect(client.diary).toHaveLength(2));
  });

  // Runs after failed tests too, so a changed clock doesn't affect the tests that follow.
  afterEach(() => jest.useRealTimers());

  // Checks both sides of the ten-minute limit: 9 minutes later there is still 1 entry, and 11
  // minutes later there are 2.
  it.each([
    ['a retry within ten minutes of a lost response', 9, 1],
    ['a second helping after more than ten minutes', 11, 2],
  ])('treats logging the same servings again as %s', async (_, minutes, entries) => {
    // Starting at noon keeps both times on the same day, whenever the tests run.
    const noon = setHours(new Date(), 12);
    setClock(noon);
    const backend = createDemoBackend();
    const client = getDemoClient(backend);
    client.diary = [];
    await open(backend);
    const {fetch} = globalThis;
    let isOffline = false;
    // Lets the creation request reach the backend and then drops its response: the entry is
    // stored, but the app sees a network error. Later requests fail as well until `fetch` is
    // restored.
    globalThis.fetch = async (input, init) => {
      if (isOffline) throw new TypeError('Network request failed');
      const response = await fetch(input, init);
      isOffline = String(init?.body).includes('CreateFoodDiaryEntries');
      if (isOffline) throw new TypeError('Network request failed');
      return response;
    };
    await logServings(1);
    expect(await screen.findByText('An error occurred')).toBeVisible();
    // Must be restored before the second attempt, which would otherwise fail without reaching the
    // backend.
    globalThis.fetch = fetch;
    // Reopens the screen, so recognising the retry can't depend on state kept in the component.
    act(() => navigationRef.goBack());
    act(() => navigationRef.navigate('TestedScreen' as never));
    setClock(addMinutes(noon, minutes));
    await logServings(1);
    expect(await screen.findByText('Meal logged')).toBeVisible();
    expect(client.diary).toHaveLength(entries);
  });

  it('offers to retry a failed request after the user has left the screen', async () => {
    const backend = createDemoBackend();
    const client = getDemoClient(backend);
    client.diary = [];
    backend.faults.add({match: 'MealDetailsScreenLogMealButton_CreateFoodDiaryEntries', message: 'broken', times: 1});
    await open(backend);
    await logServings(3);
    expect(await screen.findByText('An error occurred')).toBeVisible();
    // Replaces the meal screen, so the retry has to work without it and still know the meal type
    // and the 3 servings.
    act(() => navigationRef.dispatch(StackActions.replace('FoodDiaryScreen')));
    await press('Try again');
    expect(await screen.findByText('Meal logged')).toBeVisible();
    expect(client.diary).toMatchObject([{mealType: 'snack', amount: 3}]);
  });
});

it('passes the entered servings to `onAddFood` once', async () => {
  const onAddFood = jest.fn();
  // More decimals than are usual for an amount, to show that the field keeps the precision.
  await open(createDemoBackend(), {onAddFood, defaultValues: {servings: 1.2345}, submitButtonText: 'Save'});
  const field = await screen.findByLabelText('Serving size');
  // Not rounded, so saving without a change keeps the amount.
  expect(field).toHaveDisplayValue('1.2345');
  // An empty field is an error at once, without an attempt to save.
  await userEvent.clear(field);
  expect(screen.getByText('Must be larger than 0')).toBeVisible();
  expect(screen.getByRole('button', {name: 'Save'})).toBeDisabled();
  // A comma is accepted as the decimal separator and must arrive as the number 2.5.
  await userEvent.type(field, '2,5');
  const save = screen.getByRole('button', {name: 'Save'});
  // Presses the same element twice without waiting, as in a fast double tap. The second press must
  // be ignored.
  fireEvent.press(save);
  fireEvent.press(save);
  expect(onAddFood).toHaveBeenCalledTimes(1);
  expect(onAddFood).toHaveBeenCalledWith(2.5, expect.objectContaining({name: 'Salmon with broccoli and rice'}));
});
