/*
 * Tests the training widgets against a demo backend: which plans they show and in what order,
 * where a press leads, and what remains when a request fails. Failures are injected as faults that
 * match a query's name and apply once, so the moment at which a fault is added decides which
 * request it hits. Read marks live in the key-value store, which is emptied before each test.
 */
import {useApolloClient} from '@apollo/client/react';
import {act, screen, userEvent, waitFor, within} from '@testing-library/react-native';
import {addMinutes} from 'date-fns';
import {useState} from 'react';

import {navigationRef} from '@/core/navigation';
import {keyValueStore} from '@/platform/keyValueStore';
import {Button} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {TrainingWidget as LazyTrainingWidget, WorkoutPlanWidget as LazyWorkoutPlanWidget} from '../../widgets';
import {SharedWorkoutsWidget} from './SharedWorkoutsWidget';
import {TrainingWidget} from './TrainingWidget';
import {WorkoutPlanWidget} from './WorkoutPlanWidget';

// Without this, plans opened in an earlier test would still count as read and lack their "NEW"
// badge.
beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));

it('shows the client’s plans, newest first, and marks unopened ones as new', async () => {
  await renderScreen(WorkoutPlanWidget, {leadsTo: ['WorkoutSessionListScreen']});
  // The subtitle identifies the plan cards, and the results come in screen order, so the index
  // stands for the position in the carousel.
  const cards = await screen.findAllByRole('button', {name: /Updated/});
  for (const [index, name] of ['Mobility', 'Strong in 12 weeks', 'Race week'].entries())
    expect(within(cards[index]!).getByText(name)).toBeVisible();
  expect(screen.getAllByText('NEW')).toHaveLength(3);

  // The first visit reports the plan as new and the second doesn't. The badge count drops from 3
  // to 2 after the first press and stays there after the second.
  for (const isNewWorkout of [true, false]) {
    await userEvent.press(await screen.findByRole('button', {name: /Mobility/}));
    expect(navigationRef.getCurrentRoute()?.params).toMatchObject({isNewWorkout, uri: ''});
    act(() => navigationRef.goBack());
    await waitFor(() => expect(screen.getAllByText('NEW')).toHaveLength(2));
  }
});

it.each([
  ['the client’s own plans', WorkoutPlanWidget, LazyWorkoutPlanWidget.fetch, 'WorkoutPlanWidget_WorkoutPlans'],
  ['the shared plans', TrainingWidget, LazyTrainingWidget.fetch, 'TrainingWidget_Sessions'],
])('still shows %s from the prefetched data if the widget’s own request fails', async (_, Widget, fetch, match) => {
  const backend = createDemoBackend();
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  // Runs the prefetch to its end, then adds the fault, and only then mounts the widget. In any
  // other order, the single fault could hit the prefetch instead of the widget's own request.
  const Tab = () => {
    const {query} = useApolloClient();
    const [isOpen, setIsOpen] = useState(false);
    const openTab = async () => {
      await fetch?.({query});
      backend.faults.add({match, message: 'broken', times: 1});
      setIsOpen(true);
    };
    return isOpen ? <Widget /> : <Button text="Open" onPress={() => void openTab()} />;
  };
  await renderScreen(Tab, {backend});
  await userEvent.press(await screen.findByRole('button', {name: 'Open'}));
  expect(await screen.findByText('Mobility')).toBeVisible();
  // The warning shows that the request has failed by now. The plan was visible before that, so it
  // must be checked again afterwards.
  await waitFor(() => expect(warn).toHaveBeenCalledWith(expect.stringContaining(match)));
  expect(screen.getByText('Mobility')).toBeVisible();
});

it('shows a publication time in the future as "less than a minute ago"', async () => {
  const backend = createDemoBackend();
  // Moves the versions 10 minutes ahead, as if the device's clock were behind the server's.
  for (const {latestPublishedVersion: version} of backend.store().plans)
    if (version) version.publishedAt = addMinutes(new Date(), 10).toISOString();
  await renderScreen(WorkoutPlanWidget, {backend});
  expect((await screen.findAllByText('Updated less than a minute ago'))[0]).toBeVisible();
});

it('shows nothing when no plan has been published', async () => {
  const backend = createDemoBackend();
  for (const plan of backend.store().plans) plan.latestPublishedVersion = null;
  await renderScreen(WorkoutPlanWidget, {backend});
  // `findByText` rejects if the title hasn't appeared within a second. An immediate query would
  // pass too early, before the plans have loaded.
  await expect(screen.findByText('Personalized plans', {}, {timeout: 1000})).rejects.toThrow();
});

it('opens a shared plan, and the list of all shared plans', async () => {
  await renderScreen(TrainingWidget, {leadsTo: ['SharedWorkoutPlanSessionsScreen', 'TrainingScreen']});
  expect(await screen.findByText('0 sessions')).toBeVisible();
  await userEvent.press(screen.getByRole('button', {name: /Mobility/}));
  expect(navigationRef.getCurrentRoute()?.params).toMatchObject({sharedWorkoutPlanTitle: 'Mobility'});
  act(() => navigationRef.goBack());
  await userEvent.press(screen.getByRole('button', {name: 'View all'}));
  expect(navigationRef.getCurrentRoute()?.name).toBe('TrainingScreen');
});

it.each([
  ['the recommended sessions', SharedWorkoutsWidget, 'SharedWorkoutsWidget_Sessions', 'Morning core'],
  ['the client’s own plans', WorkoutPlanWidget, 'WorkoutPlanWidget_WorkoutPlans', 'Strong in 12 weeks'],
])('offers to try again if %s failed to load', async (_, Widget, match, text) => {
  const backend = createDemoBackend();
  // The fault applies once, so the first load fails and the one started by "Try again" succeeds.
  backend.faults.add({match, message: 'broken', times: 1});
  await renderScreen(Widget, {backend});
  await userEvent.press(await screen.findByRole('button', {name: 'Try again'}));
  expect(await screen.findByText(text)).toBeVisible();
});
