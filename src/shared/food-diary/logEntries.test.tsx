/*
 * Logs foods from a small diary screen against a demo backend, then compares what the screen shows
 * with what the backend has stored. Injected faults make the create request or the day's refetch
 * fail or take long, to show that foods are neither lost nor logged twice. The last tests call
 * `compareWithCreated` directly, without a screen.
 */
import {useApolloClient, useQuery} from '@apollo/client/react';
import {screen, userEvent, waitFor} from '@testing-library/react-native';
import {useState} from 'react';

import {FoodDiaryScreen_EntriesQueryDocument} from '@/api/operations/food-diary/FoodDiaryScreen.generated';
import {UseCreateLogFoodDiary_CreateEntriesDocument} from '@/api/operations/food-diary/LogFood.generated';
import {
  FoodDiaryAmountUnit,
  type FoodDiaryEntryCreateInput,
  FoodDiaryFoodSource,
  FoodDiaryMealType,
} from '@/api/schemaTypes.generated';
import {getStartOfDateInUTC} from '@/i18n';
import {type PendingCreate, useSave} from '@/shared/form';
import {Button, Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {compareWithCreated, logEntries} from './logEntries';

const CREATE = 'UseCreateLogFoodDiary_CreateEntries';
const DAY = 'FoodDiaryScreen_EntriesQuery';
/**
 * The query and the entries share this date, so logged foods belong to the day that is displayed.
 */
const logDate = getStartOfDateInUTC(new Date());

const {Lunch, Dinner} = FoodDiaryMealType;
/**
 * The calories follow the amount, so 2 servings have 200 kcal and differ from 1 serving in both
 * fields.
 */
const food = (name: string, amount = 1, mealType: FoodDiaryMealType = Lunch): FoodDiaryEntryCreateInput => ({
  name,
  amount,
  mealType,
  kcal: amount * 100,
  amountUnit: FoodDiaryAmountUnit.Serving,
  foodSource: FoodDiaryFoodSource.QuickAdd,
  macros: {protein: 1, fat: 1, carbohydrate: 1},
  metadata: {},
  logDate,
});

/**
 * Kept outside the component and handed to `logEntries`, so that a second attempt can know what
 * the first one sent.
 */
let pendingCreate: PendingCreate<FoodDiaryEntryCreateInput> | null;
const onSaved = jest.fn();
const onEnd = jest.fn<void, [boolean]>();

/** Shows the number of cakes in today's diary and logs more. */
function Diary() {
  // Two equal foods on purpose: they must be counted, since comparing names alone would take them
  // for one.
  const [foods, setFoods] = useState(['Cake', 'Cake']);
  const {data} = useQuery(FoodDiaryScreen_EntriesQueryDocument, {
    variables: {date: logDate},
    fetchPolicy: 'cache-first',
  });
  const client = useApolloClient();
  const {save} = useSave({module: 'test'});
  // Reads `foods` at the time of the press, so a retry sends the current list and not the one that
  // failed.
  const send = () =>
    logEntries(client, {
      mutation: UseCreateLogFoodDiary_CreateEntriesDocument,
      input: foods.map(name => food(name)),
      date: logDate,
      pendingCreate: {
        read: () => pendingCreate,
        write: sending => (pendingCreate = sending),
        remove: () => (pendingCreate = null),
      },
    });
  // `onSaved` runs only on success, while `onEnd` receives true or false after each attempt.
  const log = () => save(send, {onSaved}).then(onEnd);
  return (
    <>
      <Text>{data?.me?.profile?.foodDiary ? `${countCakes(data.me.profile.foodDiary)} cakes` : 'Unknown'}</Text>
      <Button text="Log" onPress={() => void log()} />
      <Button text="Take one out" onPress={() => setFoods(['Cake'])} />
    </>
  );
}

const countCakes = (entries: readonly {name?: string | null}[]) => entries.filter(({name}) => name === 'Cake').length;

async function openDiary() {
  const backend = createDemoBackend();
  await renderScreen(Diary, {backend});
  expect(await screen.findByText('0 cakes')).toBeVisible();
  // The client is found by its cakes. Before any are stored there is no match, and the count is 0.
  const client = () => backend.store().clients.find(({diary}) => countCakes(diary) > 0);
  return {backend, countStored: () => countCakes(client()?.diary ?? [])};
}

const press = () => userEvent.press(screen.getByRole('button', {name: 'Log'}));

// A pending create left over from one test would change what the next one sends.
beforeEach(() => {
  pendingCreate = null;
  onSaved.mockClear();
  onEnd.mockClear();
});

it('logs the foods and updates the day', async () => {
  const {countStored} = await openDiary();
  await press();
  expect(await screen.findByText('2 cakes')).toBeVisible();
  expect(countStored()).toBe(2);
  expect(onSaved).toHaveBeenCalledTimes(1);
  expect(onEnd.mock.calls).toEqual([[true]]);
});

it('updates the day before it has been refetched', async () => {
  const {backend} = await openDiary();
  // The delay is longer than `findByText` waits by default, so the cakes must come from the
  // updated cache and not from the refetch.
  backend.faults.add({match: DAY, delay: 3000});
  await press();
  expect(await screen.findByText('2 cakes')).toBeVisible();
});

it('shows an error when the request fails, and logs the foods on the next attempt', async () => {
  const {backend, countStored} = await openDiary();
  // Fails once, so the second press gets through. Two stored cakes at the end, not four, show that
  // the failed attempt saved nothing.
  backend.faults.add({match: CREATE, message: 'broken', times: 1});
  await press();
  expect(await screen.findByText('An error occurred')).toBeVisible();
  expect(onEnd).toHaveBeenLastCalledWith(false);
  expect(onSaved).not.toHaveBeenCalled();
  await press();
  expect(await screen.findByText('2 cakes')).toBeVisible();
  expect(countStored()).toBe(2);
});

it('finds the foods in the diary when only the response was lost', async () => {
  const {backend, countStored} = await openDiary();
  // The foods are stored although the request fails. A single press must still end with true and
  // with two cakes, without an error message.
  backend.faults.add({match: CREATE, status: 0, times: 1});
  await press();
  expect(await screen.findByText('2 cakes')).toBeVisible();
  expect(countStored()).toBe(2);
  expect(onEnd.mock.calls).toEqual([[true]]);
  expect(screen.queryByText('An error occurred')).toBeNull();
});

it('deletes a food that was removed after a lost response', async () => {
  const {backend, countStored} = await openDiary();
  backend.faults.add({match: CREATE, status: 500, times: 1});
  // With the day failing as well, the attempt can't look up whether the foods were saved, so it
  // ends with an error although both are stored.
  backend.faults.add({match: DAY, status: 500, times: 1});
  await press();
  expect(await screen.findByText('An error occurred')).toBeVisible();
  expect(countStored()).toBe(2);
  // Without a retry, the user sees what the server has saved.
  expect(await screen.findByText('2 cakes')).toBeVisible();
  // The next attempt wants one cake while the server has two, so it must delete one and create
  // none.
  await userEvent.press(screen.getByRole('button', {name: 'Take one out'}));
  await press();
  expect(await screen.findByText('1 cakes')).toBeVisible();
  expect(countStored()).toBe(1);
});

it('refetches the day later when its refresh fails', async () => {
  const {backend} = await openDiary();
  // Only the refetch fails here. The foods are saved, so the user must not see an error.
  backend.faults.add({match: DAY, message: 'broken', times: 1});
  await press();
  await waitFor(() => expect(onSaved).toHaveBeenCalled());
  expect(await screen.findByText('2 cakes')).toBeVisible();
  expect(screen.queryByText('An error occurred')).toBeNull();
});

// Each created entry covers one wanted food. In the first case the single created Cake covers one
// of two, which leaves Tea and a Cake missing. In the second, Tea is covered and the created Cake
// is no longer wanted.
it.each([
  ['returns the foods that are missing on the server', ['Cake', 'Tea', 'Cake'], ['Cake'], ['Tea', 'Cake'], []],
  ['returns the entries that the user has removed', ['Tea'], ['Cake', 'Tea'], [], ['Cake']],
])('%s', (_, wanted, created, missing, unwanted) => {
  const sent = ['Cake', 'Tea', 'Cake'].map(name => food(name));
  const compared = compareWithCreated(
    wanted.map(name => food(name)),
    created.map(name => food(name)),
    sent,
  );
  expect(compared.missing.map(({name}) => name)).toEqual(missing);
  expect(compared.unwanted.map(({name}) => name)).toEqual(unwanted);
});

// One serving of Cake doesn't match two, so the old entry is unwanted and the new one missing.
// Soup and the Cake at dinner were not among the foods sent, so they must not be listed for
// deletion.
it('replaces a food whose amount has changed, and keeps entries logged elsewhere', () => {
  const elsewhere = [food('Soup'), food('Cake', 1, Dinner)];
  const compared = compareWithCreated([food('Cake', 2)], [food('Cake'), ...elsewhere], [food('Cake')]);
  expect(compared).toEqual({missing: [food('Cake', 2)], unwanted: [food('Cake')]});
});
