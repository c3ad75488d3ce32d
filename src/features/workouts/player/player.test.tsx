/*
 * Drives the workout player and its feedback form through a real navigation stack, from ticking
 * sets to the saved workout. The tests open the player on a demo backend, act through the visible
 * controls, and then compare the open routes, the stored progress and the workouts in the
 * backend's store. Restarts are played by unmounting and opening again, while key-value storage
 * stays in place between the two. Faults added to the backend delay or fail chosen requests. The
 * clock is faked, so slow responses and long pauses take no real time.
 */
import type {ApolloClient} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';
import {CommonActions} from '@react-navigation/native';
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';
import {subDays} from 'date-fns';

import {TrainingSessionOverviewScreen_WorkoutPlanSessionDocument as OverviewDocument} from '@/api/operations/training/SessionOverview.generated';
import type {MeasurementSystem} from '@/api/schemaTypes.generated';
import {navigationRef} from '@/core/navigation';
import {setRecordOwner} from '@/core/storage/userRecord';
import {openDateTimeDialog} from '@/platform/dateTimePicker';
import {keyValueStore} from '@/platform/keyValueStore';
import {
  clearWorkoutData,
  getActiveWorkoutId,
  getCompletedSetsState,
  getWorkoutStartAt,
  setActiveWorkout,
  setActivityCompletionState,
} from '@/shared/workouts';
import {Text} from '@/ui';
import {AnimatedBackdrop} from '@/ui/overlays/AnimatedBackdrop';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {createStack, getOpenRoutes, openRoute} from '@testing/createStack';
import {dropErrors} from '@testing/dropErrors';
import {killApp} from '@testing/killApp';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {RestCounter} from '../timers/RestCounter';
import {ExerciseScreen} from './ExerciseScreen';
import {WorkoutFeedbackScreen} from './feedback/WorkoutFeedbackScreen';

// Jest moves this call above the imports, so the factory can't use components such as Text. The
// implementation follows in beforeEach.
jest.mock('../timers/RestCounter', () => ({RestCounter: jest.fn()}));
// With the dialog mocked, a test reads the arguments of the call and confirms a date itself.
jest.mock('@/platform/dateTimePicker', () => ({openDateTimeDialog: jest.fn(), DateTimeWheel: () => null}));

const Stack = createStack();

/**
 * Set whenever Start renders, so it is the client of the latest opening. A test uses it to refetch
 * as another screen would.
 */
let apollo: ApolloClient;
const Start = () => {
  apollo = useApolloClient();
  return <Text>Start</Text>;
};
/**
 * Stands in for screens outside these tests. It shows the route name, which the tests wait for.
 */
const Other = ({route: {name}}: {route: {name: string}}) => <Text>{name}</Text>;
/**
 * Start lies below the player, so there is a screen to return to after leaving, saving or
 * discarding.
 */
const Screens = () => (
  <Stack.Navigator>
    <Stack.Screen name="Start" component={Start} />
    <Stack.Screen name="TrainingSessionOverviewScreen" component={Other} />
    <Stack.Screen name="WorkoutActivity" component={ExerciseScreen} />
    <Stack.Screen name="WorkoutSessionFeedback" component={WorkoutFeedbackScreen} />
    {['RestAfterExerciseScreen', 'TimedExerciseScreen', 'WorkoutHistorySessionScreen', 'WorkoutHistoryScreen'].map(
      name => (
        <Stack.Screen key={name} name={name} component={Other} />
      ),
    )}
  </Stack.Navigator>
);

/**
 * Tests change the returned session before opening the player to set up a different plan.
 */
const sessionOf = (backend: DemoBackend, name = 'Lower body') =>
  backend
    .store()
    .plans.flatMap(({latestPublishedVersion}) => latestPublishedVersion?.sessions ?? [])
    .find(session => session.name === name)!;
const clientOf = (backend: DemoBackend) => backend.store().clients[0]!;

interface Opening {
  backend?: DemoBackend;
  session?: string;
  params?: object;
}

/**
 * Without a given backend, each call creates its own. When a test opens the player twice this way,
 * progress that reappears must come from the device and not from the server. The wait for Start
 * makes sure that the navigator is mounted before a route is opened.
 */
async function open({backend = createDemoBackend(), session = 'Lower body', params}: Opening = {}) {
  const {id: workoutSessionId, workoutPlanVersionId} = sessionOf(backend, session);
  await renderScreen(Screens, {backend});
  await screen.findByText('Start');
  // The parameters come last, so they can replace the index or add a logged workout, a task or a
  // callback.
  const route = {index: 0, workoutSessionId, workoutPlanVersionId, ...params};
  openRoute('WorkoutActivity', route);
  return {backend, workoutSessionId, client: clientOf(backend)};
}

