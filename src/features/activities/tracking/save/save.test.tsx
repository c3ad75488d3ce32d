/*
 * Tests saving a recorded activity, from the summary screen down to what the demo backend stores.
 * The first tests render the screen alone through `finishRun` and count the runs that were added.
 * The later group mounts the tracking screens in a navigator, to check what reopens or stays open
 * when recordings overlap. Faults delay or fail chosen operations, so that the order of closing,
 * saving and starting is under control. Recordings live in the key-value store, which is emptied
 * after each test.
 */
import {fireEvent, screen, waitFor} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import {keyValueStore} from '@/platform/keyValueStore';
import {routeLog} from '@/platform/routeLog';
import {AnimatedBackdrop} from '@/ui/overlays/AnimatedBackdrop';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {createStack, openRoute} from '@testing/createStack';
import {getDemoClient} from '@testing/getDemoClient';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {useLocationTrackingScreens} from '../screens';
import {unfinishedActivity} from '../unfinishedActivity';
import {useReopenActivity} from '../useReopenActivity';
import {GPSCreateActivityTrackerScreen} from './GPSCreateActivityTrackerScreen';

// The map isn't under test, so it renders nothing. The route still reaches the backend through the
// params.
jest.mock('@/platform/locationMap', () => ({LocationMap: () => null}));

/**
 * Ten minutes before midnight in UTC. The run lasts 30 minutes, so start and end are clearly
 * different times when `trackedAt` is compared.
 */
const endedAt = new Date('2026-05-04T23:50:00Z').getTime();
/**
 * The values agree with each other: 5400 metres in 1800 seconds are 3 metres per second.
 */
const result = {avgPace: 3, distanceInMeters: 5400, durationInSeconds: 1800, energyInCalories: 430, endedAt};
/**
 * Includes an empty segment and a point without speed, both of which have to be stored unchanged.
 */
const routeCoordinates = [[{latitude: 60, longitude: 25, speed: null, timestamp: endedAt - 1000}], []];

/**
 * This and `complete` press the same button, whose text changes once the activity is saved.
 */
const save = () => fireEvent.press(screen.getByText('Save'));
const complete = () => fireEvent.press(screen.getByText('Mark as completed'));

/**
 * Whatever is set here, apart from `backend`, is passed on as a param of the screen and replaces
 * the default of the same name.
 */
interface Run {
  backend?: DemoBackend;
  taskId?: string;
  endedAt?: number;
  wasSent?: boolean;
  onSave?: () => Promise<void>;
}

async function finishRun({backend = createDemoBackend(), ...params}: Run = {}) {
  // Reads the store anew in each call, across all clients, so it also sees runs that are added
  // later.
  const runs = () => backend.store().clients.flatMap(({activities}) => activities.filter(run => run.source === 'gps'));
  // Counted before rendering, so that GPS runs from the demo data don't matter to `countNewRuns`.
  const before = runs().length;
  await renderScreen(GPSCreateActivityTrackerScreen, {
    params: {...result, type: 'running', routeCoordinates, ...params},
    backend,
    leadsTo: ['ActivityOverviewActivityScreen'],
  });
  return {backend, countNewRuns: () => runs().length - before, runs};
}

// A recording or task left in storage would otherwise be picked up by the next test.
afterEach(() => keyValueStore.remove(...keyValueStore.keys()));

it('saves a run on the day on which it ended, and opens the overview', async () => {
  const celebrate = jest.spyOn(AnimatedBackdrop, 'show').mockReturnValue(undefined);
  const {runs} = await finishRun();
  fireEvent.press(screen.getByRole('radio', {name: 'Good'}));
  // The second press takes the rating back, so the stored run must have no `rating` at all.
  fireEvent.press(screen.getByRole('radio', {name: 'Good'}));
  // A single space shows that the comment is stored as typed, without trimming.
  fireEvent.changeText(screen.getByPlaceholderText('Type your comment here...'), ' ');
  save();
  expect(await screen.findByText('Activity saved')).toBeTruthy();
  expect(celebrate).toHaveBeenCalledTimes(1);
  // Finds the run by its end. A run stored under its start, 30 minutes earlier, wouldn't be found.
  const run = runs().find(({trackedAt}) => trackedAt === new Date(endedAt).toISOString());
  expect(run).toMatchObject({type: 'running', comment: ' ', distanceInMeters: 5400, coordinates: routeCoordinates});
  expect(run).not.toHaveProperty('rating');
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('ActivityOverviewActivityScreen'));
});

