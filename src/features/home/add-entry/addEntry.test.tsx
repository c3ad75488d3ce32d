/*
 * Checks which entries the add sheet offers on two screens, Today and Activities, and in what
 * order. Each case sets up a fresh demo backend, lets its own `prepare` step change the store,
 * renders the screen, presses "Add" and compares the button labels with the expected list. The
 * comparison is exact, so an extra, missing or reordered entry fails the case.
 */
import {screen, userEvent, waitFor} from '@testing-library/react-native';

import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {ActivitiesScreen} from '../activities/ActivitiesScreen';
import {TodayScreen} from '../today/TodayScreen';

const activities = ['Running', 'Walking', 'Cycling'];
const clients = (backend: DemoBackend) => backend.store().clients;

it.each<[string, typeof TodayScreen, (backend: DemoBackend) => void, string[]]>([
  [
    'all entries on Today',
    TodayScreen,
    () => undefined,
    ['Add check-in', ...activities, 'Start workout', 'Log other activity', 'Schedule task', 'Log food'],
  ],
  [
    'only the enabled entries on Today',
    TodayScreen,
    backend => {
      // These changes remove three entries from the full list: "Add check-in", "Start workout" and
      // "Log food".
      for (const coach of backend.store().coaches) coach.settings!.enableCheckIn = false;
      for (const client of clients(backend)) {
        client.plans = [];
        client.profile.settings = {...client.profile.settings!, hideKcalIntakeAndMacros: true};
      }
    },
    [...activities, 'Log other activity', 'Schedule task'],
  ],
  ['only activities on the Activities tab', ActivitiesScreen, () => undefined, [...activities, 'Log other activity']],
])('offers %s', async (_, Screen, prepare, entries) => {
  const backend = createDemoBackend();
  for (const {profile} of clients(backend)) profile.app = {navigationTabs: []};
  prepare(backend);
  await renderScreen(Screen, {backend});
  await userEvent.press(screen.getByRole('button', {name: 'Add'}));
  // Buttons without a label are dropped, and so is the "Add" button that opened the sheet.
  const getEntries = () =>
    screen
      .getAllByRole('button')
      .map(({props}) => (props as {accessibilityLabel?: string}).accessibilityLabel)
      .filter(label => label && label !== 'Add');
  await waitFor(() => expect(getEntries()).toEqual(entries));
});
