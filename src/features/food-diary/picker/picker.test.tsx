/*
 * Runs the picker, its search, its paging and the quick add form in a navigation stack against the
 * demo backend. openPicker renders a start screen and opens the tested screen from it, so that
 * leaving the picker can be checked by the open routes. The tests act through labels and texts,
 * and many compare the backend's diary with its earlier size. Faults, held requests and a replaced
 * fetch produce failures at chosen moments. The backend and the key-value store are shared by the
 * tests, so both are cleared before each one.
 */
import {useNavigation} from '@react-navigation/native';
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';
import {addDays} from 'date-fns';

import {navigationRef} from '@/core/navigation';
import {getStartOfDateInUTC} from '@/i18n';
import {keyValueStore} from '@/platform/keyValueStore';
import {Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import type {Fault} from '@demo/faults';
import {createStack, getOpenRoutes} from '@testing/createStack';
import {holdRequest} from '@testing/holdRequest';
import {renderScreen} from '@testing/renderScreen';
import {setAppState} from '@testing/setAppState';
import {setClock} from '@testing/setClock';
import {waitMs} from '@testing/waitMs';

import {useApolloClient} from '@apollo/client/react';
import type {AddedFood} from '../foods/addedFoods';
import {FoodSelector} from './FoodSelector';
import {LogFoodScreen} from './LogFoodScreen';
import {QuickAddScreen} from './QuickAddScreen';
import {refreshFoodSearch} from './refreshFoodSearch';

// Jest performs no native layout, so the list takes its measurements from a helper. The factory
// loads the helper itself, because jest.mock is hoisted above the imports.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () =>
  jest.requireActual('@testing/listLayout').listLayout(72),
);

const CREATE = 'UseCreateLogFoodDiary_CreateEntries';
const Stack = createStack();
const backend = createDemoBackend();
/**
 * Reads the store on each call, so a test doesn't hold on to a client from before a reset.
 */
const client = () => backend.store().clients[0]!;
const onSubmit = jest.fn<void, [AddedFood[]]>();
const logDate = getStartOfDateInUTC(new Date());

/**
 * Prints the route's name and params as text, from which a test can parse them again.
 * JSON.stringify drops the callbacks among the params.
 */
const Other = ({route: {name, params}}: {route: {name: string; params: object}}) => (
  <Text>{`${name} ${JSON.stringify(params)}`}</Text>
);

/**
 * A picker without a close handler, which goes back by itself after submitting.
 */
const Ingredients = () => (
  <FoodSelector
    title="My soup"
    bottomSheetTitle="Added"
    bottomSheetButtonLabel="Add"
    onlyIngredients
    draftId="soup"
    onSubmit={async foods => onSubmit(foods)}
  />
);

/** Opens the picker on top of another screen, as the diary does. */
async function openPicker(params: object = {}, name = 'LogFoodScreen') {
  // The given params are spread last, so they override the default breakfast of today. Refresh
  // works on the cache of the same Apollo client that the picker uses.
  const Start = () => {
    const navigation = useNavigation<{navigate: (name: string, params: object) => void}>();
    const {cache} = useApolloClient();
    return (
      <>
        <Text onPress={() => navigation.navigate(name, {mealType: 'breakfast', logDate, ...params})}>Open</Text>
        <Text onPress={() => refreshFoodSearch(cache)}>Refresh</Text>
      </>
    );
  };
  await renderScreen(
    () => (
      <Stack.Navigator screenOptions={{headerShown: false}}>
        <Stack.Screen name="Start" component={Start} />
        <Stack.Screen name="LogFoodScreen" component={LogFoodScreen} />
        <Stack.Screen name="Ingredients" component={Ingredients} />
        <Stack.Screen name="QuickAddScreen" component={QuickAddScreen} />
        {['FoodDetailsScreen', 'IngredientEditorScreen', 'MealDetailsScreen'].map(other => (
          <Stack.Screen key={other} name={other} component={Other} />
        ))}
      </Stack.Navigator>
    ),
    {backend},
  );
  await press('Open');
}

