/*
 * Tests the offer to enable notifications, from the first opening after a login to the stored push
 * token. The phone's answers come from mocks of the permission calls, while the navigation, the
 * screen and the hooks are real. Returning from the system settings is imitated by changing the
 * mocked permission and then setting the app state to active.
 */
import {act, screen, userEvent, waitFor} from '@testing-library/react-native';
import {useState} from 'react';

import {PUSH_TOKEN_STORAGE_KEY} from '@/core/storageKeys';
import {deviceSettings} from '@/platform/deviceSettings';
import {keyValueStore} from '@/platform/keyValueStore';
import {notifications} from '@/platform/notifications';
import type {NotificationPermission} from '@/platform/notifications.types';
import {Button} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {createStack} from '@testing/createStack';
import {renderScreen} from '@testing/renderScreen';
import {setAppState} from '@testing/setAppState';

import {PushPermissionsScreen} from './PushPermissionsScreen';
import {usePushPermissionOffer} from './usePushPermissionOffer';

// Tests don't run on a real device.
jest.mock('expo-device', () => ({...jest.requireActual<object>('expo-device'), isDevice: true}));

const permissionStates = {
  notAsked: {status: 'undetermined', granted: false},
  denied: {status: 'denied', granted: false},
  granted: {status: 'granted', granted: true},
} satisfies Record<string, NotificationPermission>;

const getPermission = jest.spyOn(notifications, 'getPermission');
const requestPermission = jest.spyOn(notifications, 'requestPermission');
const openPhoneSettings = jest.spyOn(deviceSettings, 'openNotifications').mockResolvedValue();
/**
 * Counts how often the offer has finished, whether or not the screen was opened for it.
 */
const onSettled = jest.fn();

const comeBackToApp = () => act(async () => setAppState('active'));

const Stack = createStack();

/**
 * Stands in for the real tabs and runs just the hook that makes the offer.
 */
function Tabs() {
  usePushPermissionOffer({onSettled});
  return null;
}

/** "Restart" remounts the tabs without another login. */
function Home() {
  const [start, setStart] = useState(1);
  return (
    <>
      <Tabs key={start} />
      <Button text="Restart" onPress={() => setStart(start + 1)} />
    </>
  );
}

const App = () => (
  <Stack.Navigator>
    <Stack.Screen name="ClientTabNavigator" component={Home} />
    <Stack.Screen
      name="PushPermissionsScreen"
      component={PushPermissionsScreen}
      options={{headerVariant: 'secondary', presentation: 'modal'}}
    />
  </Stack.Navigator>
);

const findPrompt = () => screen.findByRole('button', {name: 'Enable notifications'});
const expectNoPrompt = () => expect(screen.queryAllByTestId('PushPermissionsScreen')).toHaveLength(0);

beforeEach(() => {
  // Clears the recorded calls but not the mocked answers, so the default answers have to be set
  // again below. Otherwise a permission granted in one test would carry over to the next.
  jest.clearAllMocks();
  jest.spyOn(console, 'warn').mockImplementation(); // warns about functions in route parameters
  getPermission.mockResolvedValue(permissionStates.notAsked);
  // Granting also changes what getPermission answers afterwards, as on a phone. The screen asks it
  // again before closing and would stay open otherwise.
  requestPermission.mockImplementation(async () => {
    getPermission.mockResolvedValue(permissionStates.granted);
    return permissionStates.granted;
  });
});

