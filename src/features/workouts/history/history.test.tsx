/*
 * Runs the workout history screens in a real navigator against a demo backend, from loading the
 * list to editing and deleting a workout. Tests usually change the backend's store or add faults
 * first, then open a screen, press what a client would press, and check the text, the open routes
 * or the store. The objects in the store are changed in place, so changes meant for the first load
 * must come before rendering.
 */
import {StackActions} from '@react-navigation/native';
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';
import {getDay, subDays} from 'date-fns';
import {getLocales} from 'expo-localization';
import type {ComponentType} from 'react';

import {navigationRef} from '@/core/navigation';
import {StackNavigator} from '@/shared/navigation';
import {Text} from '@/ui';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {getOpenRoutes, openRoute} from '@testing/createStack';
import {holdResponse} from '@testing/holdResponse';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {usePlannedWorkoutTrackerScreens} from '../screens';

const Stack = StackNavigator();

/**
 * Prints its name and params, so a test can wait for "Start {}" to know that the navigator is
 * ready.
 */
const Other = ({route: {name, params}}: {route: {name: string; params?: object}}) => (
  <Text>{`${name} ${JSON.stringify(params ?? {})}`}</Text>
);
/**
 * Dummy screens around the real ones. Start comes first, which makes it the initial route.
 */
const others = ['Start', 'Player', 'TrainingSessionHistoryScreen'];
const Screens = () => (
  <Stack.Navigator>
    {others.map(name => (
      <Stack.Screen key={name} name={name as 'TrainingSessionHistoryScreen'} component={Other as ComponentType} />
    ))}
    {usePlannedWorkoutTrackerScreens({Stack})}
  </Stack.Navigator>
);

const clientOf = (backend: DemoBackend) => backend.store().clients[0]!;
/**
 * The flag decides which screen a workout opens in. The coach's other flags are kept.
 */
const createBackend = ({newTrainingTracker = false} = {}) => {
  const backend = createDemoBackend();
  const {coaches} = backend.store();
  const coach = coaches.find(({id}) => id === clientOf(backend).coachId)!;
  coach.featureFlagMap = {...coach.featureFlagMap!, newTrainingTracker};
  return backend;
};

/**
 * Leaves Start, Player and the history on the stack, in this order. The test for going back relies
 * on the player being in between.
 */
async function openHistory(backend = createBackend()) {
  await renderScreen(Screens, {backend});
  await screen.findByText('Start {}');
  openRoute('Player');
  openRoute('WorkoutHistoryScreen');
  return clientOf(backend);
}

/**
 * Finds the workout by name before rendering, so a test that renames one must do it before this
 * call. Returns the store's own objects.
 */
async function openWorkout(name: string, backend = createBackend()) {
  const client = clientOf(backend);
  const workout = client.workouts.find(({sessionName}) => sessionName === name)!;
  await renderScreen(Screens, {backend});
  await screen.findByText('Start {}');
  openRoute('WorkoutHistorySessionScreen', {id: workout.id});
  return {client, workout};
}

// Errors are logged here.
beforeEach(() => jest.spyOn(console, 'warn').mockImplementation());

describe('workout history', () => {
  it('keeps the loaded workouts when the next page fails to load', async () => {
    const backend = createBackend();
    await openHistory(backend);
    const list = await screen.findByText('Last week');
    // Added after the first page has loaded, otherwise that request would use up the fault.
    backend.faults.add({match: 'ClientWorkoutHistory', message: 'Down', times: 1});
    await act(async () => fireEvent(list, 'endReached', {distanceFromEnd: 0}));
    // The fault is removed once it has been used, which proves that the next page was requested
    // before the list is checked.
    await waitFor(() => expect(backend.faults.list).toEqual([]));
    expect(screen.getByText('Last week')).toBeVisible();
  });

  it.each([
    ['en-US', 'de-DE', 'Diese Woche'],
    ['en-GB', 'en-US', 'This week'],
  ])('shows each week’s heading once (phone language %s, account language %s)', async (phone, account, now) => {
    jest.mocked(getLocales).mockReturnValue([{...getLocales()[0], languageTag: phone}]);
    const backend = createBackend();
    const client = clientOf(backend);
    // The two languages differ on purpose: weeks start on Sunday in en-US and on Monday in de-DE
    // and en-GB. The expected heading is in the account's language.
    backend.store().accounts.find(({id}) => id === client.accountId)!.locale = account;
    // Sundays and Mondays: weeks start on either, depending on the language.
    const days = Array.from({length: 35}, (_, day) => subDays(new Date(), day)).filter(day => getDay(day) < 2);
    const [workout] = client.workouts;
    // 35 days contain five Sundays and five Mondays, so there are ten workouts. Each needs its own
    // id because they are copies of one.
    client.workouts = days.map(day => ({...workout!, id: String(day), startAt: day.toISOString()}));
    await openHistory(backend);
    await screen.findByText(now);
    const headings = screen.getAllByRole('header').map(({props}) => (props as {children: string}).children);
    // Without enough headings, the check for duplicates would prove little.
    expect(headings.length).toBeGreaterThan(2);
    expect(new Set(headings).size).toBe(headings.length);
  });

  it('goes back to the first screen, skipping the player', async () => {
    await openHistory();
    await press('back');
    expect(getOpenRoutes()).toEqual(['Start']);
  });

  it.each([
    [false, 'WorkoutHistorySessionScreen'],
    [true, 'TrainingSessionHistoryScreen'],
  ])('with newTrainingTracker %s, opens a workout in %s', async (newTrainingTracker, name) => {
    await openHistory(createBackend({newTrainingTracker}));
    // Several workouts can have this name. Any of them will do.
    await userEvent.press((await screen.findAllByText('Lower body'))[0]!);
    expect(getOpenRoutes()?.at(-1)).toBe(name);
  });

  it('shows an error with a retry button, then the empty state', async () => {
    const backend = createBackend();
    clientOf(backend).workouts = [];
    // Fails only once, so the retry succeeds and finds the empty list.
    backend.faults.add({match: 'ClientWorkoutHistory', message: 'Down', times: 1});
    await openHistory(backend);
    await press('Try again');
    expect(await screen.findByText('No tracked workouts')).toBeVisible();
  });
});

