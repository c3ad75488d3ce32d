/*
 * Counts how often the hook calls a failing refresh for each source of events: the app becoming
 * active, a notification, and the return from another screen. Each row of the table pairs the
 * options with the expected counts, and all rows run through the same sequence on one rendered
 * screen.
 */
import {act, waitFor} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import {notifications} from '@/platform/notifications';
import {renderScreen} from '@testing/renderScreen';
import {setAppState} from '@testing/setAppState';
import {waitMs} from '@testing/waitMs';

import {useRefreshOnReturn} from './useRefreshOnReturn';

/**
 * Rejects each time, so every counted call also passes through the hook's error handling.
 */
const refresh = jest.fn(async () => {
  throw new Error('no network');
});
/**
 * Leaves time for the animation frame and the timeout that the hook waits for after a return to
 * the screen.
 */
const settle = () => waitMs(50);

it.each([
  ['by default', {}, {screen: 1, app: 1, notification: 0}],
  ['with `onlyFromBackground`', {onlyFromBackground: true}, {screen: 0, app: 1, notification: 0}],
  ['with `withNotifications`', {withNotifications: true}, {screen: 1, app: 1, notification: 1}],
  ['with `isEnabled: false`', {isEnabled: false}, {screen: 0, app: 0, notification: 0}],
])('refreshes on the right events %s, but never when the screen opens', async (_, options, expected) => {
  // Stays a no-op unless the hook subscribes, so rows without `withNotifications` count 0.
  let receive: () => void = () => undefined;
  jest.spyOn(notifications, 'onReceived').mockImplementation(listener => {
    receive = listener as () => void;
    return () => undefined;
  });
  const countDuring = async (change: () => void) => {
    refresh.mockClear();
    act(() => {
      change();
    });
    await settle();
    return refresh.mock.calls.length;
  };

  function Screen() {
    useRefreshOnReturn(refresh, options);
    return null;
  }
  refresh.mockClear();
  await renderScreen(Screen, {leadsTo: ['SettingsScreen']});
  await settle();
  expect(refresh).not.toHaveBeenCalled();

  expect(await countDuring(() => setAppState('active'))).toBe(expected.app);
  expect(await countDuring(receive)).toBe(expected.notification);
  act(() => navigationRef.navigate('SettingsScreen'));
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('SettingsScreen'));
  // Expects 0 in every row: the hook listens to the app state only while its screen is focused,
  // and SettingsScreen covers it now.
  expect(await countDuring(() => setAppState('active'))).toBe(0);
  // The screen stayed mounted below, so this focus counts as a return, unlike the first one: 1 by
  // default, 0 with `onlyFromBackground`.
  expect(await countDuring(() => navigationRef.goBack())).toBe(expected.screen);
});
