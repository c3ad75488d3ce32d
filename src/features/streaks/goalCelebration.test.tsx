/*
 * Renders the celebration sheet against a demo backend and checks when it appears, what closes it
 * and what reaches the server. Each test starts from a backend where the step goal is already
 * reached, then compares the screen with the streak held by that backend. Timers are real, so a
 * fixed `wait` stands where something must not appear, while `findBy` queries and `waitFor` cover
 * what must. Stored records are removed before each test, because a celebration remembered from
 * one test would keep the sheet closed in the next.
 */
import {useApolloClient} from '@apollo/client/react';
import {act, screen, userEvent, waitFor} from '@testing-library/react-native';

import {UseStreakLogicDocument} from '@/api/operations/goals/Streaks.generated';
import {refetchActive} from '@/core/graphql/refetchActive';
import {navigationRef} from '@/core/navigation';
import {keyValueStore} from '@/platform/keyValueStore';
import {notifications} from '@/platform/notifications';
import {Dialog} from '@/ui';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {getDemoClient} from '@testing/getDemoClient';
import {renderScreen} from '@testing/renderScreen';
import {setAppState} from '@testing/setAppState';

import {GoalCelebrationBottomSheet} from './GoalCelebrationBottomSheet';

/** The client has reached the step goal today, for the seventh day in a row. */
function createReachedGoal() {
  // Replaces all tracked steps with a single entry dated now, so the goal counts as reached today.
  // The count of 9000 is what the first test looks for as "9,000".
  const backend = createDemoBackend();
  getDemoClient(backend).steps = [
    {id: 'walk', trackedAt: new Date().toISOString(), count: 9000, source: 'manual' as const},
  ];
  return backend;
}

/**
 * Reads the backend's own record, not the Apollo cache, so `celebrated` turns true here only once
 * the server side has it.
 */
const getStreak = (backend: DemoBackend) => getDemoClient(backend).goals.find(({type}) => type === 'steps')!.streak!;
/**
 * The button's label starts with either "Keep" or "You're", so both are matched. As a `findBy`
 * query it also waits for the sheet to appear.
 */
