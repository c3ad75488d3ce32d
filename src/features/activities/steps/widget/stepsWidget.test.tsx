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
import {StepsWidget} from './StepsWidget';
import {getWeekOfSteps} from './weekOfSteps';

it.each([
  ['a daily goal', Frequency.Daily, [false, true, false]],
  ['a weekly goal', Frequency.Weekly, [true, true, true]],
])('with %s of 8000 steps', (_, frequency, expected) => {
  const start = new Date(2026, 2, 1);
  const counts = [7999, 8000];
  const week = getWeekOfSteps({
    start,
    stepsOn: day => counts[day.getDate() - 1] ?? 0,
    goal: {frequency, target: 8000},
    today: new Date(2026, 2, 3),
  });
  expect(week.slice(0, 3).map(({isGoalMet}) => isGoalMet)).toEqual(expected);
  expect(week.map(({isAhead}) => isAhead)).toEqual([false, false, false, true, true, true, true]);
});

it('shows today’s steps beside those of the week, and leads to the overview', async () => {
  const backend = createDemoBackend();
  for (const client of backend.store().clients) {
    client.steps = [{id: 'today', count: 12_345, source: 'manual', trackedAt: startOfDay(new Date()).toISOString()}];
  }
  await renderScreen(StepsWidget, {backend, leadsTo: ['StepsOverviewScreen']});
  expect(await screen.findByText('12,345')).toBeVisible();
  expect(screen.getByLabelText(/day 12,345$/)).toBeVisible();
  await userEvent.press(screen.getByRole('button'));
  expect(await screen.findByText(/StepsOverviewScreen/)).toBeVisible();
});

it('claims nothing while the steps are not known', async () => {
  const backend = createDemoBackend();
  backend.faults.add({match: 'StepsWidget_WeeklySteps', message: 'broken'});
  await renderScreen(StepsWidget, {backend});
  expect(await screen.findByText('Something went wrong')).toBeVisible();
  expect(screen.queryByText('Steps today')).toBeNull();
});

it('leaves the goals widget what it knows, so that each asks but once', async () => {
  const backend = createDemoBackend();
  let askAgain = async (): Promise<unknown> => undefined;
  const Tab = () => {
    const client = useApolloClient();
    askAgain = () => refetchActive(client, trackingQueries);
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
  const asked = jest.spyOn(backend, 'fetch');
  await act(() => askAgain());
  await waitMs(100);
  const names = asked.mock.calls.map(([{url}]) => new URL(url).searchParams.get('operationName')).join();
  expect(names.match(/TrackingGoalsWidget_Goals/g)).toHaveLength(1);
});
