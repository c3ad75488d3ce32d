import {screen, within} from '@testing-library/react-native';

import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {CoachTabNavigator} from './CoachTabNavigator';

// The clients' screen has tabs of its own.
jest.mock('@/coach/client-list', () => ({
  getClientListScreen: Object.assign(() => () => null, {preload: async () => undefined}),
}));

const openTabs = (backend: DemoBackend) =>
  renderScreen(CoachTabNavigator, {backend, account: 'coach@demo.test', leadsTo: ['PushPermissionsScreen']});
const getTabs = () =>
  screen
    .getAllByRole('tab', {includeHiddenElements: true})
    .map(tab => within(tab).getByText(/./, {includeHiddenElements: true}).props.children as string);

/** Until the coach's groups are known. */
const settle = () => waitMs(300);

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation(); // the offer's parameter is a function
});

it.each<[string, Record<string, boolean>, string[]]>([
  ['nothing switched off', {}, ['Chat', 'Leads', 'Live & Stories', 'Groups']],
  ['no stories', {coachStories: false}, ['Chat', 'Leads', 'Live video', 'Groups']],
  ['all of it switched off', {mobileLeadManagement: false, liveSession: false, hideClientGroupsMobile: true}, ['Chat']],
])('shows a coach the tabs of the features: %s', async (_, flags, tabs) => {
  const backend = createDemoBackend();
  for (const coach of backend.store().coaches) coach.featureFlagMap = {hideClientGroupsMobile: false, ...flags};
  await openTabs(backend);
  await settle();
  expect(getTabs()).toEqual(tabs);
});

it('has no tab for groups without a group', async () => {
  const backend = createDemoBackend();
  backend.store().groups.length = 0;
  await openTabs(backend);
  await settle();
  expect(getTabs()).toEqual(['Chat', 'Leads', 'Live & Stories']);
});

it('keeps the tab for groups where they alone have failed', async () => {
  const backend = createDemoBackend();
  backend.faults.add({match: 'CoachTabNavigator_Groups', field: 'clientGroups'});
  await openTabs(backend);
  await settle();
  expect(getTabs()).toContain('Groups');
});

it('offers notifications to a coach who has just signed in', async () => {
  await openTabs(createDemoBackend());
  expect(await screen.findByText(/^PushPermissionsScreen/)).toBeVisible();
});
