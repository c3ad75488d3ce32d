/*
 * Drives GoalCreationScreen like a user would, against a demo backend, and checks which goal is
 * stored afterwards. Tests that need particular goals or settings change the client's data before
 * rendering, because the screen loads it on mount. Failures are injected in two ways: as a delayed
 * fault in the backend, or with rejectOnce.
 */
import {act, screen, userEvent, waitFor} from '@testing-library/react-native';
import {startOfToday} from 'date-fns';
import {DeviceEventEmitter} from 'react-native';

import {createDemoBackend} from '@demo/backend';
import {getDemoClient} from '@testing/getDemoClient';
import {press} from '@testing/press';
import {rejectOnce} from '@testing/rejectOnce';
import {renderScreen} from '@testing/renderScreen';
import {setClock} from '@testing/setClock';

import {GoalCreationScreen} from './GoalCreationScreen';

function prepare() {
  const backend = createDemoBackend();
  const client = getDemoClient(backend);
  // A function, so the list is read when it's called. It finds goals saved after prepare(), even
  // if a test has replaced the whole list.
  const newest = () => client.goals.at(-1)!;
  return {backend, client, newest};
}

/**
 * The field is a pattern anchored at the label, because a select's accessible name can continue
 * with the chosen value, as in /^Unit,? ?mi/ below. The option is awaited, since it may appear
 * only after the press.
 */
const choose = async (field: RegExp, option: string) => {
  await press(field);
  await userEvent.press(await screen.findByRole('radio', {name: option}));
};
it('creates a goal from a preset, and hides presets that the client already uses', async () => {
  const {backend, newest} = prepare();
  await renderScreen(GoalCreationScreen, {backend});
  await userEvent.press(await screen.findByRole('radio', {name: 'Daily walking'}));
  // The search above has already waited for the list, so null means that the preset is hidden, not
  // that it's still loading.
  expect(screen.queryByRole('radio', {name: 'Daily steps'})).toBeNull();
  await press('Next');
  expect(screen.getByText('Based on your data, we recommend a target of 30 min / day')).toBeVisible();
  await press('Create');
  expect(await screen.findByText('Goal created')).toBeVisible();
  // The preset's 30 min are stored as 1800 s, and a daily goal starts at the beginning of today.
  expect(newest()).toMatchObject({
    type: 'walking',
    frequency: 'daily',
    displayUnit: 'min',
    target: 1800,
    start: startOfToday().toISOString(),
  });
});

it('a goal can be saved again if the save fails after Android’s back button was pressed', async () => {
  const {backend, newest} = prepare();
  await renderScreen(GoalCreationScreen, {backend});
  await userEvent.press(await screen.findByRole('radio', {name: 'Daily walking'}));
  await press('Next');
  // The delay keeps the save pending while the back button is pressed, and `times: 1` lets the
  // second attempt succeed.
  backend.faults.add({match: 'TrackingGoalCreateTest', message: 'broken', delay: 500, times: 1});
  await press('Create');
  // React Native's BackHandler listens to this event on Android. If the press returned to the
  // first step, the goal would be cleared and the retry would have nothing to save.
  act(() => DeviceEventEmitter.emit('hardwareBackPress'));
  await press('Try again');
  expect(await screen.findByText('Goal created')).toBeVisible();
  expect(newest()).toMatchObject({type: 'walking', target: 1800});
});

it("clears the unit of a custom goal if the new type doesn't support it", async () => {
  const {backend, client, newest} = prepare();
  // Without goals no type is taken, so cycling, steps and running can be chosen in turn.
  client.goals = [];
  await renderScreen(GoalCreationScreen, {backend});
  await userEvent.press(await screen.findByRole('radio', {name: 'Custom'}));
  await press('Next');
  await choose(/^Type/, 'Cycling');
  // The comma is a decimal separator here. The number survives both changes of type and is finally
  // saved in hours: 2.5 × 3600 = 9000 s.
  await userEvent.type(screen.getByLabelText('Target'), '2,5');
  await choose(/^Unit/, 'km');
  await choose(/^Time frame/, 'Weekly');
  await waitFor(() => expect(screen.getByRole('button', {name: 'Create'})).toBeEnabled());

  await choose(/^Type/, 'Steps');
  // Steps can't be measured in km, so the unit is cleared and the form is incomplete until another
  // is chosen.
  await waitFor(() => expect(screen.getByRole('button', {name: 'Create'})).toBeDisabled());
  await choose(/^Type/, 'Run');
  await choose(/^Unit/, 'h');
  await press('Create');
  expect(await screen.findByText('Goal created')).toBeVisible();
  expect(newest()).toMatchObject({type: 'running', frequency: 'weekly', displayUnit: 'h', target: 9000});
});

