/*
 * Tests the food diary and its widget by what the client sees and what the demo backend has stored
 * afterwards. A test fills the diary with createBackendWith, renders the screen with that backend
 * and reads with getRoute where a tap has led. The editors aren't operated: the test calls the
 * callback in their parameters as they would. Faults make a request fail or wait, so they are
 * added before the action that sends it.
 */
import {useQuery} from '@apollo/client/react';
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';
import {addDays, format} from 'date-fns';
import {useState} from 'react';
import {Dimensions} from 'react-native';

import {FoodSelectorRecents_RecentsDocument as RecentsDocument} from '@/api/operations/food-diary/LogFood.generated';
import type {FoodDiaryMealType} from '@/api/schemaTypes.generated';
import {navigationRef} from '@/core/navigation';
import {triggerRetry} from '@/core/retryTrigger';
import {getStartOfDateInUTC} from '@/i18n';
import {Text, Toast} from '@/ui';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {getDemoClient} from '@testing/getDemoClient';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {FoodDiaryScreen} from './FoodDiaryScreen';
import {FoodDiaryScreenProgress} from './FoodDiaryScreenProgress';
import {FoodDiaryWidget} from './FoodDiaryWidget';

const editors = ['FoodDetailsScreen', 'IngredientEditorScreen', 'QuickAddScreen', 'MealDetailsScreen'];
const leadsTo = ['LogFoodScreen', ...editors];
/**
 * Taken once, so that the entries and the expectations count from the same moment.
 */
const today = new Date();
/**
 * Counts backwards: 1 is yesterday, -2 the day after tomorrow.
 */
const getDay = (daysAgo: number) => getStartOfDateInUTC(addDays(today, -daysAgo)).toISOString();

type StoredEntry = ReturnType<typeof getDemoClient>['diary'][number];
/**
 * Only the name is required. The day is given by its distance from today instead of a date.
 */
interface Logged extends Partial<Omit<StoredEntry, 'day' | 'mealType'>> {
  name: string;
  daysAgo?: number;
  /**
   * Accepts the plain values of the enum, such as 'lunch'.
   */
  mealType?: `${FoodDiaryMealType}`;
}

/** The client has logged only these entries. */
function createBackendWith(...entries: Logged[]) {
  const backend = createDemoBackend();
  const records = getDemoClient(backend);
  // Fixed because the tests look for it in texts such as "300 of 2,000 kcal".
  records.dailyIntake = {...records.dailyIntake, kcal: 2000};
  // The name is also the id, so entries with the same name need an id of their own. The given
  // values come last and replace the defaults, even with null. Without any, an entry is a lunch of
  // 100 kcal today.
  records.diary = entries.map(({daysAgo = 0, mealType = 'lunch', ...entry}) => ({
    id: entry.name,
    day: getDay(daysAgo).slice(0, 10),
    createdAt: today.toISOString(),
    mealType,
    kcal: 100,
    amount: 1,
    amountUnit: 'serving',
    macros: {protein: 10, fat: 5, carbohydrate: 20},
    foodSource: 'quickAdd',
    metadata: {__typename: 'QuickAddMetadata'},
    ...entry,
  }));
  return backend;
}

const open = async (backend: DemoBackend, params?: object) => renderScreen(FoodDiaryScreen, {backend, params, leadsTo});
/**
 * Makes the length of the recent foods visible as text, to see whether a deletion reaches that
 * list too.
 */
const Recents = () => {
  const {data} = useQuery(RecentsDocument, {variables: {input: {limit: 20, offset: 0}}});
  return <Text>{`${data?.me?.profile?.foodDiaryRecents?.length} recents`}</Text>;
};
/**
 * The type is asserted, not checked: onAddFood is there only after a tap on an entry has opened
 * its editor.
 */
const getRoute = () =>
  navigationRef.getCurrentRoute() as {name: string; params: {onAddFood: (...picked: unknown[]) => void}};
