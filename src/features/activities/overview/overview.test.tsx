import {screen, userEvent, waitFor} from '@testing-library/react-native';
import {subWeeks} from 'date-fns';

import {navigationRef} from '@/core/navigation';
import {keyValueStore} from '@/platform/keyValueStore';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import type {TrackingActivityLog} from '@demo/resolverTypes.generated';
import {getDemoClient} from '@testing/getDemoClient';
import {giveNothingForZero} from '@testing/giveNothingForZero';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {setAppState} from '@testing/setAppState';
import {setClock} from '@testing/setClock';
import {waitMs} from '@testing/waitMs';

import {ActivityOverviewActivityScreen} from './ActivityOverviewActivityScreen';
import {YourActivitiesScreenActivityFlatList} from './list/YourActivitiesScreenActivityFlatList';
import {ActivityActionSheet} from './sheets/ActivityActionSheet';
import {ActivityListWidget} from './widget/ActivityListWidget';

const log = (details: Partial<TrackingActivityLog>): TrackingActivityLog => ({
  id: 'log',
  type: 'running',
  source: 'manual',
  trackedAt: new Date().toISOString(),
  durationInSeconds: 3300,
  distanceInMeters: 10_000,
  energyInCalories: 684.6,
  ...details,
});

/** A backend on which the client has done just this. */
function backendWith(...logs: TrackingActivityLog[]) {
  const backend = createDemoBackend();
  getDemoClient(backend).activities = logs;
  return backend;
}

const DETAILS = 'ActivityOverviewActivityScreen_ActivityDetails';
const openOverview = (activityType: string, backend: DemoBackend) =>
  renderScreen(ActivityOverviewActivityScreen, {
    backend,
    params: {activityType},
    leadsTo: ['ActivityTrackerSummaryScreen', 'LogActivityScreen', 'TrainingSessionOverviewScreen'],
  });
const route = () => navigationRef.getCurrentRoute();

afterEach(() => jest.useRealTimers());

