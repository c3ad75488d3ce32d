import {screen, userEvent, within} from '@testing-library/react-native';

import {ProfileAppNavigationTabName} from '@/api/schemaTypes.generated';
import {createDocumentKey} from '@/core/storage/StorageContext';
import {keyValueStore} from '@/platform/keyValueStore';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {ClientTabNavigator} from '.';

type Client = ReturnType<ReturnType<typeof createDemoBackend>['store']>['clients'][number];

async function openTabs(change: (client: Client) => void = () => undefined) {
  const backend = createDemoBackend();
  const {accounts, clients} = backend.store();
  const account = accounts.find(({email}) => email === 'client@demo.test')!;
  const client = clients.find(({accountId}) => accountId === account.id)!;
  change(client);
  await renderScreen(ClientTabNavigator, {backend, leadsTo: ['SettingsScreen']});
  return client;
}

const findTabs = () => screen.findAllByRole('tab');
const tab = (name: string) => screen.getByRole('tab', {name: new RegExp(name)});

it('shows the configured tabs once each, Today first', async () => {
  const {You, Today} = ProfileAppNavigationTabName;
  await openTabs(({profile}) => {
    profile.app = {navigationTabs: [You, Today, You].map(name => ({name, children: []}))};
  });
  expect((await findTabs()).map(one => within(one).getByText(/./).props.children)).toEqual(['Today', 'You']);
  expect(screen.getByText('Hey Maja!')).toBeVisible();
});

it.each([
  [true, 'Chat'],
  [false, 'Groups'],
])('with chat %s calls the second tab "%s"', async (chatEnabled, title) => {
  await openTabs(({profile}) => {
    profile.settings!.chatEnabled = chatEnabled;
  });
  expect(within((await findTabs())[1]!).getByText(title)).toBeOnTheScreen();
});

it('keeps Today as it was while another tab is open', async () => {
  await openTabs();
  await findTabs();
  const [yesterdayOrTomorrow] = screen.getAllByRole('button', {selected: false});
  await userEvent.press(yesterdayOrTomorrow!);
  await userEvent.press(tab('You'));
  expect(await screen.findByText('client@demo.test')).toBeVisible();
  await userEvent.press(tab('Today'));
  expect(yesterdayOrTomorrow).toBeSelected();
});

describe('the dot', () => {
  const hasDot = async (name: string) => {
    await findTabs();
    // Its answer comes with the others'.
    await screen.findByText(/You’re in week/);
    return within(tab(name)).queryByLabelText('New') !== null;
  };

  it('stands on Activities until the published plan has been opened', async () => {
    await openTabs();
    expect(await hasDot('Activities')).toBe(true);
  });
});