it('retries only onSave if it fails after saving', async () => {
  // Rejects the first call only; the retry resolves.
  const onSave = jest.fn(async () => undefined).mockRejectedValueOnce(new Error('The task is not completed'));
  const {countNewRuns} = await finishRun({onSave});
  save();
  expect(await screen.findByText('Unable to update task status')).toBeTruthy();
  // A failed task must not be announced as a success, although the run itself is stored by now.
  await waitFor(() => expect(screen.queryByText('Activity saved')).toBeNull());
  complete();
  await waitFor(() => expect(onSave).toHaveBeenCalledTimes(2));
  // The second press has called `onSave` again, but has not created another run.
  expect(countNewRuns()).toBe(1);
});

it('completes the planner task after a restart, and retries only that if it fails', async () => {
  const backend = createDemoBackend();
  // This is the object in the backend's store, so `completedAt` can be read again after each step.
  const task = backend.store().clients[0]!.tasks.find(({title}) => title === 'Easy run')!;
  expect(task.completedAt).toBeNull();
  // Only the first attempt fails. Without `onSave`, the task is completed through its id.
  backend.faults.add({match: 'UseSetTaskCompletion_SetCompletion', message: 'Down', times: 1});
  const {countNewRuns} = await finishRun({taskId: task.id, backend});
  save();
  expect(await screen.findByText('Unable to update task status')).toBeTruthy();
  expect(task.completedAt).toBeNull();
  complete();
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('ActivityOverviewActivityScreen'));
  expect(task.completedAt).not.toBeNull();
  expect(countNewRuns()).toBe(1);
});

it('completes the tasks of saved runs on the next start of the same client, if that failed before', async () => {
  const backend = createDemoBackend();
  const tasks = getDemoClient(backend).tasks.filter(({title}) => ['Easy run', 'Morning yoga'].includes(title));
  const areCompleted = () => tasks.map(({completedAt}) => completedAt !== null);
  // Without `times`, the fault lasts until it is cleared, so neither task can be completed while
  // the screens are open.
  backend.faults.add({match: 'UseSetTaskCompletion_SetCompletion', message: 'Down'});
  for (const [index, {id}] of tasks.entries()) {
    // The ends are an hour apart, which keeps the two runs distinct.
    const {countNewRuns} = await finishRun({taskId: id, backend, endedAt: endedAt + index * 3_600_000});
    save();
    await screen.findByText('Unable to update task status');
    expect(countNewRuns()).toBe(1);
    screen.unmount();
  }
  expect(areCompleted()).toEqual([false, false]);

  // Mounts only the hook that runs on start, so nothing else can complete the tasks.
  const Start = () => {
    useReopenActivity();
    return null;
  };
  const start = async (account?: string) => {
    await renderScreen(Start, {backend, account});
    // For the other account nothing should happen, and there is no change to wait for. A fixed
    // time gives a wrong completion the chance to appear.
    await waitMs(300);
  };
  backend.faults.clear();
  // Another account must leave the tasks alone, and must not drop them either: the next start
  // still completes both.
  await start('basic@demo.test');
  expect(areCompleted()).toEqual([false, false]);
  screen.unmount();
  await start();
  await waitFor(() => expect(areCompleted()).toEqual([true, true]));

  // A task that was reopened on purpose stays open.
  tasks[0]!.completedAt = null;
  screen.unmount();
  // The task was forgotten once it was completed, so a further start doesn't tick it again.
  await start();
  expect(areCompleted()).toEqual([false, true]);
});

/** Adds the run on the server, as if its response had been lost. */
function addRunToServer(backend: DemoBackend) {
  const {activities} = getDemoClient(backend);
  const trackedAt = new Date(endedAt).toISOString();
  // Takes the remaining fields from an existing activity. The matching `trackedAt` is what makes
  // it the same run.
  activities.push({...activities[0]!, id: 'arrived', type: 'running', source: 'gps', trackedAt});
  return activities;
}