const press = async (text: string | RegExp) => userEvent.press(await screen.findByText(text));
const add = async (name: string) => userEvent.press((await screen.findAllByLabelText(`+ ${name}`)).at(-1)!);
const pressButton = async (name: string) => userEvent.press((await screen.findAllByRole('button', {name})).at(-1)!);
/**
 * Compares days by their ISO date, the first ten characters. The tests read index 0 as the newest
 * entry.
 */
const getBreakfast = () =>
  client().diary.filter(({mealType, day}) => mealType === 'breakfast' && day === logDate.toISOString().slice(0, 10));

const getField = () => screen.findByPlaceholderText('Search food or recipe');
/**
 * Focus and blur report the start and end of typing, as a user would cause them. The query itself
 * follows 500 ms after the last change, so callers must wait for results with findBy or waitFor.
 */
const search = async (text: string) => {
  fireEvent(await getField(), 'focus');
  fireEvent.changeText(await getField(), text);
  fireEvent(await getField(), 'blur');
};

// Picked foods outlive the mounted app, so without emptying the key-value store a test could start
// with the foods of the one before.
beforeEach(() => {
  backend.reset();
  keyValueStore.remove(...keyValueStore.keys());
  onSubmit.mockReset();
});

it('logs a recent food once on a double tap and closes', async () => {
  const before = getBreakfast().length;
  await openPicker();
  await add('Banana');
  const log = await screen.findByRole('button', {name: 'Log'});
  // Both presses share one act, so React doesn't render between them and the button can't be
  // disabled yet. The second press must be refused without the help of a render.
  act(() => {
    fireEvent.press(log);
    fireEvent.press(log);
  });
  expect(await screen.findByText('Foods logged')).toBeVisible();
  await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
  expect(getBreakfast()).toHaveLength(before + 1);
  expect(getBreakfast()[0]).toMatchObject({name: 'Banana', amount: 1, amountUnit: 'piece'});
});

describe('picker that is open overnight', () => {
  // Runs after a failed case as well; otherwise the shifted clock could reach the following tests.
  afterEach(() => jest.useRealTimers());

  // The numbers are days: the offset of the day for which the picker is opened, how much later it
  // is used again, and the offset of the day expected in the diary.
  it.each([
    ['logs picked foods to the day on which they were picked', 0, ['+ Banana'], 1, 0],
    ['logs picked foods to the day of the pick after two days as well', 0, ['+ Banana'], 2, 0],
    ['follows the calendar while it is empty', 0, [], 1, 1],
    ['follows the calendar after all foods were removed', 0, ['+ Banana', '−'], 1, 1],
    ['stays on a day that isn’t today', -1, [], 1, -1],
  ])('%s', async (_, openedDay, pressedButtons, daysLater, loggedDay) => {
    const now = new Date();
    const day = (offset: number) => getStartOfDateInUTC(addDays(now, offset));
    await openPicker({logDate: day(openedDay), showToastAfterLogging: false});
    await getField();
    for (const name of pressedButtons) await userEvent.press((await screen.findAllByLabelText(name)).at(-1)!);
    setClock(addDays(now, daysLater));
    setAppState('active');
    // One press leaves Banana picked; none, or a plus followed by a minus, leaves the picker
    // empty. In that case Banana is added after the clock has moved and belongs to the new day,
    // unless the picker was opened for another day than today.
    const isPicked = pressedButtons.length === 1;
    if (!isPicked) await add('Banana');
    await pressButton('Log');
    await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
    // The message names the day, because the diary below shows today.
    expect(screen.queryAllByText(/^Foods logged: /)).toHaveLength(isPicked ? 1 : 0);
    expect(client().diary[0]).toMatchObject({name: 'Banana', day: day(loggedDay).toISOString().slice(0, 10)});
  });
});

