/*
 * Tests the notification settings screens against a demo backend, from the tap on a switch to the
 * value in the backend's store. Faults added to the backend delay or fail chosen operations by
 * name, and a spy stands in for the phone's permission. Tests that compare with `before` prove
 * that the stored settings end up as they started, including those not touched.
 */
import {screen, userEvent, waitFor} from '@testing-library/react-native';
import type {ComponentType} from 'react';

import {notifications} from '@/platform/notifications';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';
import {setAppState} from '@testing/setAppState';
import {waitMs} from '@testing/waitMs';

import {PushNotificationSettingsScreen} from './PushNotificationSettingsScreen';
import {GroupsPushNotificationsSettingsScreen} from './topicScreens';

const getPermission = jest.spyOn(notifications, 'getPermission');

/**
 * `now` looks the settings up in the store at each call, while `before` is a shallow copy, so
 * later changes to the stored object don't alter it. `leadsTo` names the route that one of the
 * tests opens.
 */
async function open(Screen: ComponentType) {
  const backend = createDemoBackend();
  const now = () => backend.store().clients[0]!.profile.settings!.pushNotificationSettings;
  const before = {...now()};
  await renderScreen(Screen, {backend, leadsTo: ['GroupsPushNotificationsSettingsScreen']});
  return {backend, before, now};
}

/**
 * Waits for a switch with this label and this state, so finding it is already an assertion: it
 * rejects if the switch never gets there.
 */
const findSwitch = (name: string, checked: boolean) => screen.findByRole('switch', {name, checked});

// The spy is shared by the whole file and one test changes it to denied, so each test starts by
// granting the permission again.
beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation();
  getPermission.mockResolvedValue({status: 'granted', granted: true});
});

it.each(['Comments', 'Group invitations'])(
  'turns "%s" off and on again, without changing other settings',
  async name => {
    const {before, now} = await open(GroupsPushNotificationsSettingsScreen);
    await userEvent.press(await findSwitch(name, true));
    await userEvent.press(await findSwitch(name, false));
    expect(await findSwitch(name, true)).toBeEnabled();
    // The switch changes before the backend has stored the value, so the store has to be polled.
    await waitFor(() => expect(now()).toEqual(before));
  },
);

it('changes a switch before the response, and keeps the last of several taps', async () => {
  const {backend, before, now} = await open(GroupsPushNotificationsSettingsScreen);
  // Delays the first update by 300 ms and leaves the second one alone, so the answer to the older
  // tap can arrive last.
  backend.faults.add({match: 'NotificationSettingsScreen_Update', delay: 300, times: 1});
  await userEvent.press(await findSwitch('Comments', true));
  // `getByRole` doesn't wait, so the switch must already have changed when the previous press
  // ends.
  await userEvent.press(screen.getByRole('switch', {name: 'Comments', checked: false}));
  expect(screen.getByRole('switch', {name: 'Comments', checked: true})).toBeVisible();
  // 600 ms is well past the 300 ms delay. If the late answer to the first tap could win, the
  // switch would now be off.
  await waitMs(600);
  expect(screen.getByRole('switch', {name: 'Comments', checked: true})).toBeVisible();
  expect(now()).toEqual(before);
});

it('reverts a switch if the request fails', async () => {
  const {backend, before, now} = await open(GroupsPushNotificationsSettingsScreen);
  // Without `times`, the fault is not limited to the first update.
  backend.faults.add({match: 'NotificationSettingsScreen_Update', message: 'No'});
  await userEvent.press(await findSwitch('Group invitations', true));
  expect(await screen.findByText('Something went wrong')).toBeVisible();
  // The switch has to return to on and accept taps again, and the store must never have changed.
  expect(await findSwitch('Group invitations', true)).toBeEnabled();
  expect(now()).toEqual(before);
});

it('disables all settings until notifications are enabled on the phone', async () => {
  getPermission.mockResolvedValue({status: 'denied', granted: false});
  const {before, now} = await open(PushNotificationSettingsScreen);
  expect(await findSwitch('Enable notifications', false)).toBeEnabled();
  expect(await findSwitch('Chat messages', true)).toBeDisabled();
  // Presses the texts, not the switch, to check that the rows themselves ignore taps. The store
  // and the route are then both unchanged.
  await userEvent.press(screen.getByText('Chat messages'));
  await userEvent.press(screen.getByText('Groups'));
  expect(screen.queryByText(/^GroupsPush/)).toBeNull();
  expect(now()).toEqual(before);

  // Imitates a user who enables notifications in the system settings and returns: the new
  // permission is noticed when the app becomes active. The same two rows must then work, one
  // toggling and the other navigating.
  getPermission.mockResolvedValue({status: 'granted', granted: true});
  setAppState('active');
  await waitFor(() => expect(screen.queryByRole('switch', {name: 'Enable notifications'})).toBeNull());
  await userEvent.press(screen.getByText('Chat messages'));
  expect(await findSwitch('Chat messages', false)).toBeEnabled();
  await userEvent.press(screen.getByRole('button', {name: /Groups/}));
  expect(screen.getByText(/^GroupsPush/)).toBeVisible();
});

it('shows a retry button if the settings fail to load', async () => {
  const backend = createDemoBackend();
  // Fails the first load only, so the retry gets an answer.
  backend.faults.add({match: 'usePushNotificationSettings_Settings', message: 'No', times: 1});
  await renderScreen(PushNotificationSettingsScreen, {backend});
  await userEvent.press(await screen.findByRole('button', {name: 'Try again'}));
  expect(await findSwitch('Chat messages', true)).toBeVisible();
});

it('shows everything as off if the settings were never changed', async () => {
  const backend = createDemoBackend();
  // Set before rendering, so the first query already returns null. Tapping must then switch the
  // group on even though there are no stored settings to build on.
  backend.store().clients[0]!.profile.settings!.pushNotificationSettings = null;
  await renderScreen(PushNotificationSettingsScreen, {backend});
  await userEvent.press(await findSwitch('Chat messages', false));
  expect(await findSwitch('Chat messages', true)).toBeVisible();
});
