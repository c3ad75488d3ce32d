/*
 * Tests logging food against the demo backend, through a small diary that shows the day and has a
 * button to log. Each test opens the diary, may add faults for the create or the day request,
 * presses the button, and compares what is on screen with what the backend has stored. The two can
 * differ when an answer is lost, which is what the later tests are about.
 */
import {useQuery} from '@apollo/client/react';
import {screen, userEvent, waitFor} from '@testing-library/react-native';
import {useState} from 'react';

import {FoodDiaryScreen_EntriesQueryDocument} from '@/api/operations/food-diary/FoodDiaryScreen.generated';
import {FoodDiaryAmountUnit, FoodDiaryFoodSource, FoodDiaryMealType} from '@/api/schemaTypes.generated';
import {getStartOfDateInUTC} from '@/i18n';
import {Button, Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import type {AddedFood} from '../foods/addedFoods';
import {useCreateFoodDiaryEntries} from './useCreateFoodDiaryEntries';

/**
 * Operation names by which the faults pick the request to disturb.
 */
const CREATE = 'UseCreateLogFoodDiary_CreateEntries';
const DAY = 'FoodDiaryScreen_EntriesQuery';
/**
 * Computed once, so the query and the logging use the same day even if midnight passes during the
 * run.
 */
const logDate = getStartOfDateInUTC(new Date());

/**
 * The name doubles as `uniqueId`, so two cakes are equal in every field.
 */
const createFood = (name: string): AddedFood => ({
  food: {
    uniqueId: name,
    name,
    source: FoodDiaryFoodSource.QuickAdd,
    metadata: {},
    kcalForAmount: 100,
    macrosForAmount: {protein: 1, fat: 1, carbohydrate: 1},
  },
  amount: 1,
  amountUnit: FoodDiaryAmountUnit.Serving,
  unitCount: 1,
});

const onFoodLogged = jest.fn();
/**
 * Receives the boolean that `createEntries` resolves with.
 */
const onEnd = jest.fn<void, [boolean]>();

/** Today in the diary, as the day view keeps it, and a button that logs. */
function Diary() {
  // Two equal foods on purpose: both must be logged, and neither may be dropped as a duplicate.
  const [foods, setFoods] = useState(['Cake', 'Cake']);
  const {data} = useQuery(FoodDiaryScreen_EntriesQueryDocument, {
    variables: {date: logDate},
    fetchPolicy: 'cache-first',
  });
  const {createEntries} = useCreateFoodDiaryEntries();
  // Builds new food objects at each press, so a second attempt can't recognise the foods of the
  // first by reference.
  const log = () =>
    createEntries({
      foods: foods.map(createFood),
      mealType: FoodDiaryMealType.Lunch,
      logDate,
      onFoodLogged,
    }).then(onEnd);
  // An empty day is an empty array and reads "0 cakes". "Unknown" means that the cache holds no
  // day.
  return (
    <>
      <Text>{data?.me?.profile?.foodDiary ? `${countCakes(data.me.profile.foodDiary)} cakes` : 'Unknown'}</Text>
      <Button text="Log" onPress={() => void log()} />
      <Button text="Take one out" onPress={() => setFoods(['Cake'])} />
    </>
  );
}

const countCakes = (entries: readonly {name?: string | null}[]) => entries.filter(({name}) => name === 'Cake').length;

/**
 * Waits for "0 cakes" so that the first load is over before a test adds its faults. `countStored`
 * looks the client up at each call, by its cakes, and gives 0 while nobody has any.
 */
async function openDiary() {
  const backend = createDemoBackend();
  await renderScreen(Diary, {backend});
  expect(await screen.findByText('0 cakes')).toBeVisible();
  const client = () => backend.store().clients.find(({diary}) => countCakes(diary) > 0);
  return {backend, countStored: () => countCakes(client()?.diary ?? [])};
}

const press = () => userEvent.press(screen.getByRole('button', {name: 'Log'}));

// The mocks are shared by all tests, so calls from an earlier one would be counted.
beforeEach(() => {
  onFoodLogged.mockClear();
  onEnd.mockClear();
});

it('logs the foods, and the day follows', async () => {
  const {countStored} = await openDiary();
  await press();
  expect(await screen.findByText('2 cakes')).toBeVisible();
  expect(countStored()).toBe(2);
  expect(onFoodLogged).toHaveBeenCalledTimes(1);
  expect(onEnd.mock.calls).toEqual([[true]]);
});

it('shows what was logged before the day has been fetched again', async () => {
  const {backend} = await openDiary();
  // The delay is longer than `findByText` waits by default, so the cakes have to appear without
  // the answer for the day.
  backend.faults.add({match: DAY, delay: 3000});
  await press();
  expect(await screen.findByText('2 cakes')).toBeVisible();
});

it('says that it failed, and logs at the next press', async () => {
  const {backend, countStored} = await openDiary();
  // `times: 1` spends the fault on the first press, and the second goes through. Two stored cakes
  // at the end, not four, show that the foods were logged once.
  backend.faults.add({match: CREATE, message: 'broken', times: 1});
  await press();
  expect(await screen.findByText('An error occurred. Please try again.')).toBeVisible();
  expect(onEnd).toHaveBeenLastCalledWith(false);
  expect(onFoodLogged).not.toHaveBeenCalled();
  await press();
  expect(await screen.findByText('2 cakes')).toBeVisible();
  expect(countStored()).toBe(2);
});

it('takes for logged what has arrived although its answer was lost', async () => {
  const {backend, countStored} = await openDiary();
  // The cakes are stored but the answer doesn't arrive. A single press must still end with `true`,
  // with two cakes stored and no error shown.
  backend.faults.add({match: CREATE, status: 0, times: 1});
  await press();
  expect(await screen.findByText('2 cakes')).toBeVisible();
  expect(countStored()).toBe(2);
  expect(onEnd.mock.calls).toEqual([[true]]);
  expect(screen.queryByText('An error occurred. Please try again.')).toBeNull();
});

it('takes back what has arrived without an answer and was taken out since', async () => {
  const {backend, countStored} = await openDiary();
  // With the day request failing too, there is no way to find out at once that the cakes arrived,
  // so the press ends in an error although two are stored.
  backend.faults.add({match: CREATE, status: 500, times: 1});
  backend.faults.add({match: DAY, status: 500, times: 1});
  await press();
  expect(await screen.findByText('An error occurred. Please try again.')).toBeVisible();
  expect(countStored()).toBe(2);
  // Who gives up sees what is there.
  expect(await screen.findByText('2 cakes')).toBeVisible();
  await userEvent.press(screen.getByRole('button', {name: 'Take one out'}));
  // Two cakes are stored and one is wanted now. The press must bring the store to 1: adding to
  // what is there would give 3, and leaving it alone would give 2.
  await press();
  expect(await screen.findByText('1 cakes')).toBeVisible();
  expect(countStored()).toBe(1);
});

it('forgets a day that it could not fetch again', async () => {
  const {backend} = await openDiary();
  // Only the fetch after logging fails. The foods still count as logged, and the mounted query
  // gets the day with its next request, so no error may be shown.
  backend.faults.add({match: DAY, message: 'broken', times: 1});
  await press();
  await waitFor(() => expect(onFoodLogged).toHaveBeenCalled());
  // Whoever shows the day asks again.
  expect(await screen.findByText('2 cakes')).toBeVisible();
  expect(screen.queryByText('An error occurred. Please try again.')).toBeNull();
});