/**
 * The index counts the checkboxes on the screen, not the sets of the whole workout. Pressing a
 * ticked one unticks it.
 */
const toggleSet = async (index: number) => userEvent.press((await screen.findAllByRole('checkbox'))[index]!);
/**
 * Doesn't wait, so tests that have just opened the player look for a checkbox first.
 */
const countCompleted = () => screen.queryAllByRole('checkbox', {checked: true}).length;
const goBack = () => act(() => navigationRef.goBack());
/**
 * These two choices are saved as an exhaustionScore of 4 and an enjoymentScore of 5.
 */
const rate = async () => {
  await userEvent.press(await screen.findByRole('radio', {name: 'Hard'}));
  await userEvent.press(await screen.findByRole('radio', {name: 'Amazing'}));
};
/** Goes through all pages and closes the rest screens between them. */
async function goToEnd(pages: number) {
  // Five pages need four presses of Next, since the last page has the finish button instead. A
  // missing rest screen makes this fail, so it suits workouts that still have open sets.
  for (let page = 1; page < pages; page++) {
    await press('Next');
    await screen.findByText('RestAfterExerciseScreen');
    goBack();
  }
  await press('Save and finish');
}

beforeEach(() => {
  // The fake clock also runs along with real time. Otherwise, code that waits for a timer would
  // hang unless a test advanced it.
  jest.useFakeTimers({advanceTimers: true});
  // Progress left by one test would be resumed by the next.
  keyValueStore.remove(...keyValueStore.keys());
  // Logs errors, and warnings about functions in route parameters.
  jest.spyOn(console, 'warn').mockImplementation();
  // Shows the duration as text and ends the rest when pressed, so tests needn't wait for a
  // countdown.
  jest
    .mocked(RestCounter)
    .mockImplementation(({durationSec, onComplete}) => <Text onPress={onComplete}>{`Rest ${durationSec}`}</Text>);
});
afterEach(() => jest.useRealTimers());

it('saves a workout once, even if the first request fails and the button is tapped twice', async () => {
  // Spying again on the same method returns the existing spy, so earlier calls are cleared before
  // counting.
  const celebrate = jest.spyOn(AnimatedBackdrop, 'show').mockClear();
  const {backend, client, workoutSessionId} = await open();
  const existing = client.workouts.length;
  await toggleSet(0);
  await toggleSet(1);
  expect(countCompleted()).toBe(2);
  jest.advanceTimersByTime(5 * 60_000);
  await goToEnd(5);
  expect(getOpenRoutes()).toEqual(['Start', 'WorkoutActivity', 'WorkoutSessionFeedback']);
  expect(screen.getByText('10% sets completed')).toBeVisible();
  await rate();

  // Applies to one request, so the second attempt can succeed.
  backend.faults.add({match: '/graphql', status: 0, times: 1});
  await press('Done');
  expect(await screen.findByText('An error occurred')).toBeVisible();
  // After the failure the workout must still be active, or there would be nothing left to send
  // again.
  expect(getActiveWorkoutId()).toBe(workoutSessionId);
  const startAt = (await getWorkoutStartAt()).toISOString();
  const done = screen.getByRole('button', {name: 'Done'});
  // Both presses share one act, so the second arrives before a new render could disable the
  // button.
  await act(async () => {
    fireEvent.press(done);
    fireEvent.press(done);
  });
  await waitFor(() => expect(getOpenRoutes()).toEqual(['Start', 'WorkoutHistoryScreen']));
  // New workouts are at the front of the list. If the double tap had saved two, this slice would
  // hold both and the comparison with one would fail.
  const saved = client.workouts.slice(0, client.workouts.length - existing);
  expect(saved).toMatchObject([{startAt, exhaustionScore: 4, enjoymentScore: 5}]);
  expect(saved[0]?.rows).toMatchObject([{roundIndex: 0}, {roundIndex: 1}]);
  expect(celebrate).toHaveBeenCalledTimes(1);
  // Once the workout is saved, its progress must be gone from storage.
  expect(keyValueStore.keys().filter(key => /WORKOUT|-\d$/.test(key))).toEqual([]);
});