it('keeps the foods when logging fails and asks before discarding them', async () => {
  await openPicker({showToastAfterLogging: false});
  await add('Banana');
  await add('Banana');
  // The fault applies once, so the first attempt fails and the second goes through.
  backend.faults.add({match: CREATE, message: 'broken', times: 1});
  await pressButton('Log');
  expect(await screen.findByText('An error occurred. Please try again.')).toBeVisible();

  act(() => navigationRef.goBack());
  await pressButton('Cancel');
  // The two picked bananas and the row in the recents.
  expect(screen.getAllByText('1 piece • 107 calories')).toHaveLength(3);
  await pressButton('Log');
  await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
  expect(getBreakfast().filter(({name}) => name === 'Banana')).toHaveLength(2);
  expect(screen.queryByText('Foods logged')).toBeNull();
});

describe('picker that is reopened during a save', () => {
  // Holds back the create request, leaves the picker and opens it again, so the save is still
  // running in the reopened one. The extra press on the busy button must not log the food twice.
  // The result is a counter rather than a number, because the entry is saved later.
  const reopen = async (fault?: Partial<Fault>) => {
    const count = getBreakfast().length;
    await openPicker();
    await add('Banana');
    if (fault) backend.faults.add({match: CREATE, times: 1, ...fault});
    const respond = holdRequest('foodDiaryEntryCreate');
    await pressButton('Log');
    act(() => navigationRef.goBack());
    await press('Open');
    const log = await screen.findByRole('button', {name: 'Log'});
    expect(log).toBeBusy();
    await userEvent.press(log);
    respond();
    return () => getBreakfast().length - count;
  };

  // In the second case the server has saved the food, but the app doesn't hear of it. One new
  // entry is expected either way.
  it.each([
    ['succeeds', undefined],
    ['succeeds but its response is lost', {status: 0}],
  ])('closes when the request %s, and logs the same food again later', async (_, fault) => {
    const countLogged = await reopen(fault);
    expect(await screen.findByText('Foods logged')).toBeVisible();
    await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
    expect(countLogged()).toBe(1);

    // The draft must be gone now, and another Banana must count as a new food rather than a
    // repetition of the saved one.
    await press('Open');
    await getField();
    expect(screen.queryByRole('button', {name: 'Log'})).toBeNull();
    await add('Banana');
    await pressButton('Log');
    await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
    expect(countLogged()).toBe(2);
  });

  it('keeps the foods when the request is refused', async () => {
    const countLogged = await reopen({message: 'broken'});
    expect(await screen.findByText('An error occurred. Please try again.')).toBeVisible();
    expect(countLogged()).toBe(0);
    await pressButton('Log');
    await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
    expect(countLogged()).toBe(1);
  });
});

/** The next foods are saved, but the response and all later requests are lost. */
function goOfflineAfterSave() {
  // With 3 entries before, requests pass while there are 3. Saving two foods makes it 5: that
  // response is dropped, and later requests fail without being sent. Call it right before logging,
  // since the count is taken here.
  const count = getBreakfast().length;
  const originalFetch = globalThis.fetch;
  globalThis.fetch = async (input, init) => {
    const response = getBreakfast().length === count && (await originalFetch(input, init));
    if (response && getBreakfast().length === count) return response;
    throw new TypeError('Network request failed');
  };
}

it('restores picked foods after a restart and logs none of them twice', async () => {
  const count = getBreakfast().length;
  // Unmounting discards the state of the components, so the picker has to restore its foods from
  // the draft. Waiting for the field keeps the checks for an absent button from running too early.
  const restart = async (params?: object) => {
    screen.unmount();
    await openPicker(params);
    await getField();
  };
  await openPicker();
  await add('Banana');
  await add('Blueberries');
  // Another meal has another draft, so the breakfast foods don't show up there.
  await restart({mealType: 'dinner'});
  expect(screen.queryByRole('button', {name: 'Log'})).toBeNull();

  await restart();
  goOfflineAfterSave();
  await pressButton('Log');
  expect(await screen.findByText('An error occurred. Please try again.')).toBeVisible();
  expect(getBreakfast()).toHaveLength(count + 2);

  await restart();
  await add('Banana');
  await pressButton('Log');
  await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
  // Banana and Blueberries are submitted again together with a second Banana, but just the new one
  // is added: count + 3, not count + 5.
  expect(getBreakfast()).toHaveLength(count + 3);
  await restart();
  expect(screen.queryByRole('button', {name: 'Log'})).toBeNull();
});

