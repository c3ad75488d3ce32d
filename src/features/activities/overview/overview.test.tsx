/*
 * Tests the activity overview, its action sheet, the activity list and the list widget by
 * rendering them against a demo backend. Most tests first set up the client's data, then open a
 * screen, act on it through visible labels and check texts or the current route. Faults make a
 * whole request or a single field fail, which covers retries and partial responses. The backend's
 * objects are changed in place, so they have to be prepared before the request that should see
 * them.
 */
import {screen, userEvent, waitFor} from '@testing-library/react-native';
import {subWeeks} from 'date-fns';
import {Path, type PathProps} from 'react-native-svg';

import {navigationRef} from '@/core/navigation';
import {keyValueStore} from '@/platform/keyValueStore';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import type {TrackingActivityLog} from '@demo/resolverTypes.generated';
import {getDemoClient} from '@testing/getDemoClient';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {returnNullForZero} from '@testing/returnNullForZero';
import {setAppState} from '@testing/setAppState';
import {setClock} from '@testing/setClock';
import {waitMs} from '@testing/waitMs';

import {ActivityOverviewActivityScreen} from './ActivityOverviewActivityScreen';
import {YourActivitiesScreenActivityFlatList} from './list/YourActivitiesScreenActivityFlatList';
import {ActivityActionSheet} from './sheets/ActivityActionSheet';
import {ActivityListWidget} from './widget/ActivityListWidget';

/**
 * The defaults give round results: 3300 seconds over 10 km are 330 seconds per km, shown as 05:30,
 * and 684.6 calories are shown as 685. All logs share one id unless a test overrides it.
 */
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

/** A backend with a client who has these activities. */
function backendWith(...logs: TrackingActivityLog[]) {
  // Only the activities are replaced. Goals, plans and the profile remain those of the demo
  // client, and some tests rely on them.
  const backend = createDemoBackend();
  getDemoClient(backend).activities = logs;
  return backend;
}

/**
 * Faults with this match hit the request that loads stats, goal and logs, and leave other requests
 * alone.
 */
const DETAILS = 'ActivityOverviewActivityScreen_ActivityDetails';
/**
 * Tests that follow a button or a log to another screen need that screen in leadsTo.
 */
const openOverview = (activityType: string, backend: DemoBackend) =>
  renderScreen(ActivityOverviewActivityScreen, {
    backend,
    params: {activityType},
    leadsTo: ['ActivityTrackerSummaryScreen', 'LogActivityScreen', 'TrainingSessionOverviewScreen'],
  });
const route = () => navigationRef.getCurrentRoute();

// Keeps the clock that one test sets to 2027 from leaking into the next.
afterEach(() => jest.useRealTimers());