describe('the overview', () => {
  it('shows a week of running in figures, its goal and its logs, and tries again what failed', async () => {
    const lastWeek = subWeeks(new Date(), 1).toISOString();
    const backend = backendWith(log({}), log({id: 'earlier', trackedAt: lastWeek, distanceInMeters: 5000}));
    await openOverview('running', backend);
    expect(await screen.findByText('05:30 min/km')).toBeVisible();
    expect(screen.getByText('55 min')).toBeVisible();
    expect(screen.getByText('685')).toBeVisible();
    expect(screen.getByRole('slider', {name: 'Distance'})).toHaveAccessibilityValue({text: 'Today: 10.0 km'});
    expect(screen.getByText('Weekly goal: 12 km', {exact: false})).toBeVisible();

    backend.faults.add({match: DETAILS, message: 'broken', times: 1});
    await press('Previous');
    await press('Try again');
    expect(await screen.findByText('11:00 min/km')).toBeVisible();

    await press('Running');
    expect(route()).toMatchObject({name: 'ActivityTrackerSummaryScreen', params: {activityId: 'earlier'}});
  });

  it('has no figures where the server has none, and tries again', async () => {
    const backend = backendWith(log({}));
    backend.faults.add({match: DETAILS, field: 'trackingActivitiesKPIs', message: 'broken', times: 1});
    await openOverview('running', backend);
    const retry = await screen.findByRole('button', {name: 'Try again'});
    expect(screen.queryByText('Sessions')).toBeNull();
    expect(screen.getByRole('slider', {name: 'Distance'})).not.toHaveAccessibilityValue({text: /./});
    await userEvent.press(retry);
    expect(await screen.findByText('Sessions')).toBeVisible();
  });

  it('doesn’t say that there are no activities when their list has failed', async () => {
    const backend = backendWith(log({}));
    backend.faults.add({match: DETAILS, field: 'trackingActivityHistory', times: 1});
    await openOverview('running', backend);
    const retry = await screen.findByRole('button', {name: 'Try again'});
    expect(screen.getByText('Sessions')).toBeVisible();
    expect(screen.queryByText('No activities yet')).toBeNull();
    await userEvent.press(retry);
    expect(await screen.findByRole('button', {name: /^Running/})).toBeVisible();
  });

  it.each([
    ['running', 'trackingActivitiesKPIs.0.distanceInMeters', 'Distance', /^0.* km/],
    ['fitnessWorkout', 'workoutActivity.completionPct', 'Average completed', '100%'],
  ])('of %s claims no figure without %s, and tries again', async (type, field, name, wrong) => {
    const backend = createDemoBackend();
    const {activities} = getDemoClient(backend);
    // On the first day of a week its client hasn't trained yet.
    activities.find(activity => activity.type === 'fitnessWorkout')!.trackedAt = new Date().toISOString();
    activities.push(log({}));
    backend.faults.add({match: DETAILS, field, times: 1});
    await openOverview(type, backend);
    const retry = await screen.findByRole('button', {name: 'Try again'});
    expect(screen.getByText(name)).toBeVisible();
    expect(screen.getAllByText('–')[0]).toBeVisible();
    expect(screen.queryByText(wrong)).toBeNull();
    await userEvent.press(retry);
    await waitFor(() => expect(screen.queryAllByText('–')).toEqual([]));
  });

  it.each([
    ['a figure that fails later and is known', 'trackingActivitiesKPIs.0.distanceInMeters'],
    ['what has failed of another kind of activity', 'workoutActivity.completionPct'],
  ])('says nothing of %s', async (_, field) => {
    const backend = createDemoBackend();
    const client = getDemoClient(backend);
    const workout = client.activities.find(({type}) => type === 'fitnessWorkout')!;
    client.activities = [log({}), {...workout, trackedAt: new Date().toISOString()}];
    await openOverview('running', backend);
    expect(await screen.findByRole('button', {name: /^Running/})).toBeVisible();
    backend.faults.add({match: DETAILS, field});
    const fetch = jest.spyOn(globalThis, 'fetch');
    setAppState('active');
    await waitFor(() => expect(fetch).toHaveBeenCalled());
    // The answer has to be read, too.
    await waitMs(100);
    expect(screen.getByText('Sessions')).toBeVisible();
    expect(screen.queryByRole('button', {name: 'Try again'})).toBeNull();
  });

  it('of an empty week says 0, also where the server gives nothing for it', async () => {
    const backend = backendWith();
    giveNothingForZero(backend);
    await openOverview('running', backend);
    expect(await screen.findByText('0 min')).toBeVisible();
    expect(screen.queryByText('–')).toBeNull();
  });

  it('selects the last day of a shorter month on the 31st', async () => {
    setClock(new Date(2027, 2, 31, 12));
    await openOverview('running', backendWith(log({trackedAt: new Date(2027, 1, 28, 12).toISOString()})));
    await userEvent.press(await screen.findByRole('tab', {name: 'Month'}));
    await press('Previous');
    await waitFor(() =>
      expect(screen.getByRole('slider', {name: 'Distance'})).toHaveAccessibilityValue({text: /^Feb.28, 2027: 10\.0/}),
    );
  });

  it('charts time for a goal in minutes', async () => {
    const backend = backendWith(log({}));
    const goal = getDemoClient(backend).goals.find(({type}) => type === 'running')!;
    Object.assign(goal, {frequency: 'daily', displayUnit: 'min', target: 1800});
    await openOverview('running', backend);
    expect(await screen.findByText('05:30 min/km')).toBeVisible();
    expect(screen.getByRole('slider', {name: 'Duration'})).toHaveAccessibilityValue({text: 'Today: 55\u00a0min'});
  });

  it('leads from an empty week of workouts to a session of the client’s plan', async () => {
    keyValueStore.remove(...keyValueStore.keys());
    const backend = backendWith();
    const version = getDemoClient(backend).plans[0]!.latestPublishedVersion!;
    await openOverview('fitnessWorkout', backend);
    expect(await screen.findByText('0%')).toBeVisible();
    // The header's button is called the same.
    await userEvent.press(await screen.findByText('Add activity'));
    await press('Start workout');
    await press('Lower body');
    expect(route()).toMatchObject({
      name: 'TrainingSessionOverviewScreen',
      params: {sessionId: version.sessions![0]!.id, workoutPlanVersionId: version.id},
    });
    expect(keyValueStore.keys().filter(key => key.includes(version.id!) && key.startsWith('RESET'))).toHaveLength(1);
  });
});