it('resumes an unfinished workout after a restart', async () => {
  const {workoutSessionId} = await open();
  await toggleSet(0);
  const startAt = (await getWorkoutStartAt()).toISOString();
  // The next opening uses a new backend, so the ticked set can only be restored from the device.
  screen.unmount();
  jest.advanceTimersByTime(60_000);

  const {client} = await open();
  await screen.findAllByRole('checkbox');
  expect(countCompleted()).toBe(1);
  expect((await getCompletedSetsState(workoutSessionId, 0))?.[0]?.finished).toBe(true);
  await goToEnd(5);
  await rate();
  await press('Done');
  // The start has to be that of the first opening, not the time of the restart a minute later.
  await waitFor(() => expect(client.workouts[0]?.startAt).toBe(startAt));
  expect(client.workouts[0]?.rows).toHaveLength(1);
});

it('doesn’t count the pause in the duration, and keeps the ratings, when a workout is resumed the next day', async () => {
  // Moves the clock without running the timers in between, like a device that was asleep or an app
  // that was closed.
  const wait = (minutes: number) => jest.setSystemTime(Date.now() + minutes * 60_000);
  await open();
  await toggleSet(0);
  wait(20);
  await toggleSet(1);
  await goToEnd(5);
  await rate();
  screen.unmount();
  wait(24 * 60);

  const {client} = await open();
  // Compares ids because the second opening has its own backend with its own workout objects.
  const existing = new Set(client.workouts.map(({id}) => id));
  const getNew = () => client.workouts.find(({id}) => !existing.has(id));
  await screen.findAllByRole('checkbox');
  wait(10);
  await toggleSet(2);
  await goToEnd(5);
  expect(await screen.findByRole('radio', {name: 'Hard', checked: true})).toBeVisible();
  await press('Done');
  await waitFor(() => expect(getNew()).toMatchObject({exhaustionScore: 4, rows: {length: 3}}));
  const {startAt, endAt} = getNew()!;
  const minutes = (new Date(endAt!).getTime() - new Date(startAt).getTime()) / 60_000;
  // 20 minutes before the pause and 10 after it make 30; the 24 hours between them don't count.
  // Rounding absorbs the time that the test itself takes.
  expect(Math.round(minutes)).toBe(30);
});

/**
 * As long as the delay of the slow save. The async variant lets promises settle between timers, so
 * the effects of the response are done when this returns.
 */
const waitForResponse = () => act(() => jest.advanceTimersByTimeAsync(20_000));

/** Completes a set and leaves the feedback form while the workout is being saved. */
async function leaveDuringSave() {
  const {backend, client} = await open();
  const existing = new Set(client.workouts);
  await toggleSet(0);
  await goToEnd(5);
  await rate();
  // Delays just the first save. A later one in the same test is answered at once.
  backend.faults.add({match: 'saveClientWorkout', delay: 20_000, times: 1});
  await press('Done');
  // Closes the form but not the player, which remains on its last page with the request still
  // running.
  goBack();
  return {backend, getNewWorkouts: () => client.workouts.filter(workout => !existing.has(workout))};
}

// The columns are the number of sets ticked after leaving the form, and whether the response
// arrives before the form is opened again.
it.each([
  ['closes the reopened form and clears the progress when a slow save succeeds', 0, false],
  ['adds a set that is completed during a slow save to the same workout', 1, false],
  ['adds a set that is completed after a slow save to the same workout', 1, true],
])('%s', async (_, newSets, staysInPlayer) => {
  const {getNewWorkouts} = await leaveDuringSave();
  if (staysInPlayer) await waitForResponse();
  // The player is on the last page, so this ticks a new set and not the one that is already being
  // saved.
  for (let set = 0; set < newSets; set++) await toggleSet(set);
  await press('Save and finish');
  if (!staysInPlayer) {
    // While the first save is running, a second one must not start from the reopened form.
    expect(await screen.findByRole('button', {name: 'Done'})).toBeDisabled();
    await waitForResponse();
  }
  // Without new sets, the form closes by itself when the response arrives, and there is nothing to
  // press.
  if (newSets > 0) await press('Done');
  await waitFor(() => expect(getOpenRoutes()).toEqual(['Start', 'WorkoutHistoryScreen']));
  // One workout with 1 + newSets rows shows that the second save updated the first instead of
  // adding another.
  expect(getNewWorkouts()).toMatchObject([{rows: {length: 1 + newSets}}]);
  expect(getActiveWorkoutId()).toBeNull();
});

