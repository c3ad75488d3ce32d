/*
 * Tests how the tabs draw, isolate, retry and prefetch the widgets that the server configures. The
 * registry is replaced by mockWidgets, a small table that some tests extend and then restore.
 * backendWith puts the names under test on the Activities tab, and the tests render the screen or
 * the tab navigator against that backend. Two of the mocked widgets share mockFetch, so its calls
 * count the requests of both.
 */
import {act, screen, waitFor} from '@testing-library/react-native';
import {endOfDay, startOfDay} from 'date-fns';

import {ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {navigationRef} from '@/core/navigation';
import {WidgetHeader} from '@/shared/screen';
import type {WidgetComponent} from '@/shared/widgets';
import {Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {ActivitiesScreen} from '../activities/ActivitiesScreen';
import {ClientTabNavigator} from '../ClientTabNavigator';

const {Steps, Goals, Weight, WorkoutPlan, Training, ProgressTab, Habits} = ProfileAppWidgetName;
const {PhysicalActivityLessons, NutritionLessons, NewLessons} = ProfileAppWidgetName;

const mockFetch = jest.fn();
const mockWidgets: Partial<Record<ProfileAppWidgetName, WidgetComponent>> = {
  [Steps]: () => <Text>Steps widget</Text>,
  [Goals]: () => {
    throw new Error('broken');
  },
  [Training]: () => <Text>Training widget</Text>,
  [WorkoutPlan]: Object.assign(() => <Text>Plans</Text>, {fetch: mockFetch}),
  [Weight]: Object.assign(() => <Text>Weight widget</Text>, {fetch: mockFetch}),
};
// Jest moves this call above the imports, and lets the factory use outer variables whose names
// begin with "mock". The table is read at each call of getWidget, so entries that a test adds
// later are found too.
jest.mock('./registry', () => ({getWidget: (name: ProfileAppWidgetName) => mockWidgets[name] ?? null}));

// The result has to be a promise, because callers such as useRefreshedWidget call catch on it.
beforeEach(() => mockFetch.mockReset().mockResolvedValue(undefined));

/** The demo client with these widgets on the Activities tab, and one inside the You tab's progress. */
function backendWith(...names: ProfileAppWidgetName[]) {
  const backend = createDemoBackend();
  // Changes all clients, so it doesn't matter which one is logged in.
  for (const {profile} of backend.store().clients) {
    profile.app = {
      navigationTabs: [
        {name: 'activities', children: names.map(name => ({name}))},
        {name: 'you', children: [{name: ProgressTab, children: [{name: Weight}]}]},
      ],
    };
  }
  return backend;
}

it('renders the configured widgets in order, even if one throws an error', async () => {
  // React logs the errors that a boundary catches, and here they are expected.
  jest.spyOn(console, 'error').mockImplementation();
  await renderScreen(ActivitiesScreen, {backend: backendWith(Training, Habits, Goals, Steps)});
  await screen.findByText('Steps widget');
  // Habits isn't in mockWidgets and leaves no trace, so four configured names give three texts.
  expect(screen.getAllByText(/widget$|went wrong/).map(({props}) => props.children)).toEqual([
    'Training widget',
    'Something went wrong',
    'Steps widget',
  ]);
  // Support uses this id to find the crash report.
  expect(screen.getByText(/^ID: ./)).toBeVisible();
  jest.mocked(console.error).mockRestore();
});

it('retries a broken widget when the tab is focused again', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  let isBroken = true;
  mockWidgets[Habits] = () => {
    if (isBroken) throw new Error('broken');
    return <Text>Habits widget</Text>;
  };
  await renderScreen(ActivitiesScreen, {backend: backendWith(Habits), leadsTo: ['SettingsScreen']});
  expect(await screen.findByText('Something went wrong')).toBeVisible();
  isBroken = false;
  // The repaired component isn't drawn until the boundary retries, and leaving the tab and coming
  // back should cause that.
  act(() => navigationRef.navigate('SettingsScreen'));
  act(() => navigationRef.goBack());
  expect(await screen.findByText('Habits widget')).toBeVisible();
  // The table is shared by the whole file, and the first test needs Habits to be unknown.
  delete mockWidgets[Habits];
  jest.mocked(console.error).mockRestore();
});

it('shows the crash report id even if the error occurs inside the widget’s own header', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  // Throws below the header and not in the widget itself, so the title can stay while the notice
  // replaces only the content.
  const Broken = () => {
    throw new Error('broken');
  };
  mockWidgets[Habits] = () => (
    <WidgetHeader header="Own title">
      <Broken />
    </WidgetHeader>
  );
  await renderScreen(ActivitiesScreen, {backend: backendWith(Habits)});
  expect(await screen.findByText(/^ID: ./)).toBeVisible();
  expect(screen.getByText('Own title')).toBeVisible();
  delete mockWidgets[Habits];
  jest.mocked(console.error).mockRestore();
});

