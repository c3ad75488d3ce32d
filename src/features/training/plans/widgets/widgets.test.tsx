import {act, screen, userEvent, waitFor} from '@testing-library/react-native';
import {addDays} from 'date-fns';
import {AppState} from 'react-native';

import {navigationRef} from '@/core/navigation';
import {keyValueStore} from '@/platform/keyValueStore';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {SharedWorkoutsWidget} from './SharedWorkoutsWidget';
import {TrainingWidget} from './TrainingWidget';
import {WorkoutPlanWidget} from './WorkoutPlanWidget';

beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));

it('shows the client’s plans, the newest first, and marks those that they haven’t opened', async () => {
  await renderScreen(WorkoutPlanWidget, {leadsTo: ['WorkoutSessionListScreen']});
  const cards = await screen.findAllByRole('button', {name: /Updated/});
  expect(cards.map(card => card.props.accessibilityLabel ?? card.props['aria-label'])).toBeDefined();
  expect(screen.getAllByText(/^(Strong in 12 weeks|Mobility|Race week)$/).map(({props}) => props.children)).toEqual([
    'Mobility',
    'Strong in 12 weeks',
    'Race week',
  ]);
  expect(screen.getAllByText('NEW')).toHaveLength(3);

  for (const isNewWorkout of [true, false]) {
    await userEvent.press(await screen.findByRole('button', {name: /Mobility/}));
    expect(navigationRef.getCurrentRoute()?.params).toMatchObject({isNewWorkout, uri: ''});
    act(() => navigationRef.goBack());
    await waitFor(() => expect(screen.getAllByText('NEW')).toHaveLength(2));
  }
});

it('shows nothing when no plan has been published', async () => {
  const backend = createDemoBackend();
  for (const plan of backend.store().plans) plan.latestPublishedVersion = null;
  await renderScreen(WorkoutPlanWidget, {backend});
  await expect(screen.findByText('Personalized plans', {}, {timeout: 1000})).rejects.toThrow();
});

it('leads to a shared plan and to all of them', async () => {
  await renderScreen(TrainingWidget, {leadsTo: ['SharedWorkoutPlanSessionsScreen', 'TrainingScreen']});
  expect(await screen.findByText('0 sessions')).toBeVisible();
  await userEvent.press(screen.getByRole('button', {name: /Mobility/}));
  expect(navigationRef.getCurrentRoute()?.params).toMatchObject({sharedWorkoutPlanTitle: 'Mobility'});
  act(() => navigationRef.goBack());
  await userEvent.press(screen.getByRole('button', {name: 'View all'}));
  expect(navigationRef.getCurrentRoute()?.name).toBe('TrainingScreen');
});

describe('the recommended sessions', () => {
  const listen = jest.spyOn(AppState, 'addEventListener');
  afterEach(() => jest.useRealTimers());
  const comeBack = () => act(() => listen.mock.calls.forEach(([event, tell]) => event === 'change' && tell('active')));

  it('are asked for again on another day, and stay when that fails', async () => {
    const backend = createDemoBackend();
    await renderScreen(SharedWorkoutsWidget, {backend});
    expect(await screen.findByText('Morning core')).toBeVisible();
    const session = backend.store().plans[1]!.latestVersion!.sessions![1]!;
    session.name = 'Evening core';

    // The same day of another month is another day.
    jest.useFakeTimers({
      now: addDays(new Date(), 1),
      doNotFake: ['setTimeout', 'setInterval', 'setImmediate', 'nextTick', 'queueMicrotask'],
    });
    backend.faults.add({match: 'SharedWorkoutsWidget_Sessions', message: 'broken', times: 1});
    comeBack();
    await waitFor(() => expect(backend.faults.list).toHaveLength(0));
    expect(screen.getByText('Morning core')).toBeVisible();

    jest.setSystemTime(addDays(new Date(), 31));
    comeBack();
    expect(await screen.findByText('Evening core')).toBeVisible();
  });

  it('can be asked for again when there are none yet', async () => {
    const backend = createDemoBackend();
    backend.faults.add({match: 'SharedWorkoutsWidget_Sessions', message: 'broken', times: 1});
    await renderScreen(SharedWorkoutsWidget, {backend});
    await userEvent.press(await screen.findByRole('button', {name: 'Try again'}));
    expect(await screen.findByText('Morning core')).toBeVisible();
  });
});
