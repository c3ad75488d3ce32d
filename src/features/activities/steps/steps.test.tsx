/*
 * Tests the steps screens against a demo backend: overview, history, and creating, editing and
 * deleting logs. Each test sets up a backend with the logs it needs, renders a screen and checks
 * the visible text, the accessibility value of the chart or the logs stored in the backend. Faults
 * added to the backend make chosen operations fail, often just once, so that a retry can succeed.
 * Drafts outlive a screen in the key-value store, which some tests rely on and which is therefore
 * emptied before each test.
 */
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';
import {addDays, addWeeks, startOfMonth, subMonths} from 'date-fns';
import {State} from 'react-native-gesture-handler';
import {fireGestureHandler, getByGestureTestId} from 'react-native-gesture-handler/jest-utils';

import {TrackingActivitySource} from '@/api/schemaTypes.generated';
import {navigationRef} from '@/core/navigation';
import {keyValueStore} from '@/platform/keyValueStore';
import {Period} from '@/shared/periods';
import {createDemoBackend} from '@demo/backend';
import {createStack} from '@testing/createStack';
import {dropResponse} from '@testing/dropResponse';
import {getDemoClient} from '@testing/getDemoClient';
import {renderScreen} from '@testing/renderScreen';
import {returnNullForZero} from '@testing/returnNullForZero';

import {ActivityKPIsBarChart} from '../overview/chart/ActivityKPIsBarChart';
import {ActivityActionSheetSteps} from './ActivityActionSheetSteps';
import {LogStepsScreen} from './LogStepsScreen';
import {StepsOverviewLogsHistoryScreen} from './StepsOverviewLogsHistoryScreen';
import {StepsOverviewScreen} from './StepsOverviewScreen';

/** A backend with a client who has these step logs. */
function backendWith(...logs: [trackedAt: Date, count: number, source?: TrackingActivitySource][]) {
  const backend = createDemoBackend();
  // The ids follow the order of the arguments, and tests that open a log refer to them, as in "log
  // 0". Logs count as imported unless a source is given, so a test that edits or deletes one has
  // to pass "manual".
  getDemoClient(backend).steps = logs.map(([trackedAt, count, source = TrackingActivitySource.GoogleFit], index) => ({
    id: `log ${index}`,
    trackedAt: trackedAt.toISOString(),
    count,
    source,
  }));
  return backend;
}

// Without this, a draft left by one test could be restored in the next one.
beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));