it.each([
  ['shows "No activities yet" to a client without plans and activities', Steps, {activities: [], plans: []}, 1],
  ['shows "No activities yet" to a client whose plans are on another tab', Steps, {activities: []}, 1],
  ['shows no empty state to a client with plans on this tab', WorkoutPlan, {activities: []}, 0],
  ['shows no empty state to a client whose activities aren’t displayed by a widget', Steps, {}, 0],
])('%s', async (_, widget, records, notices) => {
  const backend = backendWith(widget);
  // Replaces only the records that are given. With {}, the demo client keeps its activities and
  // plans.
  for (const client of backend.store().clients) Object.assign(client, records);
  await renderScreen(ActivitiesScreen, {backend});
  // Two of the cases expect no notice, which can't be waited for, so all of them get a fixed time
  // to load.
  await waitMs(500);
  expect(screen.queryAllByText('No activities yet')).toHaveLength(notices);
});

it('passes each lessons widget its filter', async () => {
  const Lessons: WidgetComponent = props => <Text>{JSON.stringify(props)}</Text>;
  const names = [PhysicalActivityLessons, NutritionLessons, NewLessons];
  // One component under three names, as in the real registry. It prints its props, so a missing or
  // swapped filter gives a different text.
  for (const name of names) mockWidgets[name] = Lessons;
  await renderScreen(ActivitiesScreen, {backend: backendWith(...names)});
  await screen.findByText('{"themeFilter":"physicalActivity"}');
  screen.getByText('{"themeFilter":"nutrition"}');
  screen.getByText('{"onlyNew":true}');
  for (const name of names) delete mockWidgets[name];
});

it('refetches the workout plans when Activities is focused', async () => {
  await renderScreen(ActivitiesScreen, {backend: backendWith(WorkoutPlan), leadsTo: ['SettingsScreen']});
  // By the prefetch.
  await waitFor(() => expect(mockFetch).toHaveBeenCalledTimes(1));
  // The first request is awaited above, so the second can only come from the return to the screen.
  act(() => navigationRef.navigate('SettingsScreen'));
  act(() => navigationRef.goBack());
  await waitFor(() => expect(mockFetch).toHaveBeenCalledTimes(2));
});

it('prefetches the data of every configured widget, including nested ones', async () => {
  // A failed request must not keep the other widgets from being prefetched.
  mockFetch.mockRejectedValue(new Error('no network'));
  await renderScreen(ClientTabNavigator, {backend: backendWith(Steps, Weight)});
  // Both calls are for Weight: once on Activities and once inside ProgressTab. Steps has no fetch,
  // and ProgressTab isn't in the table, but its children are still found.
  await waitFor(() => expect(mockFetch).toHaveBeenCalledTimes(2));
  const now = new Date();
  expect(mockFetch).toHaveBeenCalledWith(
    expect.objectContaining({dayInterval: {from: startOfDay(now).toISOString(), to: endOfDay(now).toISOString()}}),
  );
});