/** Swipes the pager below the calendar strip by this many days. */
function swipe(count: number) {
  const {width, height} = Dimensions.get('window');
  // A string as type marks a host component, and a contentOffset one that scrolls. The pager comes
  // after the calendar strip, so the last match is taken.
  const pager = screen.UNSAFE_root.findAll(({type, props}) => typeof type === 'string' && props.contentOffset).at(-1)!;
  // The target is counted from the offset in the props, not from the last swipe: swipe(0) after
  // swipe(-1) leads back to today.
  const nativeEvent = {
    contentOffset: {x: pager.props.contentOffset.x + count * width, y: 0},
    contentSize: {width: 735 * width, height},
    layoutMeasurement: {width, height},
  };
  // The sizes come before the scroll, because a position means a page only in relation to the
  // width. The end of the momentum comes last and completes the swipe.
  fireEvent(pager, 'layout', {nativeEvent: {layout: {x: 0, y: 0, width, height}}});
  fireEvent(pager, 'contentSizeChange', nativeEvent.contentSize.width, height);
  fireEvent.scroll(pager, {nativeEvent});
  fireEvent(pager, 'momentumScrollEnd', {nativeEvent});
}

it('shows the total of each meal and of the day', async () => {
  await open(
    createBackendWith(
      {name: 'Soup', kcal: 120.4, amount: 2 / 3},
      {name: 'Bread', kcal: 80.4, amount: 1.1 * 3, amountUnit: 'slice'},
      {name: 'Crisps', mealType: 'snack', kcal: 99.6, amount: 0, amountUnit: 'gram'},
      {name: 'Cake', daysAgo: 1},
    ),
  );
  // Lunch: 120.4 + 80.4 = 200.8.
  expect(await screen.findByText('201 calories')).toBeVisible();
  // The day: 200.8 + 99.6 = 300.4, without the cake from yesterday.
  expect(screen.getByText('300 of 2,000 kcal')).toBeVisible();
  // In floating point, 1.1 * 3 is slightly more than 3.3, and 2 / 3 has no end, so both amounts
  // show the rounding.
  expect(screen.getByText('3.3 slices • 80 calories')).toBeVisible();
  expect(screen.getByText('0.67 servings • 120 calories')).toBeVisible();
  // Once as the total of the snacks and once in the row of the crisps, whose amount of 0 is left
  // out.
  expect(screen.getAllByText('100 calories')).toHaveLength(2);
  // Breakfast and dinner, which have no entries.
  expect(screen.getAllByText('0 calories')).toHaveLength(2);
  expect(screen.queryByText('Cake')).toBeNull();
});

// In each row: the title, the goal, the protein of each entry, the text and the percentage. The
// first has 75.4 of 150.6 g, which is half; in the second, 180.4 of 150 g stops at 100. The last
// two cover a goal of 0 with and without food.
it.each([
  ['150.6 g', 150.6, [45.4, 30], '75 / 151 g', 50],
  ['exceeded', 150, [180.4], '180 / 150 g', 100],
  ['unknown, without entries', undefined, [], '0 / 0 g', 0],
  ['unknown', undefined, [1], '1 / 0 g', 100],
])('shows the progress of a nutrient if its goal is %s', async (_, proteinGrams, eaten, text, now) => {
  const foodDiary = eaten.map((protein, id) => ({
    __typename: 'FoodDiaryEntry' as const,
    id: String(id),
    kcal: 100,
    macros: {__typename: 'Macros' as const, protein, fat: null, carbohydrate: null},
  }));
  const goals = {
    __typename: 'FoodDiaryGoals' as const,
    kcal: 2000,
    proteinGrams: proteinGrams ?? 0,
    fatGrams: 0,
    carbGrams: 0,
  };
  // An unknown goal means no profile at all, so the 0 above isn't what the component gets.
  const profile = proteinGrams ? {__typename: 'Profile' as const, foodDiaryGoals: goals} : undefined;
  await renderScreen(() => <FoodDiaryScreenProgress foodDiary={foodDiary} profile={profile} />);
  const bar = await screen.findByRole('progressbar', {name: 'Protein'});
  expect(bar).toHaveAccessibilityValue({text, now});
});

