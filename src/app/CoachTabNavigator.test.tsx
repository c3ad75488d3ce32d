/*
 * Checks which tabs a coach gets, depending on the feature flags and on whether groups exist or
 * failed to load. Each test changes a fresh demo backend first, then renders the navigator and
 * waits for the groups, since their tab is missing until they arrive.
 */
import {screen, within} from '@testing-library/react-native';

import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {CoachTabNavigator} from './CoachTabNavigator';

// The real screen contains tabs of its own.
jest.mock('@/coach/client-list', () => ({
  getClientListScreen: Object.assign(() => () => null, {preload: async () => undefined}),
}));

/**
 * `leadsTo` names the screen that the navigator opens by itself after the login.
 */
const openTabs = (backend: DemoBackend) =>
  renderScreen(CoachTabNavigator, {backend, account: 'coach@demo.test', leadsTo: ['PushPermissionsScreen']});
/**
 * Hidden elements are included because the permission screen may cover the tabs. Each tab must
 * contain exactly one text, or `getByText` throws.
 */
const getTabs = () =>
  screen
    .getAllByRole('tab', {includeHiddenElements: true})
    .map(tab => within(tab).getByText(/./, {includeHiddenElements: true}).props.children as string);

/** Waits until the coach's groups have loaded. */
const waitForGroups = () => waitMs(300);

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation(); // React Navigation warns because a parameter is a function
});

it.each<[string, Record<string, boolean>, string[]]>([
  ['all enabled', {}, ['Chat', 'Leads', 'Live & Stories', 'Groups']],
  ['without stories', {coachStories: false}, ['Chat', 'Leads', 'Live video', 'Groups']],
  ['all disabled', {mobileLeadManagement: false, liveSession: false, hideClientGroupsMobile: true}, ['Chat']],
])('shows the tabs of the coach’s features: %s', async (_, flags, tabs) => {
  const backend = createDemoBackend();
  // The row's flags come last and win: the third row turns `hideClientGroupsMobile` back to true,
  // the others keep false.
  for (const coach of backend.store().coaches) coach.featureFlagMap = {hideClientGroupsMobile: false, ...flags};
  await openTabs(backend);
  await waitForGroups();
  expect(getTabs()).toEqual(tabs);
});

it('hides the groups tab if there are no groups', async () => {
  const backend = createDemoBackend();
  // Empties the array in place, so whoever holds it sees no groups.
  backend.store().groups.length = 0;
  await openTabs(backend);
  await waitForGroups();
  expect(getTabs()).toEqual(['Chat', 'Leads', 'Live & Stories']);
});

it('shows the groups tab if the groups failed to load', async () => {
  const backend = createDemoBackend();
  // Only this field fails, so the list is unknown rather than empty.
  backend.faults.add({match: 'CoachTabNavigator_Groups', field: 'clientGroups'});
  await openTabs(backend);
  await waitForGroups();
  expect(getTabs()).toContain('Groups');
});

it('opens the push permission screen after the login', async () => {
  await openTabs(createDemoBackend());
  expect(await screen.findByText(/^PushPermissionsScreen/)).toBeVisible();
});