it.each(['during', 'after'])('doesn’t ask for confirmation when leaving the player %s a slow save', async time => {
  const {getNewWorkouts} = await leaveDuringSave();
  if (time === 'after') await waitForResponse();
  // The form was already left, so this step back leaves the player.
  goBack();
  expect(getOpenRoutes()).toEqual(['Start']);
  await waitForResponse();
  expect(getNewWorkouts()).toHaveLength(1);
  // Clearing the progress must work even though neither the form nor the player is open when the
  // response arrives.
  expect(getActiveWorkoutId()).toBeNull();
});

it('starts another workout if Android ended the app after a slow save', async () => {
  const {backend, getNewWorkouts} = await leaveDuringSave();
  await waitForResponse();
  killApp();
  expect(getActiveWorkoutId()).toBeNull();
  jest.setSystemTime(Date.now() + 7 * 24 * 60 * 60_000);
  await open({backend});
  await screen.findAllByRole('checkbox');
  expect(countCompleted()).toBe(0);
  // Ticks the second round this time, so that the two workouts can be told apart by their rows.
  await toggleSet(1);
  await goToEnd(5);
  await rate();
  await press('Done');
  await waitFor(() => expect(getOpenRoutes()).toEqual(['Start', 'WorkoutHistoryScreen']));
  // The newest is first. The row of the earlier workout must not turn up in the new one, and the
  // earlier workout must keep its own.
  expect(getNewWorkouts()).toMatchObject([{rows: [{roundIndex: 1}]}, {rows: [{roundIndex: 0}]}]);
});

it('keeps a new workout with the same sets while the previous one is saved', async () => {
  const {getNewWorkouts} = await leaveDuringSave();
  const {params} = navigationRef.getCurrentRoute()!;
  goBack();
  jest.setSystemTime(Date.now() + 60_000);
  // Ends the first workout on the device while its request is still on the way. The same session
  // then starts again with the same set ticked, so the sets alone can't tell the two apart.
  clearWorkoutData(getActiveWorkoutId()!);
  // The player had moved to the last page, so the index is set back to the first.
  openRoute('WorkoutActivity', {...params, index: 0});
  await toggleSet(0);
  await waitForResponse();
  // The question on leaving shows that the late response didn't mark the new workout as saved.
  goBack();
  await press('Cancel');
  expect(countCompleted()).toBe(1);
  expect(getNewWorkouts()).toHaveLength(1);
});

it('keeps a workout if saving fails after leaving the player, without creating a duplicate', async () => {
  const {backend, client} = await open();
  // Taken before paging, so the player later reopens on the first page.
  const {params} = navigationRef.getCurrentRoute()!;
  const existing = new Set(client.workouts);
  await toggleSet(1);
  await goToEnd(5);
  await rate();
  // The workout arrives, but neither the response nor the check for it.
  backend.faults.add({match: 'saveClientWorkout', delay: 20_000, status: 500, times: 1});
  // Makes the lookup fail too, so the app can't find out that the workout was in fact stored.
  backend.faults.add({match: 'ClientWorkoutHistory', message: 'Overloaded', times: 1});
  await press('Done');
  // The first step closes the form and the second the player, so the error has to appear on Start.
  goBack();
  goBack();
  await waitForResponse();
  expect(await screen.findByText('An error occurred')).toBeVisible();
  expect(screen.queryByText('Try again')).toBeNull();

  openRoute('WorkoutActivity', params);
  await toggleSet(0);
  await goToEnd(5);
  await press('Done');
  await waitFor(() => expect(getOpenRoutes()).toEqual(['Start', 'WorkoutHistoryScreen']));
  // The later save must reach the workout that the server already has. Two rows in one workout
  // prove both that the first set was kept and that no second workout was created.
  expect(client.workouts.filter(workout => !existing.has(workout))).toMatchObject([{rows: {length: 2}}]);
});

it('closes after saving without waiting for the planner task', async () => {
  const onSave = jest.fn();
  await open({params: {onSave}});
  await toggleSet(0);
  await goToEnd(5);
  await rate();
  await press('Done');
  // With an onSave callback, the flow ends on the screen below the player and not in the workout
  // history.
  await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
  expect(onSave).toHaveBeenCalledTimes(1);
});