it('compares each nutrient with its own goal', async () => {
  await open(createBackendWith({name: 'Soup'}));
  // Amounts and goals all differ, so a nutrient that is compared with the goal of another fails.
  // The amounts are the defaults of createBackendWith.
  for (const [name, text] of [
    ['Protein', '10 / 146 g'],
    ['Carbs', '20 / 195 g'],
    ['Fat', '5 / 68 g'],
  ]) {
    // The goals have a query of their own and can come after the entries; until then the bars show
    // a goal of 0.
    await waitFor(() => expect(screen.getAllByRole('progressbar', {name})[0]).toHaveAccessibilityValue({text}));
  }
});

it('logs food to the displayed day', async () => {
  const onFoodLogged = jest.fn();
  const backend = createBackendWith({name: 'Soup'}, {name: 'Cake', daysAgo: 1});
  await open(backend, {onFoodLogged});
  expect(await screen.findByText('Soup')).toBeVisible();
  const day = addDays(today, -1);
  swipe(-1);
  expect(await screen.findByText('Cake')).toBeVisible();
  // Pressed only once the cake is visible, as the button has to belong to yesterday's page.
  await press('Log, Dinner');
  expect(getRoute()).toMatchObject({
    name: 'LogFoodScreen',
    params: {mealType: 'dinner', logDate: getStartOfDateInUTC(day), showToastAfterLogging: false, onFoodLogged},
  });
});

it('opens the day that is selected in the calendar strip', async () => {
  // In the same week
  const daysAgo = today.getDay() > 1 ? 2 : -2;
  // From Tuesday on, the cake is two days back, on Sunday at the earliest; on Sunday and Monday it
  // is two days ahead. Either way the day can be pressed without moving the strip to another week.
  await open(createBackendWith({name: 'Soup'}, {name: 'Cake', daysAgo}));
  expect(await screen.findByText('Soup')).toBeVisible();
  const name = format(addDays(today, -daysAgo), 'EEEE, MMMM d');
  await press(name);
  expect(await screen.findByText('Cake')).toBeVisible();
  expect(screen.getByRole('button', {name})).toBeSelected();
});

it('shows an error if a day fails to load, and keeps loaded days', async () => {
  const backend = createBackendWith({name: 'Soup'}, {name: 'Cake', daysAgo: 1});
  // Only one request fails, so the retry succeeds.
  backend.faults.add({match: 'FoodDiaryScreen_EntriesQuery', message: 'broken', times: 1});
  await open(backend);
  const retry = await screen.findByRole('button', {name: /Failed to load/});
  expect(screen.getByRole('button', {name: 'Log, Lunch'})).toBeVisible();
  // A total of 0 would present the failed day as an empty one.
  expect(screen.queryByText(/^0/)).toBeNull();
  await userEvent.press(retry);
  expect(await screen.findByText('Soup')).toBeVisible();
  expect(screen.getByText('100 of 2,000 kcal')).toBeVisible();

  // Without a limit, the fault stays for the rest of the test. Yesterday can't be loaded any more,
  // while today has to come from what was loaded before.
  backend.faults.add({match: '*', message: 'broken'});
  swipe(-1);
  expect(await screen.findByRole('button', {name: /Failed to load/})).toBeVisible();
  swipe(0);
  await waitFor(() => expect(screen.queryByRole('button', {name: /Failed to load/})).toBeNull());
  expect(screen.getByText('Soup')).toBeVisible();
});

