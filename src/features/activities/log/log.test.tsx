/*
 * Tests the activity screens against a demo backend: the log form, the picker, the summary and the
 * history. Most tests render one screen, act as the user would, and then check both the visible
 * result and the activities stored in the backend. Network trouble is simulated with backend
 * faults or dropped responses, and an app restart by unmounting and rendering again with the same
 * backend. The stored drafts survive such a restart, so the key-value store is emptied before each
 * test.
 */
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';
import {addDays, isSameDay, isToday} from 'date-fns';

import {navigationRef} from '@/core/navigation';
import {keyValueStore} from '@/platform/keyValueStore';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import type {TrackingActivityLog} from '@demo/resolverTypes.generated';
import {createStack} from '@testing/createStack';
import {dropResponse} from '@testing/dropResponse';
import {getDemoClient} from '@testing/getDemoClient';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {setAppState} from '@testing/setAppState';
import {setClock} from '@testing/setClock';

import {LogActivityScreen} from './form/LogActivityScreen';
import {YourActivitiesScreen} from './history/YourActivitiesScreen';
import {AddActivityScreen} from './picker/AddActivityScreen';
import {ActivityTrackerSummaryScreen} from './summary/ActivityTrackerSummaryScreen';

// There is no native layout in Jest, so the list's measuring is replaced. The helper is required
// inside the factory because Jest moves mocks above the imports.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () =>
  jest.requireActual('@testing/listLayout').listLayout(56),
);

/**
 * The summary test depends on these values: 3725 seconds are shown as 01:02:05, 10,000 metres as
 * 10 km, and 684.6 calories as 685. Month 2 is March. The pace comes from avgPace: at 2.5 metres
 * per second a kilometre takes 400 seconds, or 06:40, while distance and duration would give about
 * 06:12.
 */
const run: TrackingActivityLog = {
  id: 'run',
  type: 'running',
  source: 'gps',
  trackedAt: new Date(2026, 2, 4, 18, 30).toISOString(),
  durationInSeconds: 3725,
  distanceInMeters: 10_000,
  energyInCalories: 684.6,
  rating: 4,
  coordinates: null,
  additionalStats: {avgPace: 2.5, intensity: null},
};

/** A backend with a client who has these activities. */
function backendWith(...logs: Partial<TrackingActivityLog>[]) {
  const backend = createDemoBackend();
  // Each argument overrides fields of the run above. `backendWith({})` therefore has one unchanged
  // run, and `backendWith()` has no activities.
  getDemoClient(backend).activities = logs.map(log => ({...run, ...log}));
  return backend;
}

const EmptyScreen = () => null;
const OVERVIEW = 'ActivityOverviewActivityScreen';
/**
 * Finds the field by its accessibility label, so these tests also fail if a label is lost.
 */
const type = (label: string, text: string) => userEvent.type(screen.getByLabelText(label), text);
const route = () => navigationRef.getCurrentRoute();

beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));
// Keeps a clock that was moved in one test from affecting the next.
afterEach(() => jest.useRealTimers());