it('completes its planner task and returns to the first screen, even after a restart', async () => {
  const backend = createDemoBackend();
  const task = clientOf(backend).tasks.find(({completedAt}) => !completedAt)!;
  await open({backend, params: {taskId: task.id, onSave: jest.fn()}});
  await toggleSet(0);
  screen.unmount();

  // Neither the task nor the callback is passed this time, so the link to the task has to come
  // from storage. The backend is the same, since the task must still be open there.
  const {client} = await open({backend});
  await screen.findAllByRole('checkbox');
  expect(countCompleted()).toBe(1);
  // Puts a screen between Start and the player. Closing just the player would end there, so the
  // test can tell going back one step from returning to the first screen.
  act(() =>
    navigationRef.dispatch(state => {
      const [start, ...player] = state!.routes;
      const routes = [start!, {name: 'TrainingSessionOverviewScreen'}, ...player];
      // The index must point to the last route, or the player would no longer be on top.
      return CommonActions.reset({...state, routes, index: routes.length - 1} as never);
    }),
  );
  await goToEnd(5);
  await rate();
  await press('Done');
  await waitFor(() => expect(getOpenRoutes()).toEqual(['Start']));
  // Waited for separately, because the task may be completed after the screens have closed.
  await waitFor(() => expect(client.tasks.find(({id}) => id === task.id)!.completedAt).toBeTruthy());
});

it('records the previous round’s weight if no other is known, also during a rest', async () => {
  const backend = createDemoBackend();
  const [first] = sessionOf(backend).workoutSessionSets!;
  const [exercise] = first!.exercises;
  // Removes the planned weight, so that a suggestion can come only from earlier performance.
  exercise!.weight.range = null;
  clientOf(backend).workouts = clientOf(backend).workouts.slice(0, 1);
  const [last] = clientOf(backend).workouts;
  const {uniqueExerciseId} = exercise!;
  // Leaves a single recorded round with 25. Round 0 can take its weight from there, but round 1
  // has no counterpart and depends on the round before it.
  last!.rows = [{...last!.rows[0]!, uniqueExerciseId, exerciseIndex: 0, roundIndex: 0, weight: 25}];
  const {client} = await open({backend});
  await toggleSet(0);
  expect(await screen.findByText('Rest 60')).toBeVisible();
  // The rest is still showing here, so the weight must be known without waiting for it to end.
  await toggleSet(1);
  await goToEnd(5);
  await rate();
  await press('Done');
  await waitFor(() => expect(client.workouts[0]?.rows.map(({weight}) => weight)).toEqual([25, 25]));
});

it('records 0 repetitions for a "max" set without a number', async () => {
  const backend = createDemoBackend();
  const [exercise] = sessionOf(backend).workoutSessionSets![0]!.exercises;
  // With no planned number and no earlier workouts, there is nothing to take the repetitions from.
  // The set must still count as finished, with 0 rather than a missing value.
  exercise!.reps = {type: 'max', range: null};
  clientOf(backend).workouts = [];
  const {workoutSessionId} = await open({backend});
  await toggleSet(0);
  const [round] = (await getCompletedSetsState(workoutSessionId, 0))!;
  expect(round).toMatchObject({finished: true, roundPerformance: {repType: 'max', repsDone: 0}});
});

it('converts an unfinished workout when the client changes the measurement system', async () => {
  const before = await open();
  await toggleSet(0);
  const [round] = (await getCompletedSetsState(before.workoutSessionId, 0))!;
  const kilograms = round!.roundPerformance!.weight!;
  expect(kilograms).toBeGreaterThan(0);
  screen.unmount();

  // The first pass converts the stored weight, the second shows that it isn't converted twice, and
  // the third that it returns to the original. The progress on the device carries over from pass
  // to pass.
  for (const system of ['imperial', 'imperial', 'metric'] as const) {
    const backend = createDemoBackend();
    const {profile} = clientOf(backend);
    profile.settings = {...profile.settings!, measurementSystem: system as MeasurementSystem};
    const {workoutSessionId} = await open({backend});
    await screen.findAllByRole('checkbox');
    const weight = (await getCompletedSetsState(workoutSessionId, 0))?.[0]?.roundPerformance?.weight;
    // A pound is 0.45359237 kg, so 60 kg would be about 132.28 lb. A precision of 1 accepts a
    // difference below 0.05, which leaves room for rounding.
    expect(weight).toBeCloseTo(system === 'imperial' ? kilograms / 0.45359237 : kilograms, 1);
    screen.unmount();
  }
});

