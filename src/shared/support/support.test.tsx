/*
 * Presses a Help button that calls `openSupport` and watches the mocked chat calls, with the demo
 * backend behind the screen. The cases follow the sign-in: it works at once, works after a logout,
 * or fails twice and leads to the support screen. The chat mocks are shared by the tests, so their
 * calls and the result of `login` are reset before each one.
 */
import {screen, userEvent, waitFor} from '@testing-library/react-native';

import {customerMessenger} from '@/platform/customerMessenger';
import {keyValueStore} from '@/platform/keyValueStore';
import {Button} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {useSupport} from '.';

const login = jest.spyOn(customerMessenger, 'login');
const updateUser = jest.spyOn(customerMessenger, 'updateUser').mockResolvedValue();
const open = jest.spyOn(customerMessenger, 'open').mockResolvedValue();
jest.spyOn(customerMessenger, 'logout').mockResolvedValue();

const backend = createDemoBackend();
const maja = backend.store().clients[0]!;
const coach = backend.store().accounts.find(({email}) => email === 'coach@demo.test')!;

function Help() {
  const {openSupport} = useSupport();
  return <Button text="Help" onPress={() => void openSupport()} />;
}

async function askForHelp(account?: string) {
  await renderScreen(Help, {account, backend, leadsTo: ['SupportScreen']});
  await userEvent.press(await screen.findByRole('button', {name: 'Help'}));
}

beforeEach(() => {
  jest.clearAllMocks();
  // `clearAllMocks` only forgets calls. Without this reset, the lasting rejection set in the last
  // test would carry over to a test placed after it.
  login.mockReset().mockResolvedValue();
  keyValueStore.remove('lastTimeAppDebugLog');
});

it.each([
  ['client@demo.test', maja.id, 'Maja Holm'],
  ['coach@demo.test', coach.id, 'Elin'],
])('opens the chat for %s, even if sending the debug log fails', async (account, id, name) => {
  backend.faults.add({match: 'useMobileAppDebugLog_mobileAppDebugLogCreate', message: 'No'});
  await askForHelp(account);
  await waitFor(() => expect(open).toHaveBeenCalled());
  // Compares the whole list, so a second login would fail the test too.
  expect(login.mock.calls.map(([userId]) => userId)).toEqual([id]);
  expect(updateUser).toHaveBeenCalledWith({
    name,
    email: account,
    customAttributes: {locale: 'en-US', app_version: expect.any(String)},
  });
});

it('logs out and retries if another user is still signed in to the chat', async () => {
  login.mockRejectedValueOnce(new Error('Another user'));
  await askForHelp();
  await waitFor(() => expect(open).toHaveBeenCalled());
  // The rejected login and the one after the logout.
  expect(login).toHaveBeenCalledTimes(2);
});

it('opens the support screen if the chat is unavailable', async () => {
  // Rejects the retry too. With `mockRejectedValueOnce`, the second login would succeed and the
  // chat would open.
  login.mockRejectedValue(new Error('No chat'));
  await askForHelp();
  expect(await screen.findByText('SupportScreen {}')).toBeVisible();
  expect(open).not.toHaveBeenCalled();
});