it('shows an error, not an empty day, if the server can’t read the diary, even after reopening', async () => {
  const backend = createBackendWith({name: 'Soup'});
  const records = getDemoClient(backend);
  const {diary} = records;
  const throwError = () => {
    throw new Error('The table is locked');
  };
  // Each read of the diary now throws inside the backend. The property must be configurable, or it
  // couldn't be defined again below.
  Object.defineProperty(records, 'diary', {get: throwError, configurable: true});
  // A new key mounts the screen afresh while the client around it stays, as when the diary is
  // closed and opened again. What the first visit left in the cache must not pass for an empty
  // day.
  const Diary = () => {
    const [visit, setVisit] = useState(0);
    return (
      <>
        <Text onPress={() => setVisit(visit + 1)}>Open again</Text>
        <FoodDiaryScreen key={visit} />
      </>
    );
  };
  await renderScreen(Diary, {backend, leadsTo});
  expect(await screen.findByRole('button', {name: /Failed to load/})).toBeVisible();
  await userEvent.press(screen.getByText('Open again'));
  const retry = await screen.findByRole('button', {name: /Failed to load/});
  // The backend can read the diary again before the retry is pressed.
  Object.defineProperty(records, 'diary', {value: diary, writable: true});
  await userEvent.press(retry);
  expect(await screen.findByText('Soup')).toBeVisible();
  expect(screen.queryByRole('button', {name: /Failed to load/})).toBeNull();
});

