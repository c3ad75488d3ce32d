/*
 * Checks what stands between the login and the app's screens while the profile can't be loaded: an
 * error with a retry and a logout, and recovery without the user's help. Faults in the demo
 * backend make the profile request fail once, until they are cleared, or only in one field. Tests
 * about polling run on fake timers, the rest in real time.
 */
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

beforeEach(() => keyValueStore.remove(...keyValueStore.keys()));
// Puts real time back even after a failed test, so that fake timers don't stop the waiting in the
// next one.
afterEach(() => jest.useRealTimers());

/**
 * The text appears only if the gate lets its children through.
 */
const Tabs = () => (
  <ProfileGate>
    <Text>The tabs</Text>
  </ProfileGate>
);

/**
 * Because of `times: 1` the first request fails and the next succeeds, so one retry is enough to
 * recover.
 */
const createBackendFailingOnce = () => {
  const backend = createDemoBackend();
  backend.faults.add({match: 'useProfile_Settings', message: 'Out of order', times: 1});
  return backend;
};

it('lets the user retry if the profile failed to load', async () => {
  await renderScreen(Tabs, {backend: createBackendFailingOnce()});
  const retry = await screen.findByRole('button', {name: 'Try again'});
  expect(screen.queryByText('The tabs')).toBeNull();
  await userEvent.press(retry);
  expect(await screen.findByText('The tabs')).toBeVisible();
});

it('retries automatically when the network returns', async () => {
  // Without a replacement the spy calls the real method and only records the listener.
  const onReturn = jest.spyOn(network, 'onReturn');
  await renderScreen(Tabs, {backend: createBackendFailingOnce()});
  await screen.findByRole('button', {name: 'Try again'});
  // Calls the listener that was registered last, as if the network had come back. If none was
  // registered, nothing happens and the next line fails.
  act(() => onReturn.mock.lastCall?.[0]());
  expect(await screen.findByText('The tabs')).toBeVisible();
});

it('recovers automatically when the server is back', async () => {
  // Must come before rendering, so that the timers started by the gate are fake from the start.
  jest.useFakeTimers();
  const backend = createDemoBackend();
  backend.faults.add({match: 'useProfile_Settings', status: 503});
  await renderScreen(Tabs, {backend});
  await screen.findByRole('button', {name: 'Try again'}, {timeout: 20_000});
  // The fault has no `times` and would last. Nobody presses a button after this, so only an
  // automatic attempt can bring up the tabs.
  backend.faults.clear();
  expect(await screen.findByText('The tabs', {}, {timeout: 10_000})).toBeVisible();
});

it('polls with increasing delays while the server is down', async () => {
  jest.useFakeTimers();
  const backend = createDemoBackend();
  backend.faults.add({match: 'useProfile_Settings', status: 503});
  await renderScreen(Tabs, {backend});
  await screen.findByRole('button', {name: 'Try again'}, {timeout: 20_000});
  // Spied on after the error has appeared, so the first attempts don't count.
  const poll = jest.spyOn(backend, 'fetch');
  // The asynchronous variant lets promises settle between timers; otherwise a failed poll couldn't
  // schedule the next one.
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  expect(poll).toHaveBeenCalledTimes(3);
  await act(() => jest.advanceTimersByTimeAsync(240_000));
  // The count includes the first 3 calls: 4 more in 240 seconds are one a minute, against one
  // every 20 seconds before.
  expect(poll).toHaveBeenCalledTimes(7);
});

// In the first row the press on the button loads the profile again. In the second the tabs are
// already there, and pressing their text changes nothing.
it.each([
  ['shows an error if the client’s settings failed to load', 'profile.settings', 'Try again'],
  ['opens the app if only an avatar failed to load', 'coach.avatar', 'The tabs'],
])('%s', async (_, field, text) => {
  const backend = createDemoBackend();
  backend.faults.add({match: 'useProfile_Settings', field, times: 1});
  await renderScreen(Tabs, {backend});
  await userEvent.press(await screen.findByText(text));
  expect(await screen.findByText('The tabs')).toBeVisible();
});

it('lets the user log out if the profile failed to load', async () => {
  await renderScreen(Tabs, {backend: createBackendFailingOnce()});
  await userEvent.press(await screen.findByRole('button', {name: 'Log out'}));
  expect(await screen.findByText('Signed out')).toBeVisible();
});

it('lets the user retry if the server has configured no tabs', async () => {
  const backend = createDemoBackend();
  const {profile} = backend.store().clients[0]!;
  const {app} = profile;
  // Puts a changed copy in place and leaves `app` as it was, so that it can be put back before the
  // retry.
  profile.app = {...app!, navigationTabs: []};
  jest.spyOn(notifications, 'getPermission').mockResolvedValue({status: 'granted', granted: true});
  // Rendered without the gate: here the retry comes from the navigator itself, for a profile that
  // did load.
  await renderScreen(ClientNavigator, {backend});
  const retry = await screen.findByRole('button', {name: 'Try again'});
  expect(screen.getByRole('button', {name: 'Log out'})).toBeVisible();
  profile.app = app;
  await userEvent.press(retry);
  expect(await screen.findByText('Hey Maja!')).toBeVisible();
});

it('doesn’t refetch a failing profile in a loop when its screens unmount and mount again', async () => {
  const backend = createDemoBackend();
  // Fails on each request, so the error also follows the manual retry.
  backend.faults.add({match: 'useProfile_Settings', message: 'Out of order'});
  const Client = () => (
    <ProfileGate>
      <ClientNavigator />
    </ProfileGate>
  );
  await renderScreen(Client, {backend});
  await userEvent.press(await screen.findByRole('button', {name: 'Try again'}));
  await screen.findByRole('button', {name: 'Try again'});
  // Starts counting after the retry, so any request within the next second was caused by the
  // screens and not by the user.
  const fetch = jest.spyOn(backend, 'fetch');
  await waitMs(1000);
  expect(fetch).not.toHaveBeenCalled();
});
