/*
 * Tests the meal plan screens and widgets against a demo backend, from the list of meals to the
 * PDF of a plan. Most tests render one screen, press something and then check the route or the
 * text that follows. Screens that a test navigates to are named in leadsTo. Tests that need a
 * plan's ID look it up by name in the backend's store, and some change the backend to provoke a
 * failure or complete a PDF.
 */
import {act, screen, userEvent, waitFor, within} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import {browser} from '@/platform/browser';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {MealPlanIntroScreen} from './intro/MealPlanIntroScreen';
import {MealFavoritesWidget} from './MealFavoritesWidget';
import {getRoutes} from './mealGroups';
import {MealPlanWidget} from './MealPlanWidget';
import {MealsScreen} from './MealsScreen';

/**
 * The name must exist in the demo data, because a missing plan is not reported here but fails
 * later, where its ID is read.
 */
const planOf = (backend: DemoBackend, name: string) => backend.store().mealPlans.find(plan => plan.name === name)!;

it('creates a tab per meal group with the name that the coach chose for the client', () => {
  const group = (id: string, name: string | null) => ({
    __typename: 'MealGroup' as const,
    id,
    name,
    shared: false,
    meals: [],
  });
  const override = (id: string, name: string | null) => ({__typename: 'MealGroupOverride' as const, id, name});
  // Covers each way to a title: "a" has no override, "b" is renamed, "c" has an override without a
  // name and keeps its own, and "d" is renamed to an empty text, which counts as a name. The
  // override for "x" matches no group and creates no tab.
  const routes = getRoutes({
    mealGroups: [group('a', 'Breakfast'), group('b', 'Dinner'), group('c', 'Snack'), group('d', 'Late')],
    mealGroupsOverride: [override('b', 'Evening'), override('c', null), override('d', ''), override('x', 'Other')],
  });
  expect(routes.map(({key, title}) => [key, title])).toEqual([
    ['a', 'Breakfast'],
    ['b', 'Evening'],
    ['c', 'Snack'],
    ['d', ''],
  ]);
});

it('opens a meal with the IDs of its group and plan', async () => {
  const backend = createDemoBackend();
  const plan = planOf(backend, 'Lean and strong');
  await renderScreen(MealsScreen, {backend, params: {mealPlanId: plan.id}, leadsTo: ['MealDetailsScreen']});
  const card = await screen.findByRole('button', {name: /^Eggs on toast/});
  expect(within(card).getByText('10 min')).toBeVisible();
  expect(within(card).getByText('452 calories')).toBeVisible();
  await userEvent.press(card);
  const group = plan.mealGroups![0]!;
  // Compares the whole object, so an additional parameter with a value fails the test as well.
  expect(navigationRef.getCurrentRoute()?.params).toEqual({
    mealId: group.meals!.find(({name}) => name?.startsWith('Eggs'))!.id,
    mealGroupId: group.id,
    mealPlanId: plan.id,
  });
});

// The first case fails with an error message, the second in the field mealGroups. Both must lead
// to the retry button rather than to a plan without meals.
it.each([{message: 'broken'}, {field: 'mealGroups'}])(
  'offers to retry when the plan fails to load: %j',
  async failure => {
    const backend = createDemoBackend();
    // Fails once only, so the request after "Try again" succeeds.
    backend.faults.add({match: 'MealsScreen_MealPlan', ...failure, times: 1});
    await renderScreen(MealsScreen, {backend, params: {mealPlanId: planOf(backend, 'Lean and strong').id}});
    await userEvent.press(await screen.findByRole('button', {name: 'Try again'}));
    expect(await screen.findByText('Eggs on toast with avocado')).toBeVisible();
  },
);

it('shows the introduction of a new plan only once', async () => {
  await renderScreen(MealPlanWidget, {leadsTo: ['MealPlanIntroScreen', 'MealsScreen']});
  expect(await screen.findByText('NEW')).toBeVisible();
  await press(/Lean and strong/);
  expect(navigationRef.getCurrentRoute()).toMatchObject({
    name: 'MealPlanIntroScreen',
    params: {name: 'Lean and strong'},
  });
  // Back on the widget, the badge has to disappear before the second press, which then leads
  // straight to the meals.
  act(() => navigationRef.goBack());
  await waitFor(() => expect(screen.queryByText('NEW')).toBeNull());
  await press(/Lean and strong/);
  expect(navigationRef.getCurrentRoute()?.name).toBe('MealsScreen');
});

it('opens favourites from the plan with its IDs and those from the recipe book without', async () => {
  await renderScreen(MealFavoritesWidget, {leadsTo: ['MealDetailsScreen']});
  await userEvent.press(await screen.findByRole('button', {name: /^Overnight oats/}));
  expect(navigationRef.getCurrentRoute()?.params).toMatchObject({
    mealPlanId: expect.any(String),
    mealGroupId: expect.any(String),
    existsOnActiveMealPlan: true,
  });
  act(() => navigationRef.goBack());
  await press(/Apple with peanut butter/);
  // The strict comparison is the point here: toMatchObject would also accept a plan or group ID.
  expect(navigationRef.getCurrentRoute()?.params).toEqual({mealId: expect.any(String)});
});

describe('meal plan PDF', () => {
  // Replaced for the whole group, so no browser opens. The calls are cleared before each test,
  // because the tests count them.
  const open = jest.spyOn(browser, 'open').mockResolvedValue();
  beforeEach(() => open.mockClear());

  const openIntro = async (name: string) => {
    const backend = createDemoBackend();
    const {id} = planOf(backend, name);
    await renderScreen(MealPlanIntroScreen, {
      backend,
      params: {mealPlanId: id, name},
      account: 'meal-plans@demo.test',
    });
    const button = await screen.findByRole('button', {name: `${name}.pdf`});
    // The button is disabled while the plan loads. A press before that would have no effect.
    await waitFor(() => expect(button).toBeEnabled());
    const {mealPlanPdfs} = backend.store();
    /** Completes the PDF on the server. */
    const finish = async () => {
      // The entry appears once the app has requested the PDF, so finish has to be called after the
      // press.
      await waitFor(() => expect(mealPlanPdfs[id]).toBeDefined());
      mealPlanPdfs[id] = '2020-01-01T12:00:00Z';
    };
    return {button, finish};
  };

  it('opens immediately if it exists', async () => {
    const {button} = await openIntro('Lean and strong');
    await userEvent.press(button);
    // The address is known from the plan's query, so there is no call to finish.
    expect(open).toHaveBeenCalledWith(expect.stringContaining('http'));
  });

  it('is created first if it doesn’t exist', async () => {
    const {button, finish} = await openIntro('Weeks on the road');
    await userEvent.press(button);
    await finish();
    // The PDF is complete on the server, but the app hasn't learned of it yet.
    expect(button).toBeDisabled();
    await waitFor(() => expect(open).toHaveBeenCalledTimes(1));
  });

  // The backend lets the PDF of this plan fail, so finishing it leads to an error instead of an
  // address.
  it('shows an error if creation fails and can be requested again', async () => {
    const {button, finish} = await openIntro('Meat-free month');
    await userEvent.press(button);
    await finish();
    expect(await screen.findByText('Something went wrong')).toBeVisible();
    expect(open).not.toHaveBeenCalled();
    // Enabled again, so the failed attempt has also ended the loading state.
    expect(button).toBeEnabled();
  });
});