describe('diary entry', () => {
  // The metadata tells where a food came from, and with that which editor opens.
  const food = {__typename: 'VexiaIngredientMetadata', id: 'ingredient'} as const;
  const product = {__typename: 'OpenFoodFactsFoodMetadata', barcode: '5701'} as const;
  const meal = {__typename: 'VexiaMealMetadata', mealId: 'meal', mealGroupId: 'group', mealPlanId: 'plan'} as const;
  const macros = {protein: 1, fat: 2, carbohydrate: 3};
  // The arguments of onAddFood: the food with the nutrients for the whole amount, the unit and the
  // amount.
  const picked = [{kcalForAmount: 250, macrosForAmount: macros}, 'gram', 80];

  // In each row: the title, the entry, the screen that opens, its parameters, the arguments for
  // its callback and what is stored in the end. An entry without an amount is opened as 1 serving.
  // The meal gives only servings, so everything is scaled by 3 / 2: 600 kcal become 900, and 10 g
  // of protein 15.
  it.each<[string, Logged, string, object, unknown[], object]>([
    [
      'from the catalogue',
      {name: 'Oats', amount: null, amountUnit: null, metadata: food},
      'FoodDetailsScreen',
      {title: 'Oats', id: 'ingredient', submitButtonText: 'Save', amountOverride: {amount: 1, amountUnit: 'serving'}},
      picked,
      {kcal: 250, macros, amount: 80, amountUnit: 'gram'},
    ],
    [
      'from quick add',
      {name: 'Cake', kcal: 12.5},
      'QuickAddScreen',
      {defaultValues: {name: 'Cake', calories: '12.5', protein: '10', carbs: '20', fat: '5'}, isNameLocked: true},
      [picked[0], 'serving', 1],
      {kcal: 250, macros, amount: 1, amountUnit: 'serving'},
    ],
    [
      'from a meal plan',
      {name: 'Stew', kcal: 600, amount: 2, metadata: meal},
      'MealDetailsScreen',
      {mealId: 'meal', mealGroupId: 'group', mealPlanId: 'plan', defaultValues: {servings: 2}},
      [3],
      {kcal: 900, macros: {protein: 15, fat: 7.5, carbohydrate: 30}, amount: 3, amountUnit: 'serving'},
    ],
  ])('%s opens the matching editor', async (_, entry, name, params, chosen, changed) => {
    const backend = createBackendWith(entry);
    await open(backend);
    await userEvent.press(await screen.findByText(entry.name));
    expect(getRoute()).toMatchObject({name, params});
    const {onAddFood} = getRoute().params;
    // The order of an editor: it hands over the choice, then closes.
    act(() => {
      onAddFood(...chosen);
      navigationRef.goBack();
    });
    expect(await screen.findByText('Log updated')).toBeVisible();
    expect(getDemoClient(backend).diary[0]).toMatchObject(changed);
    // The total of the day has to follow the stored calories, as this is the only entry.
    expect(screen.getByText(`${getDemoClient(backend).diary[0]!.kcal} of 2,000 kcal`)).toBeVisible();
  });

  it('shows no error if it is deleted during its update', async () => {
    const backend = createBackendWith({name: 'Oats', metadata: food});
    await open(backend);
    await userEvent.press(await screen.findByText('Oats'));
    // The update is answered with an error after 600 ms, which leaves time to delete the entry in
    // between.
    backend.faults.add({match: 'FoodDiaryScreenMeal_UpdateEntry', delay: 600, message: 'Not found', times: 1});
    const {onAddFood} = getRoute().params;
    // Spied on before the update starts, so that no toast is missed.
    const showToast = jest.spyOn(Toast, 'show');
    act(() => {
      onAddFood(picked[0], 'gram', 80);
      navigationRef.goBack();
    });
    await press('Delete, Oats');
    await waitFor(() => expect(getDemoClient(backend).diary).toEqual([]));
    // Outlasts the 600 ms. Without this wait, the expectations below would be met before the error
    // has even arrived.
    await act(async () => new Promise(resolve => setTimeout(resolve, 800)));
    expect(screen.queryByText('Oats')).toBeNull();
    expect(showToast).not.toHaveBeenCalled();
    showToast.mockRestore();
  });

  it('looks up a scanned product only once on a double tap', async () => {
    const {fetch} = globalThis;
    await open(createBackendWith({name: 'Cereal', amount: 2, metadata: product}, {name: 'Cake'}));
    const row = await screen.findByText('Cereal');
    // Keeps the lookup pending until the test answers it, so that both taps fall into the same
    // lookup.
    let answer: (response: Response) => void = jest.fn();
    const fetchProduct = jest.fn(() => new Promise<Response>(resolve => (answer = resolve)));
    // The fetch in use after rendering still gets the requests that aren't for a product. The one
    // kept before rendering is put back at the end.
    const toBackend = globalThis.fetch;
    globalThis.fetch = (input, init) => (String(input).includes('/product/') ? fetchProduct() : toBackend(input, init));
    await userEvent.press(row);
    await userEvent.press(row);
    expect(fetchProduct).toHaveBeenCalledTimes(1);
    // 400 kcal per 100 g make 120 for a serving of 30 g, and 240 for the 2 servings of the entry.
    const found = {product_name: 'Cereal', serving_quantity: 30, nutriments: {'energy-kcal_100g': 400}};
    await act(async () => answer(new Response(JSON.stringify({product: found}))));
    expect(getRoute()).toMatchObject({
      name: 'IngredientEditorScreen',
      params: {title: 'Cereal', submitButtonText: 'Save', showGrams: true, initialValues: {amount: 2, kcal: 240}},
    });
    globalThis.fetch = fetch;
  });

  it('shows the new amount before the server responds', async () => {
    const backend = createBackendWith({name: 'Oats', metadata: food});
    await open(backend);
    await userEvent.press(await screen.findByText('Oats'));
    // Added once the editor is open, and long enough to look at the row while the update is under
    // way.
    backend.faults.add({match: 'FoodDiaryScreenMeal_UpdateEntry', delay: 1500, times: 1});
    const {onAddFood} = getRoute().params;
    act(() => {
      onAddFood(picked[0], 'gram', 80);
      navigationRef.goBack();
    });
    expect(await screen.findByText('80 grams • 250 calories')).toBeVisible();
    // The toast follows the response, so its absence shows that the new amount didn't wait for it.
    expect(screen.queryByText('Log updated')).toBeNull();
  });

  it('restores the old amount when an update fails, and keeps the latest of two updates', async () => {
    const backend = createBackendWith({name: 'Oats', metadata: food});
    await open(backend);
    await userEvent.press(await screen.findByText('Oats'));
    // Kept before going back, because the current route is then the diary, which has no such
    // callback.
    const {onAddFood} = getRoute().params;
    act(() => navigationRef.goBack());
    backend.faults.add({match: 'FoodDiaryScreenMeal_UpdateEntry', message: 'broken', times: 1});
    act(() => onAddFood(...picked));
    expect(await screen.findByText('An error occurred. Please try again.')).toBeVisible();
    // The defaults of createBackendWith, as before the failed update.
    expect(screen.getByText('1 serving • 100 calories')).toBeVisible();
    // The second update starts before the first is answered. The calories are the same in both, so
    // the amount tells which one has won.
    act(() => {
      onAddFood(picked[0], 'gram', 80);
      onAddFood(picked[0], 'gram', 90);
    });
    expect(await screen.findByText('90 grams • 250 calories')).toBeVisible();
  });

  it('disappears once the network is back if the response to its deletion was lost', async () => {
    const backend = createBackendWith({name: 'Soup'}, {name: 'Cake'});
    await open(backend);
    await screen.findByText('Cake');
    const originalFetch = globalThis.fetch;
    globalThis.fetch = async (input, init) => {
      // With both entries still stored, the request is carried out and only its response is lost.
      // After the deletion nothing gets through, as without a network.
      if (getDemoClient(backend).diary.length === 2) await originalFetch(input, init);
      throw new TypeError('Network request failed');
    };
    await press('Delete, Cake');
    expect(await screen.findByText('An error occurred. Please try again.')).toBeVisible();
    globalThis.fetch = originalFetch;
    // The working fetch has to be back first, or the retry would fail as well.
    act(triggerRetry);
    await waitFor(() => expect(screen.queryByText('Cake')).toBeNull());
    expect(screen.getByText('Soup')).toBeVisible();
  });

  it('stays in the recent foods after its deletion if it was also logged on another day', async () => {
    // Two entries with one name make a single recent food. The second needs an id of its own, as
    // the name is already the id of the first.
    const backend = createBackendWith({name: 'Cake'}, {name: 'Cake', id: 'earlier', daysAgo: 1});
    await renderScreen(
      () => (
        <>
          <Recents />
          <FoodDiaryScreen />
        </>
      ),
      {backend, leadsTo},
    );
    expect(await screen.findByText('1 recents')).toBeVisible();
    await press('Delete, Cake');
    await waitFor(() => expect(getDemoClient(backend).diary).toHaveLength(1));
    await waitFor(() => expect(screen.queryByRole('button', {name: 'Delete, Cake'})).toBeNull());
    // Checked after the entry has gone from both the backend and the screen, since the same text
    // was there before the deletion.
    expect(await screen.findByText('1 recents')).toBeVisible();
  });

  it('is removed from the day and from all lists when it is deleted', async () => {
    const backend = createBackendWith({name: 'Soup'}, {name: 'Cake'});
    // The widget, the list and the screen share one client, so a deletion on the screen has to
    // show in all three.
    await renderScreen(
      () => (
        <>
          <FoodDiaryWidget />
          <Recents />
          <FoodDiaryScreen />
        </>
      ),
      {backend, leadsTo},
    );
    expect(await screen.findByText('200 calories logged today')).toBeVisible();
    expect(await screen.findByText('2 recents')).toBeVisible();

    // The first deletion fails and must leave the cake in place; the second has no fault.
    backend.faults.add({match: 'FoodDiaryScreenMeal_DeleteEntry', message: 'broken', times: 1});
    await press('Delete, Cake');
    expect(await screen.findByText('An error occurred. Please try again.')).toBeVisible();
    expect(screen.getByText('Cake')).toBeVisible();

    await press('Delete, Cake');
    // Without the 100 kcal of the cake, the widget and the day both drop from 200 to 100, and the
    // recent foods from 2 to 1.
    expect(await screen.findByText('100 calories logged today')).toBeVisible();
    expect(await screen.findByText('1 recents')).toBeVisible();
    expect(screen.getByText('100 of 2,000 kcal')).toBeVisible();
    expect(screen.queryByText('Cake')).toBeNull();
    expect(getDemoClient(backend).diary).toHaveLength(1);
  });
});