const encouragement = () => screen.findByRole('button', {name: /^(Keep|You're)/});

/**
 * Runs inside `act`, so state updates that fire during the pause are applied before the next
 * assertion.
 */
const wait = (milliseconds: number) => act(async () => new Promise(resolve => setTimeout(resolve, milliseconds)));

beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));

it('celebrates a goal, then its streak, once', async () => {
  const backend = createReachedGoal();
  await renderScreen(GoalCelebrationBottomSheet, {backend});
  expect(await screen.findByText('Congrats, Maja!')).toBeOnTheScreen();
  expect(screen.getByText(/^9,000/)).toBeOnTheScreen();
  // The first press moves from the goal to its streak. The same helper finds the button again for
  // the second step.
  await userEvent.press(await encouragement());
  expect(await screen.findByText('7 Day Streak!')).toBeOnTheScreen();
  expect(screen.getByText('Keep achieving your Steps goal!')).toBeOnTheScreen();

  await userEvent.press(screen.getByRole('button', {name: 'You have a Streak Freeze'}));
  expect(screen.getByText('Protects your streak for a day')).toBeOnTheScreen();
  await wait(600);
  await userEvent.press(await encouragement());
  await waitFor(() => expect(screen.queryByText('Streak Freeze')).toBeNull());
  await waitFor(() => expect(getStreak(backend).celebrated).toBe(true));

  // Unmounting drops all React state, so only the stored records and the backend's flag can keep
  // the sheet closed on the second render. The wait gives it time to appear if they failed to.
  screen.unmount();
  await renderScreen(GoalCelebrationBottomSheet, {backend});
  await wait(1200);
  expect(screen.queryByRole('button')).toBeNull();
});

it('is celebrated only once when offline, and reports it to the server later', async () => {
  // Rejected mutations end in `console.warn`, which would otherwise clutter the test output.
  jest.spyOn(console, 'warn').mockImplementation();
  const backend = createReachedGoal();
  await renderScreen(GoalCelebrationBottomSheet, {backend});
  await encouragement();
  await wait(500); // until the sheet is open
  // Added only after the sheet is open, and aimed at the mutation, so the goals themselves have
  // loaded normally.
  backend.faults.add({match: 'UseStreakLogic_MarkStreakAsCelebrated', message: 'No reception'});
  // Closing by the backdrop, without pressing through both steps, must count as celebrated too.
  // The backdrop is hidden from accessibility, so the query has to include hidden elements.
  await userEvent.press(screen.getByTestId('sheet-backdrop', {includeHiddenElements: true}));
  await waitFor(() => expect(screen.queryByRole('button')).toBeNull());
  await wait(1200);
  expect(screen.queryByRole('button')).toBeNull();
  // The server still doesn't know, so it is the phone's own record that keeps the sheet closed at
  // this point.
  expect(getStreak(backend).celebrated).toBe(false);

  backend.faults.clear();
  // Coming back to the foreground has to resend the mutation without any further tap.
  setAppState('active');
  await waitFor(() => expect(getStreak(backend).celebrated).toBe(true));
});

it('waits while a dialog is open', async () => {
  await renderScreen(GoalCelebrationBottomSheet, {backend: createReachedGoal()});
  // Opened right after rendering, before the sheet has had time to show.
  act(() => Dialog.show({title: 'Really?', submitLabel: 'Yes', onSubmit: jest.fn()}));
  await wait(1500);
  expect(screen.queryByText('Congrats, Maja!')).toBeNull();
  await userEvent.press(screen.getByRole('button', {name: 'Yes'}));
  expect(await screen.findByText('Congrats, Maja!')).toBeOnTheScreen();
});

it('waits while another screen is open', async () => {
  const backend = createReachedGoal();
  await renderScreen(GoalCelebrationBottomSheet, {backend, leadsTo: ['OtherScreen']});
  act(() => navigationRef.navigate('OtherScreen' as never));
  await wait(1500);
  expect(screen.queryByText('Congrats, Maja!')).toBeNull();
  act(() => navigationRef.goBack());
  expect(await screen.findByText('Congrats, Maja!')).toBeOnTheScreen();
  act(() => navigationRef.navigate('OtherScreen' as never));
  await waitFor(() => expect(screen.queryByText('Congrats, Maja!')).toBeNull());
  // It was closed by navigating, not by the user.
  act(() => navigationRef.goBack());
  expect(await screen.findByText('Congrats, Maja!')).toBeOnTheScreen();
});

it('doesn’t celebrate an activity that was just deleted', async () => {
  const backend = createReachedGoal();
  // Assigned while `Sheet` renders, because the Apollo client is only available through a hook
  // below the provider. The test then calls it from outside.
  let refetchGoals = () => {};
  const Sheet = () => {
    const client = useApolloClient();
    refetchGoals = () => void refetchActive(client, [UseStreakLogicDocument]);
    return <GoalCelebrationBottomSheet />;
  };
  await renderScreen(Sheet, {backend});
  await waitFor(() => expect(getStreak(backend).length).toBe(7));
  await wait(50); // until the response arrives
  getDemoClient(backend).steps = [];
  // Holds back one response for a second, so the cache still says the goal is reached while the
  // refetch is running. The sheet must not celebrate from that outdated data. The later wait of
  // 2500 ms outlasts the delay, so the fresh answer is covered as well.
  backend.faults.add({match: 'UseStreakLogic', delay: 1000, times: 1});
  act(refetchGoals);
  await wait(2500);
  expect(screen.queryByRole('button')).toBeNull();
  // Without today's steps the streak drops from 7 to 6 days.
  expect(getStreak(backend).length).toBe(6);
});

it.each([
  ['schedules reminders if they are enabled in the settings', {goalStreaks: true}, true],
  ['schedules no reminders if the settings were never changed', null, false],
])('%s', async (_, settings, isReminded) => {
  // Keeps real notifications from being scheduled and records the calls.
  const schedule = jest.spyOn(notifications, 'scheduleReminder').mockResolvedValue();
  const backend = createReachedGoal();
  getDemoClient(backend).profile.settings!.pushNotificationSettings = settings;
  await renderScreen(GoalCelebrationBottomSheet, {backend});
  await encouragement();
  await wait(200);
  // Compares only whether anything was scheduled, as the number and dates are covered by the tests
  // of the reminders.
  expect(schedule.mock.calls.length > 0).toBe(isReminded);
  schedule.mockRestore();
});