describe('activity form', () => {
  it('logs a run once after a double tap and a lost response, then opens the overview', async () => {
    const backend = backendWith();
    await renderScreen(LogActivityScreen, {backend, params: {type: 'running'}, leadsTo: [OVERVIEW]});
    expect(screen.getByRole('button', {name: 'Add'})).toBeDisabled();
    await type('Duration', '30');
    // The decimal comma has to be understood: 2,5 km becomes 2500 metres below, and 30 minutes
    // become 1800 seconds.
    await type('Distance', '2,5');
    await userEvent.press(screen.getByRole('radio', {name: 'Good'}));
    const add = await screen.findByRole('button', {name: 'Add'});
    // Fails one request only, so that a further attempt gets through.
    backend.faults.add({match: 'LogActivityScreen_LogCreate', status: 0, times: 1});
    // Nothing is awaited between the presses, so the second one arrives while the first save is
    // still starting.
    fireEvent.press(add);
    fireEvent.press(add);
    await waitFor(() => expect(route()).toMatchObject({name: OVERVIEW, params: {activityType: 'running'}}));
    // An array has to match in length too, so a duplicate activity would fail here.
    expect(getDemoClient(backend).activities).toMatchObject([
      {type: 'running', source: 'manual', durationInSeconds: 1800, distanceInMeters: 2500, rating: 4},
    ]);
  });

  describe('for a planner task', () => {
    // A real stack with a screen below, so that the form can be left and opened again while a save
    // is running.
    const Stack = createStack();
    const open = (onSave: () => Promise<void>) =>
      act(() => navigationRef.navigate('LogActivityScreen', {type: 'tennis', onSave}));
    // Stops just before saving: the form is open and valid, and each test presses "Add" itself.
    const start = async (onSave: () => Promise<void>) => {
      const backend = backendWith();
      await renderScreen(
        () => (
          <Stack.Navigator>
            <Stack.Screen name="Today" component={EmptyScreen} />
            <Stack.Screen name="LogActivityScreen" component={LogActivityScreen} />
          </Stack.Navigator>
        ),
        {backend},
      );
      open(onSave);
      await type('Duration', '30');
      return backend;
    };
    // Expects that the activity is saved and the first onSave call fails. "Add" has to be gone by
    // then, because pressing it could log the activity again.
    const completeAfterFailure = async () => {
      expect(await screen.findByText('Unable to update task status')).toBeVisible();
      await waitFor(() => expect(screen.queryByText('Activity saved')).toBeNull());
      expect(screen.queryByRole('button', {name: 'Add'})).toBeNull();
      await press('Mark as completed');
      await waitFor(() => expect(route()?.name).toBe('Today'));
    };

    it('retries only the task if completing it fails, then closes', async () => {
      // Only the first call fails. Later calls return undefined, which counts as success.
      const onSave = jest.fn().mockRejectedValueOnce(new Error('No network'));
      const backend = await start(onSave);
      await press('Add');
      await completeAfterFailure();
      expect(onSave).toHaveBeenCalledTimes(2);
      expect(getDemoClient(backend).activities).toHaveLength(1);
    });

    // The user can leave at two moments: while the activity is being sent, or once it is saved and
    // the task is still running.
    it.each(['activity', 'task'])(
      'logs one activity if the form is reopened while the %s is being saved',
      async step => {
        // A placeholder until the promise below is created. Its executor runs at once, so `fail`
        // rejects the first onSave call whenever the test chooses.
        let fail = () => undefined as void;
        const onSave = jest
          .fn(async () => undefined)
          .mockReturnValueOnce(
            new Promise((_, reject) => {
              fail = () => reject(new Error('No network'));
            }),
          );
        const backend = await start(onSave);
        // The delay keeps the request running while the form is closed and opened again.
        if (step === 'activity') backend.faults.add({match: 'LogActivityScreen_LogCreate', delay: 500, times: 1});
        await press('Add');
        // Once onSave has been called, the activity is saved and only the task is pending.
        if (step === 'task') await waitFor(() => expect(onSave).toHaveBeenCalled());
        act(() => navigationRef.goBack());
        expect(route()?.name).toBe('Today');

        open(onSave);
        // The reopened form may show a disabled "Add" button, but not one that can be pressed.
        expect(screen.queryByRole('button', {name: 'Add', disabled: false})).toBeNull();
        await waitFor(() => expect(onSave).toHaveBeenCalled());
        // The task fails only now, so the error has to appear in the reopened form rather than the
        // one that was left.
        await act(async () => fail());
        await completeAfterFailure();
        // One call is the failed attempt and the other the retry. Reopening the form must not add
        // a third.
        expect(onSave).toHaveBeenCalledTimes(2);
        expect(getDemoClient(backend).activities).toHaveLength(1);
      },
    );
  });

  it('confirms before discarding input, but not after skipping', async () => {
    const onSkip = jest.fn();
    const params = {type: 'tennis', onSkip};
    await renderScreen(LogActivityScreen, {params});
    await type('Duration', '30');
    // Going back with input opens the dialog instead of leaving. "Cancel" then keeps the form
    // open, so that skipping can be tested next.
    act(() => navigationRef.goBack());
    await screen.findByText('Unsaved changes');
    await press('Cancel');
    await press('Skip');
    await screen.findByText('Skip logging activity');
    // The header's button is also called "Skip". The last match is the one in the dialog.
    await userEvent.press(screen.getAllByRole('button', {name: 'Skip'}).at(-1)!);
    // Arriving here without another dialog shows that skipping has dropped the unsaved input.
    await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('ScreenBelow'));
    expect(onSkip).toHaveBeenCalledTimes(1);
  });

  it('restores the draft after a restart, and recognises an activity that has arrived', async () => {
    const backend = backendWith();
    // The same backend is used for each call, so what it has stored is still there after the
    // restart.
    const open = () => renderScreen(LogActivityScreen, {backend, params: {type: 'tennis'}, leadsTo: [OVERVIEW]});
    await open();
    await type('Duration', '30');
    await type('Comment', 'Lost again');
    screen.unmount();
    await open();
    expect(screen.getByLabelText('Comment')).toHaveDisplayValue('Lost again');
    // The backend stores the activity, but the app doesn't hear about it. As the history query is
    // broken too, the app can't look the activity up and has to show an error.
    dropResponse('LogActivityScreen_LogCreate');
    backend.faults.add({match: 'activityHistory', message: 'broken'});
    await press('Add');
    await screen.findByText('An error occurred');
    expect(getDemoClient(backend).activities).toHaveLength(1);
    backend.faults.clear();
    screen.unmount();
    // "Add" isn't pressed again: with the history working, the reopened form finds the activity by
    // itself and moves on.
    await open();
    expect(await screen.findByText('Activity saved')).toBeVisible();
    await waitFor(() => expect(route()?.name).toBe(OVERVIEW));
    expect(getDemoClient(backend).activities).toMatchObject([{type: 'tennis', comment: 'Lost again'}]);
  });

  it('completes the planner task if the activity turns out to be saved after a restart', async () => {
    const backend = backendWith();
    // Fails once, so that the test covers both a lost response and a failed task.
    const onSave = jest.fn().mockRejectedValueOnce(new Error('No network'));
    const open = () => renderScreen(LogActivityScreen, {backend, params: {type: 'tennis', onSave}});
    await open();
    await type('Duration', '30');
    dropResponse('LogActivityScreen_LogCreate');
    backend.faults.add({match: 'activityHistory', message: 'broken'});
    await press('Add');
    await screen.findByText('An error occurred');
    backend.faults.clear();
    screen.unmount();
    // Finding the activity has to start the task as a normal save would. That call fails, and the
    // button makes the second one.
    await open();
    await screen.findByText('Unable to update task status');
    await press('Mark as completed');
    await waitFor(() => expect(route()?.name).toBe('ScreenBelow'));
    expect(onSave).toHaveBeenCalledTimes(2);
    expect(getDemoClient(backend).activities).toHaveLength(1);
  });

  it('keeps the day on which a draft was entered, even after a restart', async () => {
    const backend = backendWith();
    const open = () => renderScreen(LogActivityScreen, {backend, params: {type: 'tennis'}, leadsTo: [OVERVIEW]});
    await open();
    await type('Duration', '30');
    // Taken before the clock moves, because the activity should be dated to the day of typing and
    // not the day of saving.
    const day = new Date();
    screen.unmount();
    setClock(addDays(day, 1));
    await open();
    await press('Add');
    await waitFor(() => expect(route()?.name).toBe(OVERVIEW));
    expect(isSameDay(getDemoClient(backend).activities[0]!.trackedAt!, day)).toBe(true);
  });

  // The opposite of the test above: without input there is no draft whose day has to be kept.
  it("uses today's date if an empty form was left open overnight", async () => {
    const backend = backendWith();
    const open = () => renderScreen(LogActivityScreen, {backend, params: {type: 'tennis'}, leadsTo: [OVERVIEW]});
    await open();
    setClock(addDays(new Date(), 1));
    // Simulates returning to the app the next morning, when the open form can notice the new day.
    setAppState('active');
    act(() => navigationRef.goBack());
    // Leaving without a dialog shows that the change of date alone doesn't count as input.
    expect(route()?.name).toBe('ScreenBelow');
    screen.unmount();

    // Moves on by another day, so a date left over from either earlier day would fail the check at
    // the end.
    setClock(addDays(new Date(), 1));
    await open();
    await type('Duration', '30');
    await press('Add');
    await waitFor(() => expect(route()?.name).toBe(OVERVIEW));
    expect(isToday(getDemoClient(backend).activities[0]!.trackedAt!)).toBe(true);
  });

  it('changes only the comment of a recorded run', async () => {
    // The form takes minutes and kilometres. A duration of 20 seconds or a distance of 0 could
    // easily change if it were read back from the fields, so these values show whether anything
    // but the comment is sent.
    const activity = {...run, distanceInMeters: 0, durationInSeconds: 20};
    const backend = backendWith(activity);
    // A deep copy, because backendWith copies only the top level and additionalStats would still
    // be shared with the backend.
    const before = structuredClone(activity);
    await renderScreen(LogActivityScreen, {backend, params: {type: 'running', activity}, leadsTo: [OVERVIEW]});
    expect(screen.getByLabelText('Duration').props.editable).toBe(false);
    await type('Comment', 'Windy');
    await press('Save');
    await waitFor(() => expect(route()?.name).toBe(OVERVIEW));
    expect(getDemoClient(backend).activities).toEqual([{...before, comment: 'Windy'}]);
  });
});