it('confirms before discarding a workout', async () => {
  const {workoutSessionId} = await open();
  await toggleSet(0);
  goBack();
  // Cancelling must keep both the screen and the progress, so the same question can be answered
  // differently below.
  await press('Cancel');
  expect(getOpenRoutes()).toEqual(['Start', 'WorkoutActivity']);
  expect(getActiveWorkoutId()).toBe(workoutSessionId);
  goBack();
  await press('Discard');
  expect(getOpenRoutes()).toEqual(['Start']);
  expect(await screen.findByText('The workout was not saved')).toBeVisible();
  // Discarding has to remove the active workout and the ticked sets; either one left behind could
  // bring the workout back.
  expect([getActiveWorkoutId(), await getCompletedSetsState(workoutSessionId, 0)]).toEqual([null, null]);
});

it('opens a cached session immediately when offline', async () => {
  const {backend} = await open();
  await toggleSet(0);
  const {params} = navigationRef.getCurrentRoute()!;
  goBack();
  await press('Discard');
  // Without a number of times, the fault stays for the rest of the test. The checkboxes must
  // therefore come from what the first opening loaded.
  backend.faults.add({match: '/graphql', status: 0});
  openRoute('WorkoutActivity', params);
  expect(await screen.findAllByRole('checkbox')).not.toEqual([]);
});

it('keeps the original plan if the coach changes it during the workout', async () => {
  const {backend, workoutSessionId} = await open();
  await toggleSet(0);
  const sets = sessionOf(backend).workoutSessionSets!;
  // Puts a copy of the third set at the front, which shifts the others by one. Progress is stored
  // by position, so a player that took over the new plan would show the tick at the wrong
  // exercise.
  sets.unshift({...sets[2]!, id: 'new'});
  // A screen below refetches like this when the app returns to the foreground.
  await act(() => apollo.query({query: OverviewDocument, variables: {workoutSessionId}, fetchPolicy: 'network-only'}));
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(screen.getByRole('checkbox', {name: 'Back squat', checked: true})).toBeVisible();
  // The total would grow if the added set had reached the player.
  expect(screen.getByText('Exercise 1/8')).toBeVisible();
});

it('starts a rest after each round, which ends when skipped or when leaving the page', async () => {
  await open();
  await toggleSet(0);
  // Pressing the mocked counter calls onComplete, just as skipping the rest would.
  await userEvent.press(await screen.findByText('Rest 60'));
  expect(screen.queryByText('Rest 60')).toBeNull();
  await toggleSet(1);
  expect(screen.getByText('Rest 60')).toBeVisible();
  await press('Next');
  goBack();
  // Includes hidden elements, because a page that is out of view may still be mounted and its
  // counter still running.
  expect(screen.queryByText('Rest 60', {includeHiddenElements: true})).toBeNull();
});

it('shows "No longer available" if the session was deleted', async () => {
  // These ids belong to no session in the backend, which is how a deleted one looks to the player.
  const params = {index: 0, workoutSessionId: 'gone', workoutPlanVersionId: 'gone'};
  await renderScreen(ExerciseScreen, {backend: dropErrors(createDemoBackend()), params});
  expect(await screen.findByText('No longer available')).toBeVisible();
});

it('doesn’t open the rest screen once all sets are completed', async () => {
  const backend = createDemoBackend();
  const session = sessionOf(backend);
  // Two sets of one round each make two ticks in total, so the second completes the workout.
  session.workoutSessionSets = session.workoutSessionSets!.slice(0, 2).map(set => ({...set, rounds: 1}));
  await open({backend});
  await toggleSet(0);
  await press('Next');
  // One set is still open at this point, so Next leads to a rest as usual.
  await screen.findByText('RestAfterExerciseScreen');
  goBack();
  await toggleSet(0);
  expect(countCompleted()).toBe(1);
  // Returns to the first page, where Next would open a rest if sets were left.
  act(() => navigationRef.dispatch(CommonActions.setParams({index: 0})));
  await press('Next');
  await screen.findByText('Exercise 2/2');
  expect(getOpenRoutes()).toEqual(['Start', 'WorkoutActivity']);
});

it.each([
  ['the checkbox of a set', () => screen.findAllByRole('checkbox')],
  ['the button to the next page', () => screen.findAllByRole('button', {name: 'Next'})],
])('ignores a double tap on %s', async (_, find) => {
  await open();
  const [control] = await find();
  const touch = {nativeEvent: {pageX: 300, pageY: 500}};
  // The press is preceded by its touch events, since fireEvent.press alone doesn't send them.
  fireEvent(control!, 'touchStartCapture', touch);
  fireEvent(control!, 'touchEndCapture', touch);
  fireEvent.press(control!);
  // This element is there for a moment after the first press, to receive a second tap instead of
  // the control. After 500 ms it must be gone, or it would swallow intended presses.
  expect(screen.getByTestId('second-press')).toBeOnTheScreen();
  act(() => jest.advanceTimersByTime(500));
  expect(screen.queryByTestId('second-press')).toBeNull();
});