describe('a logged workout', () => {
  it('shows the assigned sets and what was completed of them', async () => {
    const backend = createBackend();
    const {workouts} = clientOf(backend);
    const workout = workouts.find(({sessionName}) => sessionName === 'Lower body')!;
    // One squat, and one lunge of the superset.
    workout.rows = workout.rows.filter(
      ({exerciseIndex, roundIndex, supersetChildIndex}) =>
        roundIndex === 0 && (exerciseIndex === 0 || (exerciseIndex === 2 && supersetChildIndex === 0)),
    );
    await openWorkout('Lower body', backend);
    // The totals count what was assigned, even though only two logged rows are left.
    expect(await screen.findByText('5 exercises / 19 sets')).toBeVisible();
    // Two of the five exercises still have a logged set, which leaves three.
    expect(screen.getAllByText('Skipped')).toHaveLength(3);
    expect(screen.getByText(/^Assigned: 4 sets/)).toBeVisible();
    expect(screen.getByText('Good job!')).toBeVisible();
    expect(screen.getAllByText('Walking lunge')).toHaveLength(2);
    expect(screen.getAllByText('Set 4')).toHaveLength(1);
  });

  it('shows no assigned sets if the client created the workout', async () => {
    await openWorkout('Hotel gym');
    expect(await screen.findByText('3 exercises / 8 sets')).toBeVisible();
    // Checked after the totals have appeared, since these texts would also be absent while the
    // workout is loading.
    for (const text of [/Assigned/, 'Straight set', 'Skipped', 'Good job!'])
      expect(screen.queryByText(text)).toBeNull();
  });

  it('shows the start time as the end time if there is no end', async () => {
    const backend = createBackend();
    const {workouts} = clientOf(backend);
    const workout = workouts.find(({endAt}) => !endAt)!;
    // A unique name, so that openWorkout finds this workout.
    workout.sessionName = 'Endless';
    // Months count from zero, so 2 is March.
    workout.startAt = new Date(2024, 2, 4, 12, 30).toISOString();
    await openWorkout('Endless', backend);
    // By default, the matcher collapses whitespace and turns the non-breaking spaces into plain
    // ones. This keeps the text as it is.
    const asWritten = {normalizer: (text: string) => text};
    expect(await screen.findByText('Mar 04, 2024, 12:30\u00a0PM - 12:30\u00a0PM', asWritten)).toBeVisible();
  });

  it('opens the player to edit it', async () => {
    const {workout} = await openWorkout('Lower body');
    await press('more menu');
    await press('Edit');
    const {workoutSessionId, workoutPlanVersionId, id: clientWorkoutId} = workout;
    // The player gets the logged workout's id as clientWorkoutId, next to the ids of the planned
    // session and the plan version.
    const player = {
      name: 'WorkoutActivity',
      params: {index: 0, workoutSessionId, workoutPlanVersionId, clientWorkoutId},
    };
    await waitFor(() => expect(navigationRef.getCurrentRoute()).toMatchObject(player));
  });

  it('shows a spinner, then the corrected workout, if it is reopened after the server has replaced it', async () => {
    const {workout} = await openWorkout('Lower body');
    await press('more menu');
    await press('Edit');
    // The player has loaded once its checkboxes appear. Only then can its index be changed.
    await screen.findAllByRole('checkbox');
    act(() => navigationRef.setParams({index: 4}));
    await press('Save and finish');
    // Must be in place before saving. It keeps the update pending while the workout is reopened.
    const respond = holdResponse('updateClientWorkout');
    await userEvent.press(await screen.findByRole('radio', {name: 'Effortless'}));
    await press('Save');
    act(() => navigationRef.dispatch(StackActions.popToTop()));
    // Uses the id from before the edit.
    openRoute('WorkoutHistorySessionScreen', {id: workout.id});
    // Leaves time for a wrong "No longer available" to appear. Checking at once could miss it.
    await waitMs(500);
    expect(screen.getByLabelText('progress')).toBeVisible();
    expect(screen.queryByText('No longer available')).toBeNull();
    respond();
    expect(await screen.findByText('Effortless')).toBeVisible();
  });

  it('is deleted after a confirmation, and disappears from the list', async () => {
    const backend = createBackend();
    const client = await openHistory(backend);
    const {id} = client.workouts.find(({sessionName}) => sessionName === 'Hotel gym')!;
    // Loads another page, so that the deletion is also tested on a list with more than its first
    // page.
    fireEvent(await screen.findByText('Last week'), 'endReached', {distanceFromEnd: 0});
    openRoute('WorkoutHistorySessionScreen', {id});
    // Stops at the open confirmation. Each attempt below starts from the menu again.
    const askToDelete = async () => {
      await press('more menu');
      await press('Delete');
      await screen.findByText('Are you sure you want to delete this activity?');
    };
    await askToDelete();
    await press('Cancel');
    expect(client.workouts.some(workout => workout.id === id)).toBe(true);

    // Fails once: this attempt shows the error and stays on the screen, and the next one succeeds.
    backend.faults.add({match: 'WorkoutHistorySessionScreenHeader_ArchiveClientWorkout', message: 'Down', times: 1});
    await askToDelete();
    await press('Delete');
    expect(await screen.findByText('Error deleting activity.')).toBeVisible();
    expect(getOpenRoutes()?.at(-1)).toBe('WorkoutHistorySessionScreen');

    await askToDelete();
    await press('Delete');
    expect(await screen.findByText('Activity deleted.')).toBeVisible();
    expect(getOpenRoutes()?.at(-1)).toBe('WorkoutHistoryScreen');
    expect(client.workouts.some(workout => workout.id === id)).toBe(false);
    // The list may update after the message has appeared, so this waits.
    await waitFor(() => expect(screen.queryByText('Hotel gym')).toBeNull());
    // The rest of the list must survive the deletion.
    expect(screen.getAllByText('Lower body')).not.toEqual([]);
  });

  it('can be viewed and deleted even if its planned session was deleted', async () => {
    const backend = createBackend();
    const {workouts} = clientOf(backend);
    const workout = workouts.find(({sessionName}) => sessionName === 'Lower body')!;
    // No planned session has this id. The workout has to be shown from its own data, and Edit is
    // not offered.
    workout.workoutSessionId = 'gone';
    await openWorkout('Lower body', backend);
    expect(await screen.findByText('Good job!')).toBeVisible();
    await press('more menu');
    expect(screen.queryByRole('button', {name: 'Edit'})).toBeNull();
    await press('Delete');
    await screen.findByText('Are you sure you want to delete this activity?');
    // Slows the response down, so that the spinner can be seen before the message.
    backend.faults.add({match: 'WorkoutHistorySessionScreenHeader_ArchiveClientWorkout', delay: 300});
    await press('Delete');
    expect(await screen.findByLabelText('progress')).toBeVisible();
    expect(await screen.findByText('Activity deleted.')).toBeVisible();
    expect(workouts).not.toContain(workout);
  });

  it('counts as deleted if only the response was lost', async () => {
    const backend = createBackend();
    await openWorkout('Hotel gym', backend);
    // A fault with a status, unlike the one with a message above, must end in success: the workout
    // is gone although the request seemed to fail.
    backend.faults.add({match: 'WorkoutHistorySessionScreenHeader_ArchiveClientWorkout', status: 500, times: 1});
    await press('more menu');
    await press('Delete');
    await screen.findByText('Are you sure you want to delete this activity?');
    await press('Delete');
    expect(await screen.findByText('Activity deleted.')).toBeVisible();
  });

  // Each of these requests fails once on its own, so a single failure is enough to show the
  // button, and the retry has to recover from it.
  it.each([
    'ClientWorkoutHistoryItem_',
    'useConvertedWorkoutHistorySessionQuery_WorkoutSessionByClientWorkout',
    'UseConvertedWorkoutHistorySessionQuery_ClientExerciseSetPerformance',
  ])('shows a retry button if %s fails', async match => {
    const backend = createBackend();
    backend.faults.add({match, message: 'Down', times: 1});
    await openWorkout('Lower body', backend);
    await press('Try again');
    expect(await screen.findByText('Good job!')).toBeVisible();
  });

  it('has the new design if the coach uses the new player', async () => {
    const {workout} = await openWorkout('Lower body', createBackend({newTrainingTracker: true}));
    workout.comment = null;
    expect(await screen.findByText('Duration')).toBeVisible();
    // Either form is fine, such as "45 min" or "1 h 5 min", as the duration depends on the demo
    // data.
    expect(screen.getByText(/^\d+ min$|^1 h \d+ min$/)).toBeVisible();
  });
});