describe('activity overview', () => {
  it('shows stats, goal and logs of a week, and can be retried if another week fails to load', async () => {
    const lastWeek = subWeeks(new Date(), 1).toISOString();
    // Half the distance in the same time doubles the pace: 3300 seconds over 5 km are 660 per km,
    // or 11:00. That tells the two weeks apart below.
    const backend = backendWith(log({}), log({id: 'earlier', trackedAt: lastWeek, distanceInMeters: 5000}));
    await openOverview('running', backend);
    expect(await screen.findByText('05:30 min/km')).toBeVisible();
    expect(screen.getByText('55 min')).toBeVisible();
    expect(screen.getByText('685')).toBeVisible();
    expect(screen.getByRole('slider', {name: 'Distance'})).toHaveAccessibilityValue({text: 'Today: 10.0 km'});
    expect(screen.getByText('Weekly goal: 12 km', {exact: false})).toBeVisible();

    // Added only after the current week has loaded, so that the single failure hits the request
    // for the previous week and the retry succeeds.
    backend.faults.add({match: DETAILS, message: 'broken', times: 1});
    await press('Previous');
    await press('Try again');
    expect(await screen.findByText('11:00 min/km')).toBeVisible();

    // Only last week's log is listed now, so the label is unambiguous and the route must contain
    // its id.
    await press('Running');
    expect(route()).toMatchObject({name: 'ActivityTrackerSummaryScreen', params: {activityId: 'earlier'}});
  });

  it('hides the stats if they are missing in a partial response, and can be retried', async () => {
    const backend = backendWith(log({}));
    // With a field, the rest of the response still arrives, here without the stats.
    backend.faults.add({match: DETAILS, field: 'trackingActivitiesKPIs', message: 'broken', times: 1});
    await openOverview('running', backend);
    const retry = await screen.findByRole('button', {name: 'Try again'});
    expect(screen.queryByText('Sessions')).toBeNull();
    // The pattern matches any text that isn't empty, so the chart must not announce a value, not
    // even 0.
    expect(screen.getByRole('slider', {name: 'Distance'})).not.toHaveAccessibilityValue({text: /./});
    await userEvent.press(retry);
    expect(await screen.findByText('Sessions')).toBeVisible();
  });

  it('shows an error, not "No activities yet", if only the list fails to load', async () => {
    const backend = backendWith(log({}));
    backend.faults.add({match: DETAILS, field: 'trackingActivityHistory', times: 1});
    await openOverview('running', backend);
    const retry = await screen.findByRole('button', {name: 'Try again'});
    // Stats come from another field of the same response and must survive the failure of the list.
    expect(screen.getByText('Sessions')).toBeVisible();
    expect(screen.queryByText('No activities yet')).toBeNull();
    await userEvent.press(retry);
    expect(await screen.findByRole('button', {name: /^Running/})).toBeVisible();
  });

  // The last column is what would appear if the failed value were taken for a real null: a
  // distance of 0 km, or 100%, which is how a workout without details counts.
  it.each([
    ['running', 'trackingActivitiesKPIs.0.distanceInMeters', 'Distance', /^0.* km/],
    ['fitnessWorkout', 'workoutActivity.completionPct', 'Average completed', '100%'],
  ])('shows a dash for %s without %s, and can be retried', async (type, field, name, wrong) => {
    const backend = createDemoBackend();
    // Uses the demo activities because the second case needs a workout with details. Both cases
    // need a log in the current week.
    const {activities} = getDemoClient(backend);
    // The client hasn't trained yet on the first day of a week.
    activities.find(activity => activity.type === 'fitnessWorkout')!.trackedAt = new Date().toISOString();
    activities.push(log({}));
    backend.faults.add({match: DETAILS, field, times: 1});
    await openOverview(type, backend);
    const retry = await screen.findByRole('button', {name: 'Try again'});
    expect(screen.getByText(name)).toBeVisible();
    // A failed value may leave more than one dash, hence the first of all matches.
    expect(screen.getAllByText('–')[0]).toBeVisible();
    expect(screen.queryByText(wrong)).toBeNull();
    await userEvent.press(retry);
    await waitFor(() => expect(screen.queryAllByText('–')).toEqual([]));
  });

  // In the first case the value from the first load is still there to show. In the second the
  // error concerns workouts, while the screen shows running.
  it.each([
    ['a cached value fails in a refetch', 'trackingActivitiesKPIs.0.distanceInMeters'],
    ['a value of another activity type fails', 'workoutActivity.completionPct'],
  ])('shows no error if %s', async (_, field) => {
    const backend = createDemoBackend();
    const client = getDemoClient(backend);
    const workout = client.activities.find(({type}) => type === 'fitnessWorkout')!;
    // The week needs a workout as well, or the second case would have no completion that could
    // fail.
    client.activities = [log({}), {...workout, trackedAt: new Date().toISOString()}];
    await openOverview('running', backend);
    expect(await screen.findByRole('button', {name: /^Running/})).toBeVisible();
    // Has no limit on times, so each refetch fails, however many there are.
    backend.faults.add({match: DETAILS, field});
    // Spied on only after the first load, so that the call awaited below must come from the
    // refetch.
    const fetch = jest.spyOn(globalThis, 'fetch');
    // Returning to the foreground is what triggers the refetch.
    setAppState('active');
    await waitFor(() => expect(fetch).toHaveBeenCalled());
    // The response also has to be processed.
    await waitMs(100);
    expect(screen.getByText('Sessions')).toBeVisible();
    expect(screen.queryByRole('button', {name: 'Try again'})).toBeNull();
  });

  it('shows 0 for an empty week, even if the server returns null', async () => {
    const backend = backendWith();
    // Makes the server send null where it would send 0. Unlike a failed field, such a null must
    // not turn into a dash.
    returnNullForZero(backend);
    await openOverview('running', backend);
    expect(await screen.findByText('0 min')).toBeVisible();
    expect(screen.queryByText('–')).toBeNull();
  });

  it('selects the last day of a shorter month on the 31st', async () => {
    // Months count from 0, so this is 31 March 2027. The month before has 28 days, and day 31 has
    // to become 28 rather than run over into March. Noon keeps both dates clear of midnight.
    setClock(new Date(2027, 2, 31, 12));
    await openOverview('running', backendWith(log({trackedAt: new Date(2027, 1, 28, 12).toISOString()})));
    await userEvent.press(await screen.findByRole('tab', {name: 'Month'}));
    await press('Previous');
    await waitFor(() =>
      expect(screen.getByRole('slider', {name: 'Distance'})).toHaveAccessibilityValue({text: /^Feb.28, 2027: 10\.0/}),
    );
  });

  it('shows a duration chart for a goal in minutes', async () => {
    const backend = backendWith(log({}));
    const goal = getDemoClient(backend).goals.find(({type}) => type === 'running')!;
    // Changes the demo goal in place, and with it what the backend returns. The unit of the daily
    // goal decides whether the chart shows time or distance.
    Object.assign(goal, {frequency: 'daily', displayUnit: 'min', target: 1800});
    await openOverview('running', backend);
    expect(await screen.findByText('05:30 min/km')).toBeVisible();
    // The number and its unit are joined by a non-breaking space, which an ordinary space wouldn't
    // match.
    expect(screen.getByRole('slider', {name: 'Duration'})).toHaveAccessibilityValue({text: 'Today: 55\u00a0min'});
  });

  it('shows a daily goal in miles as reached after two runs that add up to it', async () => {
    // One mile is 1609.344 m, so two runs make 3218.688 m. That is 2 mm short of the rounded
    // target of 3218.69 m, yet has to count as reached.
    const backend = backendWith(log({distanceInMeters: 1609.344}), log({id: 'second', distanceInMeters: 1609.344}));
    const {goals, profile} = getDemoClient(backend);
    profile.settings = {...profile.settings!, measurementSystem: 'imperial'};
    const goal = goals.find(({type}) => type === 'running')!;
    Object.assign(goal, {frequency: 'daily', displayUnit: 'mi', target: 3218.69});
    // Read before the screen opens, because the backend updates this same object and the last
    // check compares against the old length.
    const streak = goal.streak!.length!;
    await openOverview('running', backend);
    await waitFor(() =>
      expect(screen.getByRole('slider', {name: 'Distance'})).toHaveAccessibilityValue({text: 'Today: 2.0 mi'}),
    );
    // The chart's shapes have neither text nor a role, so they can only be found by component
    // type.
    const paths = screen.UNSAFE_getAllByType(Path).map(({props}) => props as PathProps);
    // The goal line is recognised by its dashes, and its stroke then gives the colour to look for
    // among the bars.
    const goalLine = paths.find(({strokeDasharray}) => strokeDasharray === '6');
    // Bars have the colour of the goal line on days on which the goal was reached.
    expect(paths.find(({fill}) => fill === goalLine?.stroke)?.d).not.toBe('');
    expect(goal.streak!.length).toBe(streak + 1);
  });

  it("starts a session of the client's plan from an empty week of workouts", async () => {
    // Empties the store, so that the key counted at the end must come from this test.
    keyValueStore.remove(...keyValueStore.keys());
    const backend = backendWith();
    const version = getDemoClient(backend).plans[0]!.latestPublishedVersion!;
    await openOverview('fitnessWorkout', backend);
    // An empty week averages 0%, although a single workout without details would count as 100%.
    expect(await screen.findByText('0%')).toBeVisible();
    // The header button has the same label.
    await userEvent.press(await screen.findByText('Add activity'));
    await press('Start workout');
    await press('Lower body');
    expect(route()).toMatchObject({
      name: 'TrainingSessionOverviewScreen',
      params: {sessionId: version.sessions![0]!.id, workoutPlanVersionId: version.id},
    });
    // Starting the session must leave exactly one such key for this plan version.
    expect(keyValueStore.keys().filter(key => key.includes(version.id!) && key.startsWith('RESET'))).toHaveLength(1);
  });
});