it('opens the timer for timed exercises in a circuit, and records each exercise separately', async () => {
  const {client} = await open({session: 'Full body circuit'});
  expect(await screen.findByText('Kettlebell swing')).toBeVisible();
  // The second exercise is timed, so pressing its checkbox opens the timer and leaves the set open
  // until the timer reports back.
  await toggleSet(1);
  const {params} = navigationRef.getCurrentRoute() as {params?: {onComplete: (seconds: number) => void}};
  expect(params).toMatchObject({cardText: 'Burpee', cardHeader: 'Timed circuit', duration: 30});
  expect(countCompleted()).toBe(0);
  // Ends after 25 of the 30 planned seconds. The saved row must have the time that was done, not
  // the planned one. The callback also closes the timer screen.
  act(() => params!.onComplete(25));
  expect(getOpenRoutes()).toEqual(['Start', 'WorkoutActivity']);
  expect(await screen.findByText('Rest 20')).toBeVisible();

  act(() => jest.advanceTimersByTime(1000));
  await press('Save and finish');
  await rate();
  await press('Done');
  await waitFor(() => expect(getOpenRoutes()).toEqual(['Start', 'WorkoutHistoryScreen']));
  const {rows, completionPct} = client.workouts[0]!;
  expect(completionPct).toBe(6);
  // The index 1 stands for the second exercise of the circuit. Without it, the row couldn't be
  // told from one of another exercise in the same round.
  expect(rows).toMatchObject([{exercise: {name: 'Burpee'}, supersetChildIndex: 1, repsDone: 25, repType: 'second'}]);
});

type Workout = ReturnType<typeof clientOf>['workouts'][number];