it('edits a goal, and shows an error if saving fails', async () => {
  const {backend, client, newest} = prepare();
  Object.assign(
    client.goals.find(({type}) => type === 'running')!,
    {target: 6000, displayUnit: 'h'},
  );
  const onComplete = jest.fn();
  await renderScreen(GoalCreationScreen, {backend, params: {editGoalType: 'running', onComplete}});
  // 6000 s / 3600 = 1.666… h, displayed with two decimals.
  expect(await screen.findByDisplayValue('1.67')).toBeVisible();

  // Only the first save is rejected. The form keeps its values, so the second press can succeed.
  rejectOnce('trackingGoalCreate');
  await press('Edit');
  expect(await screen.findByText('Could not send data. Please try again later.')).toBeVisible();
  expect(onComplete).not.toHaveBeenCalled();

  await choose(/^Time frame/, 'Daily');
  await press('Edit');
  expect(await screen.findByText('Goal updated')).toBeVisible();
  // The target is still 6000, not the 6012 that 1.67 h would give, because only the time frame was
  // changed.
  expect(newest()).toMatchObject({type: 'running', frequency: 'daily', displayUnit: 'h', target: 6000});

  // The screen waits for the caller to navigate, and can't save again.
  expect(screen.getByRole('button', {name: 'Edit'})).toBeDisabled();
  expect(onComplete).toHaveBeenCalledTimes(1);
});

it("keeps this week's progress when a weekly goal is edited", async () => {
  // Months count from 0, so the clock stands at noon on a Wednesday in March. The start expected
  // below is three days earlier, the Sunday on which that week begins, so earlier logs of the week
  // still count.
  setClock(new Date(2027, 2, 10, 12));
  const {backend, newest} = prepare();
  await renderScreen(GoalCreationScreen, {backend, params: {editGoalType: 'running'}});
  await userEvent.clear(await screen.findByLabelText('Target'));
  await userEvent.type(screen.getByLabelText('Target'), '7.5');
  await press('Edit');
  await waitFor(() => expect(newest()).toMatchObject({target: 7500, start: new Date(2027, 2, 7).toISOString()}));
  jest.useRealTimers();
});

it('creates a goal if there is none to edit', async () => {
  // The lookup finds no cycling goal, so the screen falls back to the two-step creation.
  await renderScreen(GoalCreationScreen, {params: {editGoalType: 'cycling'}});
  expect(await screen.findByText('Select a goal')).toBeVisible();
});

it("edits a goal in the client's unit, and keeps the target if it wasn't changed", async () => {
  const {backend, client, newest} = prepare();
  client.profile.settings = {...client.profile.settings, measurementSystem: 'imperial'};
  Object.assign(
    client.goals.find(({type}) => type === 'running')!,
    {target: 12_000, displayUnit: 'km'},
  );
  await renderScreen(GoalCreationScreen, {backend, params: {editGoalType: 'running'}});
  // 12,000 m / 1609.344 = 7.456… mi, although the goal was set in km.
  expect(await screen.findByDisplayValue('7.46')).toBeVisible();
  expect(screen.getByRole('button', {name: /^Unit,? ?mi/})).toBeVisible();
  await choose(/^Time frame/, 'Daily');
  await press('Edit');
  // Target and unit are both expected as stored. Converting the displayed 7.46 mi would give
  // 12,005.71 m.
  await waitFor(() => expect(newest()).toMatchObject({frequency: 'daily', displayUnit: 'km', target: 12_000}));
});
