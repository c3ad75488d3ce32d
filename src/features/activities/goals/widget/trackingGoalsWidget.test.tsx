/*
 * Renders the widget with a demo backend and checks progress, period labels, the choice of goals
 * and deletion. Tests prepare the demo client's data or add a fault before rendering, then select
 * dates with `showDay`. It writes to the default Jotai store, which all tests in the file share.
 */
import {act, screen, userEvent, waitFor, within} from '@testing-library/react-native';
import {addDays, endOfWeek, startOfDay, startOfWeek} from 'date-fns';
import {enUS} from 'date-fns/locale';
import {getDefaultStore} from 'jotai';

import {widgetDateAtom} from '@/shared/periods';
import {createDemoBackend} from '@demo/backend';
import {getDemoClient} from '@testing/getDemoClient';
import {rejectOnce} from '@testing/rejectOnce';
import {renderScreen} from '@testing/renderScreen';

import {TrackingGoalsWidget} from './TrackingGoalsWidget';

function prepare() {
  const backend = createDemoBackend();
  return {backend, client: getDemoClient(backend)};
}

/** Sample goals, and a run of 5 km on each day of this week and last week. */
function backendWithRuns() {
  const {backend, client} = prepare();
  // In the enUS locale, weeks start on Sunday. With `day - 7`, index 0 is the first day of last
  // week and index 7 the first day of this week.
  const monday = startOfWeek(new Date(), {locale: enUS});
  const [run] = client.activities;
  client.activities = Array.from({length: 14}, (_, day) => ({
    ...run!,
    id: `run ${day}`,
    type: 'running' as const,
    trackedAt: addDays(monday, day - 7).toISOString(),
    distanceInMeters: 5000,
    durationInSeconds: 600,
  }));
  return {backend, client};
}

const row = (name: RegExp) => screen.findByRole('button', {name});
const showDay = (date: Date) => act(() => getDefaultStore().set(widgetDateAtom, date));
// The store outlives a test, so the next one would otherwise start with the date selected here.
afterEach(() => showDay(new Date()));

it('counts a week up to the selected day, even after another week was selected', async () => {
  const {backend} = backendWithRuns();
  const week = startOfWeek(new Date(), {locale: enUS});
  await renderScreen(TrackingGoalsWidget, {backend});
  showDay(week);
  expect(within(await row(/^Run/)).getByText('5 km')).toBeVisible();
  // Five days before this week is the third day of last week, so 3 runs of 5 km make 15 km.
  showDay(addDays(week, -5));
  expect(within(await row(/^Run/)).getByText('15 km')).toBeVisible();
  // The last day of the week includes all 7 runs, 35 km.
  showDay(endOfWeek(week, {locale: enUS}));
  expect(within(await row(/^Run/)).getByText('35 km')).toBeVisible();
  // Returning to the first day has to show one run again, not the total of the day selected
  // before.
  showDay(week);
  expect(within(await row(/^Run/)).getByText('5 km')).toBeVisible();
});

it('shows distances with the same precision as the goal form', async () => {
  const {backend, client} = backendWithRuns();
  Object.assign(
    client.goals.find(({type}) => type === 'running')!,
    {target: 7500, displayUnit: 'km'},
  );
  // Keeps only the run on the first day of this week. Its 7450 m need two decimals, so a display
  // with one decimal couldn't show 7.45 km.
  client.activities = client.activities.slice(7, 8).map(run => ({...run, distanceInMeters: 7450}));
  await renderScreen(TrackingGoalsWidget, {backend});
  showDay(endOfWeek(new Date(), {locale: enUS}));
  expect(within(await row(/^Run/)).getByText('7.45 km')).toBeVisible();
  // The dot before "km" matches any character, so the kind of space between number and unit
  // doesn't matter.
  expect(within(await row(/^Run/)).getByText(/goal: 7.5.km/)).toBeVisible();
});

it('shows no progress for a goal whose logs failed to load', async () => {
  const {backend} = backendWithRuns();
  backend.faults.add({match: 'TrackingGoalsWidget_Goals', field: 'logs'});
  await renderScreen(TrackingGoalsWidget, {backend});
  const run = await row(/^Run/);
  // A progress figure, even a zero, would be a second text with a digit.
  expect(within(run).getAllByText(/\d/)).toHaveLength(1); // the target
  expect(within(run).queryByText(/^0/)).toBeNull();
});

// The number is how many texts with digits remain in the row. Without a unit, neither progress nor
// target can be shown. Without a frequency, only the progress goes.
it.each([
  ['displayUnit', 0],
  ['frequency', 1], // the target
])('hides values that depend on "%s" if it is missing in a partial response', async (field, figures) => {
  const {backend} = backendWithRuns();
  backend.faults.add({match: 'TrackingGoalsWidget_Goals', field});
  await renderScreen(TrackingGoalsWidget, {backend});
  expect(within(await row(/^Steps/)).queryAllByText(/\d/)).toHaveLength(figures);
  expect(screen.queryByText(/goal:|^0|Today|This week/)).toBeNull();
});

it('shows "Today" only for the current day', async () => {
  await renderScreen(TrackingGoalsWidget);
  expect(within(await row(/^Steps/)).getByText('Today')).toBeVisible();
  // Eight days ahead is in another week whatever today is, so neither label may remain.
  showDay(addDays(new Date(), 8));
  // Waits for the new date to be rendered. Otherwise the checks for missing labels could run too
  // early.
  expect(await screen.findByText('0 Steps')).toBeVisible();
  expect(screen.queryByText('Today')).toBeNull();
  expect(screen.queryByText('This week')).toBeNull();
});

it('leaves out goals that have ended or start later, and offers to add one', async () => {
  const {backend, client} = prepare();
  // Of the two goals left, one starts tomorrow and the other has an end three days from now. Both
  // are hidden, so the empty state appears.
  client.goals = client.goals.slice(0, 2);
  client.goals[0]!.start = addDays(startOfDay(new Date()), 1).toISOString();
  client.goals[1]!.end = addDays(new Date(), 3).toISOString();
  await renderScreen(TrackingGoalsWidget, {backend, leadsTo: ['GoalCreationScreen']});
  await userEvent.press(await row(/Add goal/));
  expect(await screen.findByText(/GoalCreationScreen/)).toBeVisible();
});

it('deletes a goal that the client created, and shows an error if it fails', async () => {
  const {backend, client} = prepare();
  await renderScreen(TrackingGoalsWidget, {backend});
  const deleteGoal = async () => {
    await userEvent.press(await row(/^Active time/));
    await userEvent.press(screen.getByRole('button', {name: 'Delete goal'}));
    await userEvent.press(await screen.findByRole('button', {name: 'Delete'}));
  };
  // Only the first attempt fails, so the second one shows that deletion still works after an
  // error.
  rejectOnce('trackingGoalArchive');
  await deleteGoal();
  expect(await screen.findByText(/^We're sorry/)).toBeVisible();
  await deleteGoal();
  await waitFor(() => expect(screen.queryAllByText('Active time')).toHaveLength(0));
  expect(await row(/^Run/)).toBeVisible();
  // Archiving keeps the goal in the client's data and gives it an end, which is what hides it in
  // the widget.
  expect(client.goals.find(({type}) => type === 'activeTime')?.end).toEqual(expect.any(String));
});