it('logs a food again that was removed from the picker after a lost response', async () => {
  const count = getBreakfast().length;
  await openPicker();
  await add('Banana');
  goOfflineAfterSave();
  await pressButton('Log');
  await screen.findByText('An error occurred. Please try again.');
  // Banana is in the diary by now. Removed and picked again, it must count as a new food, so the
  // diary gets two.
  await userEvent.press(screen.getByLabelText('−'));
  screen.unmount();

  await openPicker();
  await add('Banana');
  await pressButton('Log');
  await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
  expect(getBreakfast()).toHaveLength(count + 2);
});

it('changes the number of units and discards the foods', async () => {
  await openPicker();
  await add('Blueberries');
  // The plus makes it two units, together 200 grams. The first minus returns to one unit, the
  // second removes the food, and the Log button disappears with it.
  await userEvent.press(await screen.findByLabelText('+'));
  expect(screen.getByText('200 grams • 109 calories')).toBeVisible();
  await userEvent.press(screen.getByLabelText('−'));
  await userEvent.press(screen.getByLabelText('−'));
  await waitFor(() => expect(screen.queryByRole('button', {name: 'Log'})).toBeNull());

  await add('Blueberries');
  await pressButton('back');
  await pressButton('Discard');
  expect(getOpenRoutes()).toEqual(['Start']);
});

it('calls `onFoodLogged` instead of going back', async () => {
  const onFoodLogged = jest.fn();
  // Null counts as unset, so the toast appears.
  await openPicker({onFoodLogged, showToastAfterLogging: null});
  await add('Banana');
  await pressButton('Log');
  expect(await screen.findByText('Foods logged')).toBeVisible();
  expect(onFoodLogged).toHaveBeenCalledTimes(1);
  expect(getOpenRoutes()).toEqual(['Start', 'LogFoodScreen']);
});

describe('food search', () => {
  it('finds food and returns to the lists', async () => {
    await openPicker();
    await search('protein pow');
    // Checked without waiting for results, because the first letter already opens the search,
    // before the query is sent.
    expect(screen.queryByText('Recents')).toBeNull();
    expect(await screen.findByText('1 serving (30 g) - 119 calories')).toBeVisible();
    await add('Protein powder');
    await press('Cancel');
    expect(await screen.findByText('Recents')).toBeVisible();
    expect(await getField()).toHaveDisplayValue('');
    await pressButton('Log');
    await waitFor(() => expect(getBreakfast()[0]).toMatchObject({name: 'Protein powder'}));
  });

  it('selects the tab with results unless the user has chosen another one', async () => {
    await openPicker();
    await search('overnight');
    expect(await screen.findByRole('tab', {name: 'Recipes', selected: true})).toBeVisible();
    // From here the tab is the user's choice, so the next search must not switch it.
    await userEvent.press(screen.getByRole('tab', {name: 'Ingredients'}));
    expect(screen.getByRole('tab', {name: 'Ingredients', selected: true})).toBeVisible();
    await search('blueberries');
    expect(await screen.findByText('Blueberries')).toBeVisible();
    expect(screen.getByRole('tab', {name: 'Ingredients', selected: true})).toBeVisible();
  });

  it('offers quick add if nothing is found', async () => {
    await openPicker();
    await search('Grandma’s secret cake');
    expect((await screen.findAllByText('Item not found'))[0]).toBeVisible();
    await pressButton('Quick add');
    expect(await screen.findByLabelText('Name')).toHaveDisplayValue('Grandma’s secret cake');
    fireEvent.changeText(screen.getByLabelText('Name'), ' Secret cake ');
    // The comma is a decimal separator here. The picker shows 312.5 rounded as 313.
    fireEvent.changeText(screen.getByLabelText('Calories'), '312,5');
    await waitFor(() => expect(screen.getByRole('button', {name: 'Add'})).toBeEnabled());
    await pressButton('Add');
    expect(await screen.findByText('1 serving • 313 calories')).toBeVisible();
  });
});