describe('steps overview', () => {
  it('shows the stats of a week, and can be retried if another week fails to load', async () => {
    const today = new Date();
    // One log in this week and one in the last, so that each week can be recognised by its own
    // distance: 10.0 km and 7.0 km.
    const backend = backendWith([today, 10_000], [addWeeks(today, -1), 7000]);
    await renderScreen(StepsOverviewScreen, {backend});
    expect(await screen.findByText('10.0 km')).toBeVisible();
    expect(screen.getByText('10,000 Steps')).toBeVisible();
    const chart = screen.getByRole('slider', {name: 'Steps'});
    expect(chart).toHaveAccessibilityValue({text: 'Today: 10,000 steps'});

    // Fails a single time and is added after the first week has loaded, so it hits the query for
    // the previous week, and the retry succeeds.
    backend.faults.add({match: 'StepsOverviewScreen_KPIs', message: 'broken', times: 1});
    await userEvent.press(screen.getByRole('button', {name: 'Previous'}));
    await userEvent.press(await screen.findByRole('button', {name: 'Try again'}));
    expect(await screen.findByText('7.0 km')).toBeVisible();

    // Weeks that were loaded before are available offline.
    backend.faults.add({match: '*', status: 0});
    // Every request fails from here on, so this week can only come from the cache.
    await userEvent.press(screen.getByRole('button', {name: 'Next'}));
    expect(screen.getByText('10.0 km')).toBeVisible();
    expect(screen.queryByRole('button', {name: 'Try again'})).toBeNull();
  });

  // Covers both places where a count can be missing: the total of the period and a single day of
  // the chart.
  it.each(['trackingStepKPIs.count', 'aggregatedLogs.0.count'])(
    "doesn't show 0 if %s is missing in a partial response, and can be retried",
    async field => {
      const backend = backendWith([new Date(), 10_000]);
      backend.faults.add({match: 'StepsOverviewScreen_KPIs', field, times: 1});
      await renderScreen(StepsOverviewScreen, {backend});
      const retry = await screen.findByRole('button', {name: 'Try again'});
      const chart = screen.getByRole('slider', {name: 'Steps'});
      // Matches any text that starts with 0, which includes a distance of "0.0 km" as well as a
      // count.
      expect(screen.queryByText(/^0/)).toBeNull();
      expect(chart).not.toHaveAccessibilityValue({text: 'Today: 0 steps'});
      await userEvent.press(retry);
      // The same chart element is checked before and after the retry, so it has to stay mounted
      // while the data is loaded again.
      await waitFor(() => expect(chart).toHaveAccessibilityValue({text: 'Today: 10,000 steps'}));
      expect(await screen.findByText('10,000 Steps')).toBeVisible();
    },
  );

  it('shows 0 for an empty week, even if the server returns null', async () => {
    const backend = backendWith();
    // An empty period has to show 0 and not a dash, although null also appears when a field has
    // failed. The difference is that no error comes with it here.
    returnNullForZero(backend);
    await renderScreen(StepsOverviewScreen, {backend});
    expect(await screen.findByText('0.0 km')).toBeVisible();
    expect(screen.queryByText('–')).toBeNull();
  });

  it('shows the value of a tapped day, and of the next one', async () => {
    const start = new Date(2026, 2, 1);
    // Renders the chart alone with fixed dates, and with values that differ by 1 so that each day
    // can be told apart.
    const Chart = () => (
      <ActivityKPIsBarChart
        label="Steps"
        period={Period.Week}
        data={Array.from({length: 7}, (_, index) => ({date: addDays(start, index), value: 1000 + index}))}
        goals={[]}
        scale={{floor: 6000, headSpace: 4000}}
        formatValue={String}
        isLoading={false}
        isUnknown={false}
      />
    );
    await renderScreen(Chart);
    const chart = await screen.findByRole('slider');
    // No day is selected at first, as today isn't in this range.
    expect(chart).not.toHaveAccessibilityValue({text: /./});
    // The tap ends near the left edge, which selects the first day.
    const touch = [{state: State.BEGAN}, {state: State.ACTIVE}, {state: State.END, x: 60}];
    act(() => fireGestureHandler(getByGestureTestId('chart-tap'), touch));
    expect(chart).toHaveAccessibilityValue({text: 'Mar 1, 2026: 1000'});
    // Screen readers change the selection with this action. It moves on from the tapped day, so it
    // has to come after the tap.
    fireEvent(chart, 'accessibilityAction', {nativeEvent: {actionName: 'increment'}});
    expect(chart).toHaveAccessibilityValue({text: 'Mar 2, 2026: 1001'});
  });

  // The last number is how many "Delete goal" items are expected.
  it.each([
    ['a goal created by the client', true, 1],
    ['a goal created by the coach', false, 0],
  ])('shows "Delete goal" for %s: %s', async (_, createdByClient, items) => {
    const Menu = () => (
      <ActivityActionSheetSteps showStepsMenu onClose={() => undefined} activeGoal={{id: 'goal', createdByClient}} />
    );
    await renderScreen(Menu);
    // Waits for the sheet to appear. Otherwise the check for zero items could pass before anything
    // is rendered.
    expect(await screen.findByText('Log steps')).toBeVisible();
    expect(screen.queryAllByText('Delete goal')).toHaveLength(items);
  });
});