describe('AddActivityScreen', () => {
  it('finds activities despite typos, and returns the selection', async () => {
    const handleChooseActivity = jest.fn();
    await renderScreen(AddActivityScreen, {params: {handleChooseActivity}});
    expect(await screen.findByText('Popular')).toBeVisible();
    // One "n" is missing, but "Table tennis" still has to be found. The popular section gives way
    // to the results.
    await userEvent.type(screen.getByPlaceholderText('Search by name'), 'tenis');
    expect(screen.queryByText('Popular')).toBeNull();
    await press(/^Table tennis/);
    expect(handleChooseActivity).toHaveBeenCalledWith({activityType: 'tableTennis'});

    // Typing adds to the text that is already there, so the search is now for "tenisqqq".
    await userEvent.type(screen.getByPlaceholderText('Search by name'), 'qqq');
    expect(await screen.findByText('No activities found')).toBeVisible();
    await press('Create custom activity');
    expect(handleChooseActivity).toHaveBeenLastCalledWith({activityType: 'custom'});
  });

  // Covers the three ways to choose: the button for a custom activity, an earlier custom activity
  // with its name, and a standard type without a name.
  it.each([
    ['Create custom activity', {type: 'custom'}],
    [/^Padel at noon/, {type: 'custom', customActivityName: 'Padel at noon'}],
    [/^Aerobics/, {type: 'aerobics'}],
  ])('opens the log form for %s, and passes on the callback', async (name, params) => {
    const onComplete = jest.fn();
    // Tracked now, because the picker only asks for the last three weeks and the run's fixed date
    // would fall out of that period.
    const backend = backendWith({
      type: 'custom',
      customActivityName: 'Padel at noon',
      trackedAt: new Date().toISOString(),
    });
    await renderScreen(AddActivityScreen, {backend, params: {onComplete}, leadsTo: ['LogActivityScreen']});
    await press(name);
    // The picker's onComplete has to arrive as the form's onSave, or the planner task would not be
    // completed.
    expect(route()).toMatchObject({name: 'LogActivityScreen', params: {...params, onSave: onComplete}});
  });
});