it('keeps showing cached data when the server fails', async () => {
  await openPicker();
  expect(await screen.findByText('Flat white at the station')).toBeVisible();
  expect(await screen.findByText('Recipe book')).toBeVisible();
  act(() => navigationRef.goBack());
  // The first visit has filled the cache. Now both requests of the second visit fail once.
  for (const match of ['LogFoodScreen_Tabs', 'FoodSelectorRecents_Recents']) {
    backend.faults.add({match, message: 'broken', times: 1});
  }
  await press('Open');
  expect(screen.getByText('Flat white at the station')).toBeVisible();
  // An empty list means that both faults were used. The empty act then lets the app render the
  // failures before the checks.
  await waitFor(() => expect(backend.faults.list).toHaveLength(0));
  await act(async () => undefined);
  expect(screen.getByText('Flat white at the station')).toBeVisible();
  expect(screen.getByText('Recipe book')).toBeVisible();
  expect(screen.queryByText('Something went wrong')).toBeNull();
});

it('opens a recent food with its logged amount', async () => {
  await openPicker();
  const cases = [
    ['Banana', 'FoodDetailsScreen', {title: 'Banana', amountOverride: {amount: 1, amountUnit: 'piece'}}],
    ['Salmon with broccoli and rice', 'MealDetailsScreen', {defaultValues: {servings: 2}}],
    ['Crunchy hazelnut muesli', 'IngredientEditorScreen', {title: 'Crunchy hazelnut muesli', submitButtonText: 'Add'}],
  ] as const;
  for (const [name, route, params] of cases) {
    await press(name);
    const opened = await screen.findByText(new RegExp(`^${route}`));
    expect(JSON.parse(String(opened.props.children).slice(route.length))).toMatchObject(params);
    act(() => navigationRef.goBack());
  }

  // Logged without an amount.
  await press('Handful of crisps');
  expect(await screen.findByLabelText('Name')).toHaveDisplayValue('Handful of crisps');
  await pressButton('Add');
  expect(await screen.findAllByText('1 serving • 160 calories')).toHaveLength(2);
});

it('doesn’t open a food that is found during the save, because it could no longer be added', async () => {
  await openPicker();
  await add('Banana');
  const send = globalThis.fetch;
  // Holds the product lookup until find is called, so that its result arrives in the middle of the
  // save.
  let find = () => {};
  const found = new Promise<void>(resolve => (find = resolve));
  globalThis.fetch = async (input, init) => {
    if (String(input).includes('/api/v2/product/')) await found;
    return send(input, init);
  };
  await press('Crunchy hazelnut muesli');
  const respond = holdRequest('foodDiaryEntryCreate');
  await pressButton('Log');
  await act(async () => find());
  // A wrong navigation would need a moment to happen, so the test gives it time before checking
  // the routes.
  await waitMs(200);
  expect(getOpenRoutes()).toEqual(['Start', 'LogFoodScreen']);
  respond();
  await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
});

describe('long list', () => {
  // Finds the list by the threshold that FoodList sets; a change there must be repeated here.
  const getList = () => screen.UNSAFE_getAllByProps({onEndReachedThreshold: 0.3})[0]!.props;
  /** Loads pages until the list has `count` rows. No row may disappear. */
  const scrollTo = (count: number) =>
    waitFor(() => {
      // waitFor repeats this block. A page that failed is therefore requested again, as if the
      // user reached the end once more; a list that is long enough asks for nothing.
      expect(screen.getByText('Food 0')).toBeVisible();
      if (getList().data.length < count) act(() => void getList().onEndReached?.());
      expect(getList().data).toHaveLength(count);
    });
  // 45 foods make two full pages of 20 and one of 5. Distinct names keep the recents from dropping
  // them as duplicates, and the times put Food 0 first.
  const copy = <Food extends object>(food: Food) =>
    Array.from({length: 45}, (_, index) => ({
      ...food,
      id: `food${index}`,
      name: `Food ${index}`,
      createdAt: new Date(Date.now() - index * 60_000).toISOString(),
    }));

  it.each(['FoodSelectorRecents_Recents', 'FoodSelectorSearchList_Search'])(
    'loads the next page at its end, even after a failure: %s',
    async operation => {
      client().diary = copy(client().diary[0]!);
      backend.store().foods = copy(backend.store().foods[0]!);
      await openPicker();
      if (operation === 'FoodSelectorSearchList_Search') await search('food');
      expect(await screen.findByText('Food 0')).toBeVisible();
      // Added after the first page has arrived, so it hits the request for the second.
      backend.faults.add({match: operation, message: 'broken', times: 1});
      await scrollTo(40);
      expect(backend.faults.list).toHaveLength(0);
      await scrollTo(45);
    },
  );
});