describe('step history', () => {
  // Midnight on the first day of last month, which is exactly where page 0 and page 1 meet.
  const month = startOfMonth(subMonths(new Date(), 1));

  it('loads month by month without duplicates, and can be retried', async () => {
    // The log with 2000 steps lies on the boundary and so matches the queries of both pages. The
    // one with 3000 is a month older and belongs to page 1 only.
    const backend = backendWith([new Date(), 1000], [month, 2000], [subMonths(month, 1), 3000]);
    await renderScreen(StepsOverviewLogsHistoryScreen, {backend, leadsTo: ['LogStepsScreen']});
    expect(await screen.findByText('2,000')).toBeVisible();
    expect(screen.queryByText('3,000')).toBeNull();

    // Added after page 0 has loaded, so that only the request for page 1 fails.
    backend.faults.add({match: 'StepsOverviewLogsHistoryScreen_TrackingStepLogs', message: 'broken', times: 1});
    await userEvent.press(screen.getByRole('button', {name: 'See more'}));
    await userEvent.press(await screen.findByRole('button', {name: /Failed to load/}));
    expect(await screen.findByText('3,000')).toBeVisible();
    // Compares the whole list, so it would fail for a second "2,000" as well as for a wrong order.
    expect(screen.getAllByText(/^\d,000$/).map(({props}) => props.children)).toEqual(['1,000', '2,000', '3,000']);

    // Opening the log must pass on its values, since the form is filled from the params.
    await userEvent.press(screen.getByText('1,000'));
    expect(await screen.findByText(/LogStepsScreen .*"count":1000.*"source":"googleFit"/)).toBeVisible();
  });
});

it('shows a dash for a log whose count is missing in a partial response', async () => {
  // Both logs are from today, so they are on page 0.
  const backend = backendWith([new Date(), 1000], [new Date(), 2000]);
  backend.faults.add({match: 'StepsOverviewLogsHistoryScreen_TrackingStepLogs', field: 'trackingStepHistory.0.count'});
  await renderScreen(StepsOverviewLogsHistoryScreen, {backend});
  expect(await screen.findByText('–')).toBeVisible();
  // One of the two counts is replaced by the dash. The pattern accepts either number, so the test
  // doesn't depend on which log comes first in the response.
  expect(screen.getAllByText(/^[12],000$/)).toHaveLength(1);
  expect(screen.queryByText('0')).toBeNull();
});