describe('the permission screen after a login', () => {
  it('opens once, and closes when the user enables notifications', async () => {
    await renderScreen(App);
    await userEvent.press(await findPrompt());
    await waitFor(expectNoPrompt);
    expect(onSettled).toHaveBeenCalledTimes(1);
    expect(keyValueStore.get(PUSH_TOKEN_STORAGE_KEY)).toBe('push-token');
  });

  it('doesn’t open again after a restart, even if the user only closed it', async () => {
    await renderScreen(App);
    await findPrompt();
    // The offer isn't finished while the screen is open; closing it is what settles it.
    expect(onSettled).not.toHaveBeenCalled();
    await userEvent.press(screen.getByRole('button', {name: 'back'}));
    expect(onSettled).toHaveBeenCalledTimes(1);
    await userEvent.press(screen.getByRole('button', {name: 'Restart'}));
    // The second call shows that the remounted tabs have made their decision, so the missing
    // prompt isn't just a late one.
    await waitFor(() => expect(onSettled).toHaveBeenCalledTimes(2));
    expectNoPrompt();
  });

  it('doesn’t open if notifications are already enabled', async () => {
    getPermission.mockResolvedValue(permissionStates.granted);
    await renderScreen(App);
    await waitFor(() => expect(onSettled).toHaveBeenCalledTimes(1));
    expectNoPrompt();
  });

  it('has its own text for coaches', async () => {
    await renderScreen(App, {account: 'coach@demo.test'});
    expect(await screen.findByText(/when a client messages you/)).toBeVisible();
  });
});

it('registers the push token silently if the user enables notifications in the system settings on their own', async () => {
  // The permission is refused, but the button isn't pressed in this test. The app therefore hasn't
  // sent the user to the settings, and the token must be stored without a confirmation.
  getPermission.mockResolvedValue(permissionStates.denied);
  await renderScreen(App, {account: 'coach@demo.test'});
  await findPrompt();
  getPermission.mockResolvedValue(permissionStates.granted);
  await comeBackToApp();
  await waitFor(() => expect(keyValueStore.get(PUSH_TOKEN_STORAGE_KEY)).toBe('push-token'));
  expect(screen.queryByText('Notifications enabled')).toBeNull();
});

it('stays open and can be retried after an error', async () => {
  const backend = createDemoBackend();
  await renderScreen(App, {backend});
  // Replaces the granting default for one call, so the request ends without a permission and shows
  // its own message.
  requestPermission.mockResolvedValueOnce(permissionStates.notAsked);
  await userEvent.press(await findPrompt());
  expect(await screen.findByText(/permissions are not granted/)).toBeVisible();

  requestPermission.mockResolvedValueOnce(permissionStates.granted);
  // The first answer serves the check before the prompt, and the next call rejects. That must end
  // in the general error message, with the screen still open and the button enabled.
  getPermission.mockResolvedValueOnce(permissionStates.notAsked).mockRejectedValueOnce(new Error('No answer'));
  await userEvent.press(await findPrompt());
  expect(await screen.findByText('An error occurred')).toBeVisible();
  expect(await findPrompt()).toBeEnabled();
});

it('opens the system settings after an earlier refusal, and confirms once when notifications are enabled there', async () => {
  getPermission.mockResolvedValue(permissionStates.denied);
  await renderScreen(App);
  await userEvent.press(await findPrompt());
  expect(openPhoneSettings).toHaveBeenCalledTimes(1);
  // After a refusal the system wouldn't show its prompt again, so the request must go to the
  // settings instead.
  expect(requestPermission).not.toHaveBeenCalled();

  // First return, with the permission still refused: no confirmation yet, and the button can be
  // pressed again.
  await comeBackToApp();
  expect(await findPrompt()).toBeEnabled();
  expect(screen.queryByText('Notifications enabled')).toBeNull();

  // Second return, now with the permission. The app still remembers that it opened the settings,
  // so it confirms, stores the token and closes the screen.
  getPermission.mockResolvedValue(permissionStates.granted);
  await comeBackToApp();
  expect(await screen.findByText('Notifications enabled')).toBeVisible();
  await waitFor(expectNoPrompt);
  expect(keyValueStore.get(PUSH_TOKEN_STORAGE_KEY)).toBe('push-token');

  // Waits until the confirmation has gone, so that one seen after the next return could only be
  // new.
  await waitFor(() => expect(screen.queryByText('Notifications enabled')).toBeNull());
  await comeBackToApp();
  expect(screen.queryByText('Notifications enabled')).toBeNull();
});
