/*
 * Tests the permission mapping and the push registration against a mocked `expo-notifications`.
 * Registrations and unregistrations share one queue, and a stored flag marks an unregistration
 * that hasn't succeeded yet. The flag outlives a single test, so each test that sets it also lets
 * an unregistration succeed in the end.
 */
import * as expoNotifications from 'expo-notifications';
import {
  getExpoPushTokenAsync,
  getPermissionsAsync,
  setAutoServerRegistrationEnabledAsync,
  unregisterForNotificationsAsync,
} from 'expo-notifications';

import {keyValueStore} from './keyValueStore';
import {notifications} from './notifications';

it.each([
  {title: 'hasn’t been asked yet on Android', response: {status: 'denied', canAskAgain: true}, status: 'undetermined'},
  {title: 'has permanently refused', response: {status: 'denied', canAskAgain: false}, status: 'denied'},
  {
    title: 'hasn’t been asked yet on iOS',
    response: {status: 'undetermined', canAskAgain: true},
    status: 'undetermined',
  },
  {title: 'allows notifications', response: {status: 'granted', canAskAgain: true}, status: 'granted'},
])('getPermission returns "$status" if the user $title', async ({response, status}) => {
  const granted = status === 'granted';
  // `granted` follows from the expected status, so the first case is "denied" with `canAskAgain`,
  // which must turn into "undetermined".
  jest.mocked(getPermissionsAsync).mockResolvedValueOnce({...response, granted, expires: 'never'} as never);
  expect(await notifications.getPermission()).toEqual({status, granted});
});

describe('push registration', () => {
  const {getPushToken, clearOnLogout, clearVisible} = notifications;
  const register = jest.mocked(getExpoPushTokenAsync);
  const unregister = jest.mocked(unregisterForNotificationsAsync);
  const hang = () => new Promise<never>(() => undefined);

  // Clears the recorded calls but keeps the mocks' default implementations, such as the one that
  // returns "push-token".
  beforeEach(() => jest.clearAllMocks());
  afterEach(() => jest.useRealTimers());

  // The second request waits in the queue behind the hanging one. At 19 seconds it hasn't started;
  // at 20 the time limit rejects the first and frees the queue.
  it.each<[string, () => void, () => Promise<unknown>]>([
    ['a registration', () => register.mockImplementationOnce(hang), () => getPushToken('a')],
    ['an unregistration', () => unregister.mockImplementationOnce(hang), clearOnLogout],
  ])('continues after 20 seconds if %s hangs', async (_, prepare, hanging) => {
    jest.useFakeTimers();
    prepare();
    // The hanging registration rejects at the time limit, which would otherwise be an unhandled
    // rejection.
    void hanging().catch(() => undefined);
    const next = getPushToken('b');
    await jest.advanceTimersByTimeAsync(19_000);
    expect(register).not.toHaveBeenCalledWith({deviceId: 'b'});
    await jest.advanceTimersByTimeAsync(1000);
    expect(await next).toBe('push-token');
  });

  it('doesn’t register a user until the previous one is unregistered', async () => {
    // The first failure hits the logout, which swallows it. The second hits the retry before the
    // login of "b", so that login is rejected without registering. The third attempt succeeds and
    // clears the flag, so the last `getPushToken` adds no call: three in all.
    unregister.mockRejectedValueOnce(new Error('offline')).mockRejectedValueOnce(new Error('offline'));
    await clearOnLogout();
    await expect(getPushToken('b')).rejects.toThrow('offline');
    expect(register).not.toHaveBeenCalled();

    expect(await getPushToken('b')).toBe('push-token');
    await getPushToken('b');
    expect(unregister).toHaveBeenCalledTimes(3);
  });

  it('unregisters the user after a restart if the app was closed while an earlier request was hanging', async () => {
    jest.useFakeTimers();
    register.mockImplementationOnce(hang);
    // Loads a second copy of the module with a queue of its own, but with the same mocks and the
    // same store, as if the app had run before. Its unregistration is stuck behind the hanging
    // registration, because the fake clock never moves. Only the stored flag reaches the other
    // copy, whose `clearVisible` then unregisters.
    jest.isolateModules(() => {
      jest.doMock('expo-notifications', () => expoNotifications);
      jest.doMock('./keyValueStore', () => ({keyValueStore}));
      const beforeRestart = require('./notifications') as {notifications: typeof notifications};
      void beforeRestart.notifications.getPushToken('a');
      void beforeRestart.notifications.clearOnLogout();
    });
    await clearVisible();
    expect(unregister).toHaveBeenCalledTimes(1);
  });

  it('retries a failed unregistration when the user returns to the app, without a new login', async () => {
    unregister.mockRejectedValueOnce(new Error('offline'));
    await clearOnLogout();
    // The first visit retries and succeeds, the second finds no flag. With the failed logout, that
    // makes two calls.
    for (let visit = 0; visit < 2; visit++) await clearVisible();
    expect(unregister).toHaveBeenCalledTimes(2);
  });
});

it('runs registrations and unregistrations one at a time, in order', async () => {
  const steps: string[] = [];
  // The delay gives steps that wrongly overlap time to finish in a different order.
  const recordStep = (step: string) => async () => {
    await new Promise(resolve => setTimeout(resolve, 10));
    steps.push(step);
    return {} as never;
  };
  jest
    .mocked(getExpoPushTokenAsync)
    .mockImplementationOnce(recordStep('register a'))
    .mockImplementationOnce(recordStep('register b'));
  jest
    .mocked(setAutoServerRegistrationEnabledAsync)
    .mockImplementationOnce(recordStep('disable automatic registration'));
  jest.mocked(unregisterForNotificationsAsync).mockImplementationOnce(recordStep('unregister a'));
  const {getPushToken, clearOnLogout} = notifications;
  // All three calls start at once. The login of "b" sees the logout's flag, but checks it again
  // when its turn comes. By then "unregister a" has removed it, so there is no second
  // unregistration.
  await Promise.allSettled([getPushToken('a'), clearOnLogout(), getPushToken('b')]);
  expect(steps).toEqual(['register a', 'disable automatic registration', 'unregister a', 'register b']);
});