describe('logging steps', () => {
  // Looks the field up on each call, because a test may unmount the screen and open it again.
  const field = () => screen.getByLabelText('Steps');
  const add = () => userEvent.press(screen.getByRole('button', {name: 'Add'}));

  // Text that isn't a number gets the same message as an empty field. 250000 is the limit itself,
  // the lowest number that is too large. The pattern allows for a separator between the digits.
  it.each([
    ['', 'Required'],
    ['many', 'Required'],
    ['0', 'Must be larger than 0'],
    ['250000', /Must be less than 250.?000/],
  ])('rejects %j', async (typed, message) => {
    const backend = backendWith();
    await renderScreen(LogStepsScreen, {backend});
    // There is nothing to type for the empty case, which checks the untouched form.
    if (typed) await userEvent.type(field(), typed);
    await add();
    expect(await screen.findByText(message)).toBeVisible();
    // Invalid input must not reach the backend.
    expect(getDemoClient(backend).steps).toEqual([]);
  });

  it('keeps the input if the server fails, and saves it on the second attempt', async () => {
    const backend = backendWith();
    backend.faults.add({match: 'TrackingStepLogCreate', message: 'broken', times: 1});
    await renderScreen(LogStepsScreen, {backend});
    // The largest number that the schema accepts.
    await userEvent.type(field(), '249999');
    await add();
    expect(await screen.findByText('An error occurred. Please try again.')).toBeVisible();
    // The error must not reset the form, since the second attempt sends what is still in the
    // field.
    expect(field().props.value).toBe('249999');
    await add();
    expect(await screen.findByText('Steps saved')).toBeVisible();
    expect(getDemoClient(backend).steps).toMatchObject([{count: 249_999, source: 'manual'}]);
  });

  it('recognises after a restart that steps were saved although the response was lost', async () => {
    const backend = backendWith();
    const open = () => renderScreen(LogStepsScreen, {backend});
    await open();
    await userEvent.type(field(), '3000');
    // The backend stores the log, but the app doesn't get the answer.
    dropResponse('TrackingStepLogCreate');
    // Makes the lookup in the history fail as well. Otherwise the app could find the log at once
    // and report success before the restart.
    backend.faults.add({match: 'StepsOverviewLogsHistoryScreen_TrackingStepLogs', message: 'broken'});
    await add();
    await screen.findByText('An error occurred. Please try again.');
    // Stands for closing the app: the screen is gone, but the draft remains in the key-value
    // store.
    screen.unmount();

    // The history can be read again, so the reopened screen can find the log that belongs to the
    // draft.
    backend.faults.clear();
    await open();
    // Nothing is pressed after reopening. The success message and the return to the screen below
    // come from the restored draft alone.
    expect(await screen.findByText('Steps saved')).toBeVisible();
    await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('ScreenBelow'));
    // A single log proves that the steps weren't sent a second time.
    expect(getDemoClient(backend).steps).toMatchObject([{count: 3000}]);
    screen.unmount();

    // Logs the same number again on purpose.
    await open();
    // The draft has to be cleared after the success, or the old number would be back in the field.
    expect(field()).toHaveDisplayValue('');
    await userEvent.type(field(), '3000');
    await add();
    // The same count at a later time is a new log, so it must not be mistaken for the one saved
    // before.
    await waitFor(() => expect(getDemoClient(backend).steps).toHaveLength(2));
  });

  it('reports a successful deletion if the response was lost', async () => {
    const trackedAt = new Date(2026, 2, 4, 8);
    const backend = backendWith([trackedAt, 500, 'manual']);
    // The request is answered with an error once, and the app still has to find out that the log
    // is gone.
    backend.faults.add({match: 'TrackingStepLogArchive', status: 500, times: 1});
    // trackedAt is needed here, because the check for the deletion queries the history of that
    // day.
    const params = {editLogId: 'log 0', count: 500, trackedAt: trackedAt.toISOString(), source: 'manual'};
    // The delete button is part of the header, so the screen needs a navigator around it.
    const Stack = createStack();
    await renderScreen(
      () => (
        <Stack.Navigator>
          <Stack.Screen name="Log" component={LogStepsScreen} initialParams={params} />
        </Stack.Navigator>
      ),
      {backend},
    );
    await userEvent.press(await screen.findByRole('button', {name: 'Delete'}));
    await screen.findByText('Are you sure you want to delete this step log?');
    // The header and the dialog both have a button with this name. The last one belongs to the
    // dialog.
    await userEvent.press(screen.getAllByRole('button', {name: 'Delete'}).at(-1)!);
    expect(await screen.findByText('Log deleted')).toBeVisible();
    expect(getDemoClient(backend).steps).toEqual([]);
  });

  it('edits a manual log if the response was lost', async () => {
    const trackedAt = new Date(2026, 2, 4, 8);
    const backend = backendWith([trackedAt, 500, 'manual']);
    // The update fails once without a response. No second press follows below, so the app has to
    // recover by itself.
    backend.faults.add({match: 'TrackingStepLogUpdate', status: 0, times: 1});
    const params = {editLogId: 'log 0', count: 500, trackedAt: trackedAt.toISOString(), source: 'manual'};
    await renderScreen(LogStepsScreen, {backend, params});
    // Typing appends to the existing text, so "500" becomes "5000".
    await userEvent.type(field(), '0');
    await userEvent.press(screen.getByRole('button', {name: 'Save'}));
    await screen.findByText('Steps saved');
    // Editing the count must leave the time of the log as it was.
    expect(getDemoClient(backend).steps).toMatchObject([{count: 5000, trackedAt: trackedAt.toISOString()}]);
  });

  it('shows an imported log as read-only', async () => {
    // The source in the params is enough to make the form read-only, so no backend with logs is
    // needed.
    await renderScreen(LogStepsScreen, {params: {editLogId: 'log 0', count: 500, source: 'googleFit'}});
    expect(screen.getByText('Entries imported from Health Connect are not editable')).toBeVisible();
    // Checks the field and the button separately, because each gets its own prop from isEditable.
    expect(field().props.editable).toBe(false);
    expect(screen.queryByRole('button', {name: 'Save'})).toBeNull();
  });
});
