/*
 * Tests the calorie goal from parsing to saving. The first two tables check the pure functions;
 * the remaining cases render the screen against a demo backend and inject faults or delays to
 * cover a failed save, a failed refetch and a late response.
 */
import {fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';

import {FoodDiaryScreen_DataQueryDocument} from '@/api/operations/food-diary/FoodDiaryScreen.generated';
import {currentLogin} from '@/core/graphql/currentLogin';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {getInitialGoal, parseCalorieGoal} from './calorieGoal';
import {CalorieIntakeScreen} from './CalorieIntakeScreen';

// Covers both limits, 1 and 10,000, and the values just outside them. Empty or non-numeric text
// counts as 0, which is below the minimum and therefore invalid.
it.each([
  ['1', 1],
  ['10000', 10_000],
  // The server only accepts whole numbers.
  ['1500.5', 1501],
  ['0', undefined],
  ['10001', undefined],
  ['', undefined],
  ['a lot', undefined],
])('parses “%s” as %s', (text, goal) => expect(parseCalorieGoal(text)).toBe(goal));

// The rows follow the order of preference: a saved 1800 wins over a recommended 2100, the
// recommendation wins over the default, and 2000 is left if both are null.
it.each([
  [{dailyIntake: {kcal: 1800}, recommendedDailyIntake: 2100}, '1800'],
  [{dailyIntake: null, recommendedDailyIntake: 2100}, '2100'],
  [{dailyIntake: null, recommendedDailyIntake: null}, '2000'],
])('starts with the current goal, the recommended one or 2000: case %#', (profile, text) =>
  expect(getInitialGoal(profile)).toBe(text),
);

const backend = createDemoBackend();
/**
 * Reads the store on each call, so the checks see the value after a save or a reset.
 */
const getClient = () => backend.store().clients[0]!;
const getSaveButton = () => screen.getByRole('button', {name: 'Save'});

beforeEach(() => backend.reset());

it('saves a new goal and keeps the input after a failure', async () => {
  await renderScreen(CalorieIntakeScreen, {backend});
  const goal = await screen.findByLabelText('Daily goal');
  // The field is empty until the profile has loaded, so finding it is not enough to know the
  // initial goal.
  await waitFor(() => expect(goal).toHaveProp('value', String(getClient().dailyIntake.kcal)));
  expect(getSaveButton()).toBeDisabled();

  // One above the maximum: the field reports an error, saving stays disabled and the notice about
  // affected features stays hidden.
  fireEvent.changeText(goal, '10001');
  expect(screen.getByText('The daily goal must be between 1 and 10,000 calories')).toBeVisible();
  expect(getSaveButton()).toBeDisabled();
  expect(screen.queryByText(/will adjust the calories/)).toBeNull();
  fireEvent.changeText(goal, '1750');
  expect(screen.getByText(/will adjust the calories of your Recipe Book and Food Diary/)).toBeVisible();

  // Fails the first save only. The same input can then be saved by pressing the button again,
  // without typing anything.
  backend.faults.add({match: 'UpdateProfileDailyIntake', message: 'broken', times: 1});
  await userEvent.press(getSaveButton());
  expect(await screen.findByText('Something went wrong')).toBeVisible();
  expect(goal).toHaveProp('value', '1750');
  await userEvent.press(getSaveButton());
  expect(await screen.findByText('Daily calories adjusted')).toBeVisible();
  expect(getClient().dailyIntake.kcal).toBe(1750);
});

it('updates the goal in the food diary even if the first refetch fails', async () => {
  await renderScreen(CalorieIntakeScreen, {backend});
  const goal = await screen.findByLabelText('Daily goal');
  // The diary is still mounted below this screen.
  const diary = currentLogin.graphQLClient!.watchQuery({query: FoodDiaryScreen_DataQueryDocument});
  // Apollo refetches queries that are being observed. Without a subscriber, this query would not
  // stand in for a mounted diary.
  const subscription = diary.subscribe(() => undefined);
  const getDisplayedGoal = () => diary.getCurrentResult().data?.me?.profile?.foodDiaryGoals?.kcal;
  // The diary must finish its first load before the fault is added. Otherwise that load could use
  // up the fault and the refetch would succeed straight away.
  await waitFor(() => expect(getDisplayedGoal()).toBe(getClient().dailyIntake.kcal));
  fireEvent.changeText(goal, '1790');
  backend.faults.add({match: 'FoodDiaryScreen_DataQuery', message: 'broken', times: 1});
  await userEvent.press(getSaveButton());
  await waitFor(() => expect(getDisplayedGoal()).toBe(1790));
  // An empty list proves that the fault was triggered, so the new goal did arrive after a failed
  // refetch.
  expect(backend.faults.list).toHaveLength(0);
  subscription.unsubscribe();
});

it('keeps the input when the current goal loads late', async () => {
  // The delay leaves time to type before the current goal arrives.
  backend.faults.add({match: 'CalorieIntakeScreen_getProfileDailyIntake', delay: 500});
  await renderScreen(CalorieIntakeScreen, {backend});
  const goal = await screen.findByLabelText('Daily goal');
  fireEvent.changeText(goal, '1600');
  // The recommendation comes from the delayed response, so seeing it proves that the response is
  // in. Only then does the unchanged input mean anything.
  expect(await screen.findByText(/^Recommended: [\d,]+ kcal$/)).toBeVisible();
  expect(goal).toHaveProp('value', '1600');
  expect(getSaveButton()).toBeEnabled();
});