describe('activity summary', () => {
  const open = (backend: DemoBackend, params = {}) =>
    renderScreen(ActivityTrackerSummaryScreen, {backend, params: {activityId: 'run', ...params}});

  it("shows the activity's details", async () => {
    await open(backendWith({comment: 'Along the river'}));
    expect(await screen.findByText('Mar 4, 2026')).toBeVisible();
    for (const text of ['Running', '10 km', /^01:02:05/, '06:40 min/km', '685 calories', 'Along the river'])
      expect(screen.getByText(text)).toBeVisible();
    expect(screen.getByRole('radio', {name: 'Good'})).toBeChecked();
  });

  it('deletes an imported activity after a confirmation, and shows an error if it fails', async () => {
    const backend = backendWith({source: 'googleFit'});
    // Only the first deletion fails, so the loop sees the error in its first round and success in
    // its second.
    backend.faults.add({match: 'ActivityTrackerSummaryScreen_LogArchive', message: 'broken', times: 1});
    await open(backend);
    for (const outcome of ['Error deleting activity.', 'Activity deleted.']) {
      await press('more menu');
      await press('Delete');
      expect(await screen.findByText(/removed from the app but not from Health Connect/)).toBeOnTheScreen();
      // The last "Delete" button belongs to the confirmation, as the menu has one too.
      await userEvent.press(screen.getAllByRole('button', {name: 'Delete'}).at(-1)!);
      expect(await screen.findByText(outcome)).toBeVisible();
    }
    expect(getDemoClient(backend).activities).toEqual([]);
  });

  it('reports a successful deletion if the response was lost', async () => {
    const backend = backendWith({}, {id: 'another'});
    await open(backend);
    await press('more menu');
    await press('Delete');
    // Only the first response is lost. The user should still see success and no error.
    backend.faults.add({match: 'ActivityTrackerSummaryScreen_LogArchive', status: 0, times: 1});
    await userEvent.press((await screen.findAllByRole('button', {name: 'Delete'})).at(-1)!);
    expect(await screen.findByText('Activity deleted.')).toBeVisible();
    // The second activity shows that only the chosen one was removed.
    expect(getDemoClient(backend).activities.map(({id}) => id)).toEqual(['another']);
  });

  it("can't delete a workout", async () => {
    await open(backendWith({source: 'vexia'}));
    await press('more menu');
    expect(await screen.findByRole('button', {name: 'Edit'})).toBeVisible();
    expect(screen.queryByRole('button', {name: 'Delete'})).toBeNull();
  });

  it('has no menu if editing is disabled', async () => {
    await open(backendWith({}), {disableEditing: true});
    expect(await screen.findByText('Running')).toBeVisible();
    expect(screen.queryByRole('button', {name: 'more menu'})).toBeNull();
  });

  it('shows that a deleted activity is no longer available', async () => {
    // The summary asks for the id "run", which this backend doesn't have.
    await open(backendWith({id: 'another'}));
    expect(await screen.findByText('No longer available')).toBeVisible();
    expect(await screen.findByRole('button', {name: 'Go back'})).toBeVisible();
  });
});

it('YourActivitiesScreen can be retried after an error', async () => {
  const backend = backendWith({source: 'manual', trackedAt: new Date().toISOString()});
  // The first load fails and the retry succeeds, so the list can only appear after pressing the
  // button.
  backend.faults.add({match: 'activityHistory', message: 'broken', times: 1});
  await renderScreen(YourActivitiesScreen, {backend, params: {profileId: getDemoClient(backend).id}});
  await press('Try again');
  expect(await screen.findByText('Running')).toBeVisible();
});