describe('a logged workout', () => {
  // Opens an existing workout for editing; the clientWorkoutId makes the difference from a new
  // one. The owner of stored records is set before prepare runs, because prepare may write
  // progress before any screen is mounted.
  const openLogged = async (prepare?: (backend: DemoBackend, workout: Workout) => void) => {
    const backend = createDemoBackend();
    const session = sessionOf(backend);
    const workout = clientOf(backend).workouts.find(({workoutSessionId}) => workoutSessionId === session.id)!;
    const {accountId, profile} = clientOf(backend);
    setRecordOwner({accountId: accountId!, profileId: profile.id});
    prepare?.(backend, workout);
    return {...(await open({backend, params: {clientWorkoutId: workout.id}})), workout};
  };

  it('changes only the edited set, and leaves an unfinished workout of the same session alone', async () => {
    // Progress of a new workout of the same session. Edits of the logged one must not be mixed
    // with it, although both have the same session id.
    const slots = [{setIndex: 0, exerciseIndex: 0, finished: true}];
    const {client, workout, workoutSessionId} = await openLogged((backend, {workoutSessionId: id, rows}) => {
      // A recorded round that is no longer in the plan.
      rows.push({...rows[0]!, roundIndex: 9});
      void setActiveWorkout(id!, 'version');
      setActivityCompletionState(id!, 0, slots);
    });
    await screen.findAllByRole('checkbox');
    const {rows, startAt, endAt, comment} = workout;
    // Recorded sets open as ticked, so this removes the first one.
    await toggleSet(0);
    await goToEnd(5);
    await press('Save');
    await waitFor(() => expect(getOpenRoutes()).toEqual(['Start', 'WorkoutHistoryScreen']));
    // Found by its start, which the edit must leave as it was.
    const corrected = client.workouts.find(one => one.startAt === startAt)!;
    expect(corrected).toMatchObject({endAt, comment});
    const keep = ({weight, repsDone, dropIndex, roundIndex, exerciseIndex}: (typeof rows)[number]) => ({
      weight,
      repsDone,
      dropIndex,
      roundIndex,
      exerciseIndex,
    });
    // Just the first row is missing. The row of round 9 has no checkbox in the player, yet it must
    // still be sent and keep its place at the end.
    expect(corrected.rows.map(keep)).toEqual(rows.slice(1).map(keep));
    expect(getActiveWorkoutId()).toBe(workoutSessionId);
    expect(await getCompletedSetsState(workoutSessionId, 0)).toEqual(slots);
  });

  it('restores unsaved edits after a restart, unless they were discarded or the workout was changed on another device', async () => {
    await openLogged();
    await screen.findAllByRole('checkbox');
    const before = countCompleted();
    await toggleSet(0);
    screen.unmount();

    // The server's copy now has one row less than when the edit was made, so the edit no longer
    // fits and the recorded state is shown. The count on the first page is unaffected by the
    // removed last row.
    await openLogged((_, {rows}) => rows.pop());
    await screen.findAllByRole('checkbox');
    expect(countCompleted()).toBe(before);
    screen.unmount();

    // The workout is again as it was when edited. That the edit returns shows it was set aside
    // before, not deleted.
    await openLogged();
    await screen.findAllByRole('checkbox');
    // One less than recorded, since the edit had unticked a set.
    expect(countCompleted()).toBe(before - 1);
    goBack();
    await press('Discard');
    screen.unmount();

    await openLogged();
    await screen.findAllByRole('checkbox');
    expect(countCompleted()).toBe(before);
  });

  it('restores unsaved ratings after a restart, until they are saved', async () => {
    // Each call starts with a new backend, so text from an earlier call can reappear only from the
    // device.
    const openRatings = async () => {
      const {client} = await openLogged();
      await screen.findAllByRole('checkbox');
      await goToEnd(5);
      return client;
    };
    await openRatings();
    await rate();
    fireEvent.changeText(screen.getByLabelText('Comment'), 'Slept badly');
    screen.unmount();

    const client = await openRatings();
    expect(screen.getByDisplayValue('Slept badly')).toBeVisible();
    await press('Save');
    await waitFor(() =>
      expect(client.workouts).toContainEqual(
        expect.objectContaining({exhaustionScore: 4, enjoymentScore: 5, comment: 'Slept badly'}),
      ),
    );
    screen.unmount();

    // This backend doesn't have the saved comment, so finding it would mean that the draft had
    // outlived the save.
    await openRatings();
    expect(screen.queryByDisplayValue('Slept badly')).toBeNull();
  });

  it('asks for confirmation on leaving only if there are edits', async () => {
    await openLogged();
    await screen.findAllByRole('checkbox');
    const {params} = navigationRef.getCurrentRoute()!;
    goBack();
    // Opening alone must not count as an edit, although the recorded sets are filled in as ticked.
    expect(getOpenRoutes()).toEqual(['Start']);
    openRoute('WorkoutActivity', params);
    await toggleSet(0);
    goBack();
    await press('Cancel');
    expect(getOpenRoutes()).toEqual(['Start', 'WorkoutActivity']);
    goBack();
    await press('Discard');
    expect(getOpenRoutes()).toEqual(['Start']);
  });

  it('moves both start and end when the date is changed', async () => {
    const {client, workout} = await openLogged();
    await screen.findAllByRole('checkbox');
    const {startAt, endAt} = workout;
    await goToEnd(5);
    // Finds the date button by the four digits of the year in its name.
    await userEvent.press(screen.getByRole('button', {name: /\d{4}/}));
    const {value, onConfirm} = jest.mocked(openDateTimeDialog!).mock.lastCall![0];
    // Confirms a date two days earlier in place of the mocked dialog.
    act(() => onConfirm(subDays(value, 2)));
    await press('Save');
    await waitFor(() => expect(getOpenRoutes()).toEqual(['Start', 'WorkoutHistoryScreen']));
    // Both times move by the same two days, so the duration of the workout stays the same.
    const moved = [startAt, endAt!].map(date => subDays(date, 2).toISOString());
    expect(client.workouts.map(one => [one.startAt, one.endAt])).toContainEqual(moved);
  });

  // Editing needs the plan, the workout itself and its recorded sets, so each of the three is made
  // to fail in turn.
  it.each([
    'WorkoutPlanSession',
    'ClientWorkoutHistoryItem_',
    'UseConvertedWorkoutHistorySessionQuery_ClientExerciseSetPerformance',
  ])('shows an error if %s fails, instead of editing cached data', async match => {
    const {backend} = await openLogged();
    // Fills the cache with a first opening; without it, the test couldn't tell an error from
    // merely missing data.
    await screen.findAllByRole('checkbox');
    const {params} = navigationRef.getCurrentRoute()!;
    goBack();
    // Fails once, so the same request succeeds when it is tried again.
    backend.faults.add({match, message: 'Down', times: 1});
    openRoute('WorkoutActivity', params);
    await press('Try again');
    expect(await screen.findAllByRole('checkbox')).not.toEqual([]);
  });
});
