import {act, screen, userEvent} from '@testing-library/react-native';

import {keyValueStore} from '@/platform/keyValueStore';
import {network} from '@/platform/network';
import {notifications} from '@/platform/notifications';
import {Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {ClientNavigator} from './ClientNavigator';
import {ProfileGate} from './ProfileGate';

// As on a phone on which nobody has signed in yet.
beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));
afterEach(() => jest.useRealTimers());

const Tabs = () => (
  <ProfileGate>
    <Text>The tabs</Text>
  </ProfileGate>
);

const failingOnce = () => {
  const backend = createDemoBackend();
  backend.faults.add({match: 'useProfile_Settings', message: 'Out of order', times: 1});
  return backend;
};

it('lets the user try again when the profile did not load', async () => {
  await renderScreen(Tabs, {backend: failingOnce()});
  const retry = await screen.findByRole('button', {name: 'Try again'});
  expect(screen.queryByText('The tabs')).toBeNull();
  await userEvent.press(retry);
  expect(await screen.findByText('The tabs')).toBeVisible();
});

it('opens by itself when the network is back', async () => {
  const onReturn = jest.spyOn(network, 'onReturn');
  await renderScreen(Tabs, {backend: failingOnce()});
  await screen.findByRole('button', {name: 'Try again'});
  act(() => onReturn.mock.lastCall?.[0]());
  expect(await screen.findByText('The tabs')).toBeVisible();
});

it('opens by itself when the server works again', async () => {
  jest.useFakeTimers();
  const backend = createDemoBackend();
  backend.faults.add({match: 'useProfile_Settings', status: 503});
  await renderScreen(Tabs, {backend});
  await screen.findByRole('button', {name: 'Try again'}, {timeout: 20_000});
  backend.faults.clear();
  expect(await screen.findByText('The tabs', {}, {timeout: 10_000})).toBeVisible();
});

it('polls less and less often while the server is down', async () => {
  jest.useFakeTimers();
  const backend = createDemoBackend();
  backend.faults.add({match: 'useProfile_Settings', status: 503});
  await renderScreen(Tabs, {backend});
  await screen.findByRole('button', {name: 'Try again'}, {timeout: 20_000});
  const poll = jest.spyOn(backend, 'fetch');
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  expect(poll).toHaveBeenCalledTimes(3);
  await act(() => jest.advanceTimersByTimeAsync(240_000));
  expect(poll).toHaveBeenCalledTimes(7);
});

it.each([
  ['asks again for a client’s settings, which say what the tabs show', 'profile.settings', 'Try again'],
  ['keeps nobody out for a missing picture', 'coach.avatar', 'The tabs'],
])('%s', async (_, field, text) => {
  const backend = createDemoBackend();
  backend.faults.add({match: 'useProfile_Settings', field, times: 1});
  await renderScreen(Tabs, {backend});
  await userEvent.press(await screen.findByText(text));
  expect(await screen.findByText('The tabs')).toBeVisible();
});

it('lets the user leave when the profile did not load', async () => {
  await renderScreen(Tabs, {backend: failingOnce()});
  await userEvent.press(await screen.findByRole('button', {name: 'Log out'}));
  expect(await screen.findByText('Signed out')).toBeVisible();
});

it('lets a client try again for whom the server has configured no tabs', async () => {
  const backend = createDemoBackend();
  const {profile} = backend.store().clients[0]!;
  const {app} = profile;
  profile.app = {...app!, navigationTabs: []};
  jest.spyOn(notifications, 'getPermission').mockResolvedValue({status: 'granted', granted: true});
  await renderScreen(ClientNavigator, {backend});
  const retry = await screen.findByRole('button', {name: 'Try again'});
  expect(screen.getByRole('button', {name: 'Log out'})).toBeVisible();
  profile.app = app;
  await userEvent.press(retry);
  expect(await screen.findByText('Hey Maja!')).toBeVisible();
});

it('waits with a profile that fails for good: the screens that go and come are no reason to ask again', async () => {
  const backend = createDemoBackend();
  backend.faults.add({match: 'useProfile_Settings', message: 'Out of order'});
  const Client = () => (
    <ProfileGate>
      <ClientNavigator />
    </ProfileGate>
  );
  await renderScreen(Client, {backend});
  await userEvent.press(await screen.findByRole('button', {name: 'Try again'}));
  await screen.findByRole('button', {name: 'Try again'});
  const asked = jest.spyOn(backend, 'fetch');
  await waitMs(1000);
  expect(asked).not.toHaveBeenCalled();
});