it('finds a new recipe after a refresh', async () => {
  client().profile.app = {navigationTabs: [{name: 'today', children: [{name: 'clientRecipes'}]}]};
  await openPicker();
  await press('My recipes');
  expect(await screen.findByText('Protein pancakes')).toBeVisible();
  act(() => navigationRef.goBack());
  const [recipe] = client().recipes;
  // Added without the app's knowledge. The search reads its cache first, so without Refresh the
  // old list would stay.
  client().recipes.push({...recipe!, id: 'new', name: 'Birthday soup'});
  await press('Refresh');
  await press('Open');
  await press('My recipes');
  expect(await screen.findByText('Birthday soup')).toBeVisible();
});

it('offers only ingredients for a recipe and closes after submitting them', async () => {
  await openPicker({}, 'Ingredients');
  expect(await screen.findByText('Banana')).toBeVisible();
  expect(screen.queryByText('Favorites')).toBeNull();
  expect(screen.queryByText('Salmon with broccoli and rice')).toBeNull();
  await add('Banana');
  await pressButton('Add');
  expect(onSubmit.mock.calls).toMatchObject([[[{food: {name: 'Banana'}, amount: 1, unitCount: 1}]]]);
  expect(getOpenRoutes()).toEqual(['Start']);
  expect(screen.queryByText('Discard log')).toBeNull();
});

describe('quick add', () => {
  const onAddFood = jest.fn();
  const open = (params: object = {}) => openPicker({onAddFood, ...params}, 'QuickAddScreen');
  const getButton = (name = 'Add') => screen.findByRole('button', {name});
  beforeEach(() => onAddFood.mockReset());

  it('shows an error for invalid fields after they were edited', async () => {
    await open();
    expect(await getButton()).toBeDisabled();
    expect(screen.queryByText('Required')).toBeNull();
    for (const [label, text, message] of [
      ['Calories', '0,5', 'Must be larger than 0'],
      ['Total fat', 'a lot', 'Must be a number'],
      ['Protein', '-3', "Can't be less than 0"],
    ] as const) {
      fireEvent.changeText(screen.getByLabelText(label), text);
      expect(await screen.findByText(message)).toBeVisible();
    }
    expect(screen.queryByText('Required')).toBeNull();
    expect(await getButton()).toBeDisabled();
    act(() => navigationRef.goBack());
    expect(await screen.findByText('Unsaved changes')).toBeOnTheScreen();
  });

  it('edits an entry except for its name and returns it once', async () => {
    // Carbs and protein are missing and fat is undefined. They become empty fields, and fat is
    // returned as 0.
    await open({
      defaultValues: {name: 'Soup', calories: '200', fat: undefined},
      submitButtonText: 'Save',
      isNameLocked: true,
    });
    await waitFor(async () => expect(await getButton('Save')).toBeEnabled());
    expect(screen.getByLabelText('Name')).toBeDisabled();
    const button = await getButton('Save');
    // Validation is asynchronous, so both presses start a submit. The first to finish marks the
    // form as done, and the second returns without adding.
    await act(async () => {
      fireEvent.press(button);
      fireEvent.press(button);
    });
    expect(onAddFood.mock.calls).toMatchObject([
      [{name: 'Soup', kcalForAmount: 200, macrosForAmount: {fat: 0}}, 'serving', 1],
    ]);
    expect(getOpenRoutes()).toEqual(['Start']);
  });
});