it("doesn't save a run twice if the app closed before the response arrived", async () => {
  const {backend, countNewRuns} = await finishRun();
  const activities = addRunToServer(backend);
  // The order matters: a recording has to be started before it can be finished, and only then can
  // it be found by its end and marked as sent.
  unfinishedActivity.resumeOrStart({type: 'running'});
  unfinishedActivity.finish(result);
  unfinishedActivity.forResult(endedAt).change({isSent: true});

  fireEvent.changeText(screen.getByPlaceholderText('Type your comment here...'), 'Windy');
  save();
  expect(await screen.findByText('Activity saved')).toBeTruthy();
  // The count started before the run was added on the server, so that run is the one counted here.
  // Saving it again would make 2.
  expect(countNewRuns()).toBe(1);
  // The stored recording is gone after saving, so it isn't offered again.
  expect(unfinishedActivity.read()).toBeNull();
  // Updates the comment, and keeps the other values.
  expect(activities.find(({id}) => id === 'arrived')).toMatchObject({
    comment: 'Windy',
    rating: null,
    distanceInMeters: 5400,
  });
});

describe('a run that fails to save while the next one is being recorded', () => {
  const Stack = createStack();
  const Screens = () => {
    const screens = useLocationTrackingScreens({Stack: Stack as never});
    return (
      <Stack.Navigator>
        <Stack.Screen name="Today" component={() => null} />
        <Stack.Screen name="ActivityOverviewActivityScreen" component={() => null} />
        {screens}
      </Stack.Navigator>
    );
  };
  const getRoute = () => navigationRef.getCurrentRoute();
  const comment = () => screen.findByPlaceholderText('Type your comment here...');
  // Ends an hour later, as the end tells the two recordings apart.
  const next = {...result, endedAt: endedAt + 3_600_000};

  const record = () => openRoute('GPSActivityTrackerScreen', {type: 'cycling'});
  // Stores a second finished recording and opens its summary, in the way a user would arrive
  // there.
  const finishNext = () => {
    unfinishedActivity.resumeOrStart({type: 'cycling'});
    unfinishedActivity.finish(next);
    openRoute('GPSCreateActivityTrackerScreen', {...next, type: 'cycling', routeCoordinates: []});
  };

  // The first two cases differ only in the planner task; in the third, the next activity is
  // finished too and waits to be saved.
  it.each([
    ['recording', false, record, {name: 'GPSActivityTrackerScreen'}],
    ['recording, if it belongs to a planner task', true, record, {name: 'GPSActivityTrackerScreen'}],
    ['unsaved activity', false, finishNext, {name: 'GPSCreateActivityTrackerScreen', params: {endedAt: next.endedAt}}],
  ])('reopens with comment and rating, then returns to the next %s', async (_, isPlanned, startNext, route) => {
    const backend = createDemoBackend();
    const {activities, tasks} = getDemoClient(backend);
    const task = tasks.find(({title}) => title === 'Easy run')!;
    const onSave = jest.fn();
    await renderScreen(Screens, {backend});
    unfinishedActivity.resumeOrStart({type: 'running'});
    unfinishedActivity.finish(result);
    openRoute('GPSCreateActivityTrackerScreen', {
      ...result,
      type: 'running',
      routeCoordinates,
      ...(isPlanned && {taskId: task.id, onSave}),
    });
    fireEvent.changeText(await comment(), 'Windy');
    fireEvent.press(screen.getByRole('radio', {name: 'Good'}));
    // The delay leaves time to close the summary and start the next activity before the request
    // fails. With `times: 1`, the later attempt succeeds.
    backend.faults.add({match: 'ActivityTrackerSummaryScreen_LogCreate', delay: 500, message: 'Down', times: 1});
    save();
    fireEvent.press(screen.getByRole('button', {name: 'close'}));
    await waitFor(() => expect(getRoute()?.name).toBe('Today'));
    startNext();
    await waitFor(() => expect(getRoute()).toMatchObject(route));

    // The failure brings the first run back on top of the next activity. Its `endedAt` shows which
    // one is open.
    await waitFor(() => expect(getRoute()).toMatchObject({params: {endedAt}}));
    expect(await comment()).toHaveDisplayValue('Windy');
    expect(screen.getByRole('radio', {name: 'Good'})).toBeChecked();
    save();
    await waitFor(() => expect(getRoute()).toMatchObject(route));
    // Gives a late dialog or navigation time to appear before its absence is checked.
    await waitMs(300);
    expect(screen.queryByText(/discard|not saved/i)).toBeNull();
    // Saving the older run must leave the recording of the next one in place.
    expect(unfinishedActivity.read()).toMatchObject({type: 'cycling'});
    const trackedAt = new Date(endedAt).toISOString();
    // The arrays must have the same length, so this also rules out a duplicate. The rating 'Good'
    // is stored as 4.
    expect(activities.filter(run => run.trackedAt === trackedAt)).toMatchObject([{comment: 'Windy', rating: 4}]);
    // The reopened screen completes the task by its id. `onSave` belonged to the screen that was
    // closed, and isn't called.
    expect(task.completedAt !== null).toBe(isPlanned);
    expect(onSave).not.toHaveBeenCalled();
  });

  it('reopens after a restart, then returns to the next ones', async () => {
    const backend = createDemoBackend();
    await renderScreen(Screens, {backend});
    // Leaves two finished activities and one still in progress, so that the start has to work
    // through them in order.
    unfinishedActivity.resumeOrStart({type: 'running'});
    unfinishedActivity.finish(result);
    unfinishedActivity.resumeOrStart({type: 'cycling'});
    unfinishedActivity.finish(next);
    unfinishedActivity.resumeOrStart({type: 'walking'});
    screen.unmount();

    await renderScreen(Screens, {backend});
    // The older one comes first. Saving it leads to the next, and after both the recording in
    // progress opens.
    for (const activity of [result, next]) {
      await waitFor(() => expect(getRoute()).toMatchObject({params: activity}));
      await comment();
      save();
    }
    await waitFor(() =>
      expect(getRoute()).toMatchObject({name: 'GPSActivityTrackerScreen', params: {type: 'walking'}}),
    );
    expect(unfinishedActivity.readAll()).toMatchObject([{type: 'walking'}]);
  });

  it("doesn't close the next recording if it is saved after all", async () => {
    const backend = createDemoBackend();
    const onSave = jest.fn();
    await renderScreen(Screens, {backend});
    openRoute('GPSCreateActivityTrackerScreen', {...result, type: 'running', routeCoordinates, onSave});
    await comment();
    // Has no message, so the request is only slow and succeeds after the screen was closed.
    backend.faults.add({match: 'ActivityTrackerSummaryScreen_LogCreate', delay: 500, times: 1});
    save();
    fireEvent.press(screen.getByRole('button', {name: 'close'}));
    await waitFor(() => expect(getRoute()?.name).toBe('Today'));
    record();
    expect(await screen.findByText('Activity saved')).toBeTruthy();
    // Waits beyond the success message, since navigation or `onSave` could still follow it.
    await waitMs(300);
    expect(onSave).not.toHaveBeenCalled();
    expect(getRoute()?.name).toBe('GPSActivityTrackerScreen');
  });

  it('stays open below a later activity that is saved first', async () => {
    await renderScreen(Screens);
    unfinishedActivity.resumeOrStart({type: 'running'});
    unfinishedActivity.finish(result);
    openRoute('GPSCreateActivityTrackerScreen', {...result, type: 'running', routeCoordinates});
    await comment();
    // Opens the later summary above the first, which stays mounted and unsaved.
    finishNext();
    await waitFor(() => expect(getRoute()).toMatchObject({params: next}));
    await comment();
    save();
    // Saving returns to the summary below instead of the overview, and without a question about
    // discarding it.
    await waitFor(() => expect(getRoute()).toMatchObject({params: result}));
    expect(screen.queryByText(/discard/i)).toBeNull();
  });

  it('is not stored twice if it had arrived', async () => {
    // Only the next recording is stored, none for this run, so `wasSent` in the params alone tells
    // that the run may have arrived.
    unfinishedActivity.resumeOrStart({type: 'cycling'});
    const {backend, countNewRuns} = await finishRun({wasSent: true});
    addRunToServer(backend);
    save();
    expect(await screen.findByText('Activity saved')).toBeTruthy();
    // The one run counted is that added on the server.
    expect(countNewRuns()).toBe(1);
  });
});

it('keeps a new recording when the previous one finishes saving', async () => {
  unfinishedActivity.resumeOrStart({type: 'running'});
  unfinishedActivity.finish(result);
  const {backend} = await finishRun();
  // Keeps the request pending for 300 ms, so that the next recording starts before the first is
  // saved.
  backend.faults.add({match: 'ActivityTrackerSummaryScreen_LogCreate', delay: 300, times: 1});
  save();
  unfinishedActivity.resumeOrStart({type: 'cycling'});
  expect(await screen.findByText('Activity saved')).toBeTruthy();
  // Compares exactly: the new recording has an id and a type, and nothing of the previous result
  // or feedback.
  expect(unfinishedActivity.read()).toEqual({id: expect.any(String), type: 'cycling'});
  // Finishing the save must not close the route log either, as the new recording still writes to
  // it.
  expect(routeLog.isOpen()).toBe(true);
});