describe('the menu', () => {
  it.each([
    ['a goal of the client', {createdByClient: true}, ['Edit running goal', 'Delete goal']],
    ['a goal from the coach', {createdByClient: false}, ['Edit running goal']],
    ['no goal', undefined, ['Create a goal']],
  ])('for %s', async (_, goal, items) => {
    const Menu = () => (
      <ActivityActionSheet
        show
        onClose={() => undefined}
        activityType="running"
        activeGoal={goal && {id: 'goal', ...goal}}
      />
    );
    await renderScreen(Menu);
    await screen.findByText('Start running');
    const shown = ['Edit running goal', 'Create a goal', 'Delete goal'].filter(text => screen.queryByText(text));
    expect(shown).toEqual(items);
  });
});

describe('the list', () => {
  const workoutActivity = {title: null, exhaustionScore: null, completionPct: null, comment: null};
  const rows: [string, Partial<TrackingActivityLog>, RegExp][] = [
    ['an activity', {rating: 5, comment: 'Sunny'}, /^Running.*55min.*Amazing.*10 km.*Sunny$/],
    ['a name of the client’s own', {type: 'custom', customActivityName: 'Moving boxes'}, /^Moving boxes/],
    ['a type without a name', {type: 'custom', distanceInMeters: 0, durationInSeconds: null}, /^Custom.*0sec$/],
    [
      'a workout, which tells of itself',
      {workoutActivity: {...workoutActivity, exhaustionScore: 4, completionPct: 80}, comment: 'Not shown', rating: 3},
      /^Fitness workout.*80% Completed.*Okay.*Hard.*10 km$/,
    ],
    ['a workout without details', {workoutActivity}, /^Fitness workout.*100% Completed/],
  ];
  const List = ({logs}: {logs: Partial<TrackingActivityLog>[]}) => (
    <YourActivitiesScreenActivityFlatList loading={false} activities={logs.map(one => log(one)) as never} />
  );

  it.each(rows)('shows %s', async (_, details, text) => {
    await renderScreen(() => <List logs={[details]} />);
    expect(await screen.findByRole('button')).toHaveTextContent(text);
  });

  it.each([
    ['a tracked workout', {source: 'vexia', externalId: 'workout'}, 'TrainingSessionHistoryScreen'],
    ['a log of the platform without one', {source: 'vexia'}, 'ActivityTrackerSummaryScreen'],
    ['an import', {source: 'strava', externalId: 'strava-1'}, 'ActivityTrackerSummaryScreen'],
  ] as const)('leads to %s', async (_, details, name) => {
    const leadsTo = ['TrainingSessionHistoryScreen', 'ActivityTrackerSummaryScreen'];
    await renderScreen(() => <List logs={[details]} />, {leadsTo});
    await press('Running');
    expect(route()?.name).toBe(name);
  });

  it('leads a coach nowhere', async () => {
    await renderScreen(() => <List logs={[{}]} />, {account: 'coach@demo.test'});
    expect(await screen.findByText('Running')).toBeVisible();
    expect(screen.queryByRole('button')).toBeNull();
  });
});

it('counts what was done by kind: three at first, then all', async () => {
  const types = ['running', 'yoga', 'custom', 'hiking'] as const;
  const backend = backendWith(log({id: 'first'}), ...types.map(type => log({id: type, type})));
  await renderScreen(ActivityListWidget, {backend, leadsTo: ['ActivityOverviewActivityScreen']});
  expect(await screen.findByRole('button', {name: 'Running'})).toHaveTextContent('Running2 sessions');
  expect(screen.queryByText('Hiking')).toBeNull();
  await press('Show all');
  await press('Hiking');
  expect(route()?.params).toEqual({activityType: 'hiking'});
});
