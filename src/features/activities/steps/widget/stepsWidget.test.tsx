/*
 * Tests the week calculation on its own, then the widget against a demo backend: the count shown,
 * navigation, a failed load, and refetching beside the goals widget. Steps and faults are set on
 * the backend before rendering, because the widget sends its query as soon as it is mounted.
 */
import {useApolloClient} from '@apollo/client/react';
import {act, screen, userEvent} from '@testing-library/react-native';
import {startOfDay} from 'date-fns';

import {Frequency} from '@/api/schemaTypes.generated';
import {refetchActive} from '@/core/graphql/refetchActive';
import {trackingQueries} from '@/shared/tracking';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {TrackingGoalsWidget} from '../../goals/widget/TrackingGoalsWidget';
import {getWeekOfSteps} from './getWeekOfSteps';
import {StepsWidget} from './StepsWidget';

it.each([
  ['daily', Frequency.Daily, [false, true, false]],
  ['weekly', Frequency.Weekly, [true, true, true]],
])('getWeekOfSteps compares each day with a %s goal of 8000 steps', (_, frequency, expected) => {
  // Months count from 0, so the week runs from 1 to 7 March.
  const start = new Date(2026, 2, 1);
  const counts = [7999, 8000];
  const week = getWeekOfSteps({
    start,
    // The first day is one step below the target, the second exactly on it, and later days have
    // none.
    stepsOn: day => counts[day.getDate() - 1] ?? 0,
    goal: {frequency, target: 8000},
    today: new Date(2026, 2, 3),
  });
  expect(week.slice(0, 3).map(({isGoalMet}) => isGoalMet)).toEqual(expected);
  // The third day equals `today`, and equal dates are not after each other, so the future starts
  // with the fourth.
  expect(week.map(({isFuture}) => isFuture)).toEqual([false, false, false, true, true, true, true]);
});

it("shows today's steps and those of the week, and opens the overview", async () => {
  const backend = createDemoBackend();
  for (const client of backend.store().clients) {
    client.steps = [{id: 'today', count: 12_345, source: 'manual', trackedAt: startOfDay(new Date()).toISOString()}];
  }
  await renderScreen(StepsWidget, {backend, leadsTo: ['StepsOverviewScreen']});
  expect(await screen.findByText('12,345')).toBeVisible();
  // Future days are left out of the label, so it ends with today's weekday and count.
  expect(screen.getByLabelText(/day 12,345$/)).toBeVisible();
  await userEvent.press(screen.getByRole('button'));
  expect(await screen.findByText(/StepsOverviewScreen/)).toBeVisible();
});

it('shows an error, not 0 steps, if loading fails', async () => {
  const backend = createDemoBackend();
  backend.faults.add({match: 'StepsWidget_WeeklySteps', message: 'broken'});
  await renderScreen(StepsWidget, {backend});
  expect(await screen.findByText('Something went wrong')).toBeVisible();
  expect(screen.queryByText('Steps today')).toBeNull();
});

it("doesn't cause an extra request of the goals widget when refetching", async () => {
  const backend = createDemoBackend();
  // Assigned while `Tab` renders, as the hook for the client works only inside a component.
  let refetch = async (): Promise<unknown> => undefined;
  const Tab = () => {
    const client = useApolloClient();
    refetch = () => refetchActive(client, trackingQueries);
    return (
      <>
        <TrackingGoalsWidget />
        <StepsWidget />
      </>
    );
  };
  await renderScreen(Tab, {backend});
  await screen.findByRole('button', {name: /^Run/});
  await screen.findByText(/^[\d,]+$/);
  // Spies only after both widgets have loaded, so that their first requests don't count.
  const fetchSpy = jest.spyOn(backend, 'fetch');
  await act(() => refetch());
  // Leaves time for an extra request to show up.
  await waitMs(100);
  const names = fetchSpy.mock.calls.map(([{url}]) => new URL(url).searchParams.get('operationName')).join();
  // Without a match, the result is null and the test fails too, so the goals must be requested
  // exactly once.
  expect(names.match(/TrackingGoalsWidget_Goals/g)).toHaveLength(1);
});