describe('ActivityActionSheet', () => {
  // Only goals that the client created can be deleted. Editing is offered for any active goal, and
  // creating one only if there is none.
  it.each([
    ['a goal created by the client', {createdByClient: true}, ['Edit running goal', 'Delete goal']],
    ['a goal created by the coach', {createdByClient: false}, ['Edit running goal']],
    ['no goal', undefined, ['Create a goal']],
  ])('shows the actions for %s', async (_, goal, items) => {
    const Menu = () => (
      <ActivityActionSheet
        show
        onClose={() => undefined}
        activityType="running"
        activeGoal={goal && {id: 'goal', ...goal}}
      />
    );
    await renderScreen(Menu);
    // Waits for an item that all cases have. The queries below don't wait and would find nothing
    // in a sheet that hasn't opened.
    await screen.findByText('Start running');
    // Filtering keeps the order of this array, so the expected items above must follow it,
    // whatever their order on screen.
    const visibleItems = ['Edit running goal', 'Create a goal', 'Delete goal'].filter(text => screen.queryByText(text));
    expect(visibleItems).toEqual(items);
  });
});

describe('activity list', () => {
  // A workout whose details are all null. Rows override single values.
  const workoutActivity = {title: null, exhaustionScore: null, completionPct: null, comment: null};
  // Each pattern runs over the whole text of the pressable card, in the order name, duration,
  // ratings, distance, comment. The date stands outside the card and isn't part of it. Patterns
  // that end in $ also prove that nothing follows, such as a distance of 0 or the log's own
  // comment on a workout.
  const rows: [string, Partial<TrackingActivityLog>, RegExp][] = [
    ['an activity', {rating: 5, comment: 'Sunny'}, /^Running.*55min.*Amazing.*10 km.*Sunny$/],
    ['a custom activity with its name', {type: 'custom', customActivityName: 'Moving boxes'}, /^Moving boxes/],
    [
      'a custom activity without a name',
      {type: 'custom', distanceInMeters: 0, durationInSeconds: null},
      /^Custom.*0sec$/,
    ],
    [
      'a workout with its own details',
      {workoutActivity: {...workoutActivity, exhaustionScore: 4, completionPct: 80}, comment: 'Not shown', rating: 3},
      /^Fitness workout.*80% Completed.*Okay.*Hard.*10 km$/,
    ],
    ['a workout without details', {workoutActivity}, /^Fitness workout.*100% Completed/],
  ];
  // The cast bridges the backend's log type and the type of the query fragment, which differ.
  const List = ({logs}: {logs: Partial<TrackingActivityLog>[]}) => (
    <YourActivitiesScreenActivityFlatList loading={false} activities={logs.map(one => log(one)) as never} />
  );

  it.each(rows)('shows %s', async (_, details, text) => {
    await renderScreen(() => <List logs={[details]} />);
    expect(await screen.findByRole('button')).toHaveTextContent(text);
  });

  // The import has an external id like the tracked workout, so only its source keeps it from
  // opening as one.
  it.each([
    ['a tracked workout', {source: 'vexia', externalId: 'workout'}, 'TrainingSessionHistoryScreen'],
    ['an app log without a workout', {source: 'vexia'}, 'ActivityTrackerSummaryScreen'],
    ['an import', {source: 'strava', externalId: 'strava-1'}, 'ActivityTrackerSummaryScreen'],
  ] as const)('opens %s', async (_, details, name) => {
    const leadsTo = ['TrainingSessionHistoryScreen', 'ActivityTrackerSummaryScreen'];
    await renderScreen(() => <List logs={[details]} />, {leadsTo});
    await press('Running');
    expect(route()?.name).toBe(name);
  });

  it("isn't pressable for a coach", async () => {
    await renderScreen(() => <List logs={[{}]} />, {account: 'coach@demo.test'});
    // Waits for the row first, as the check for a missing button would also pass on an empty
    // screen.
    expect(await screen.findByText('Running')).toBeVisible();
    expect(screen.queryByRole('button')).toBeNull();
  });
});

it('ActivityListWidget shows three activity types at first, then all', async () => {
  const types = ['running', 'yoga', 'custom', 'hiking'] as const;
  // Running is logged twice, which gives "2 sessions", and the other types once. Hiking comes
  // fourth and is therefore hidden at first.
  const backend = backendWith(log({id: 'first'}), ...types.map(type => log({id: type, type})));
  await renderScreen(ActivityListWidget, {backend, leadsTo: ['ActivityOverviewActivityScreen']});
  expect(await screen.findByRole('button', {name: 'Running'})).toHaveTextContent('Running2 sessions');
  expect(screen.queryByText('Hiking')).toBeNull();
  await press('Show all');
  await press('Hiking');
  expect(route()?.params).toEqual({activityType: 'hiking'});
});
