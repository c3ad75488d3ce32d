import {
  getExpoPushTokenAsync,
  getPermissionsAsync,
  setAutoServerRegistrationEnabledAsync,
  unregisterForNotificationsAsync,
} from 'expo-notifications';

import {notifications} from './notifications';

it.each([
  {title: 'was never asked on Android 13', answer: {status: 'denied', canAskAgain: true}, status: 'undetermined'},
  {title: 'has refused for good', answer: {status: 'denied', canAskAgain: false}, status: 'denied'},
  {title: 'was never asked on an iPhone', answer: {status: 'undetermined', canAskAgain: true}, status: 'undetermined'},
  {title: 'lets them through', answer: {status: 'granted', canAskAgain: true}, status: 'granted'},
])('knows whether the phone would ask a user who $title', async ({answer, status}) => {
  const granted = status === 'granted';
  jest.mocked(getPermissionsAsync).mockResolvedValueOnce({...answer, granted, expires: 'never'} as never);
  expect(await notifications.getPermission()).toEqual({status, granted});
});

describe('push registration', () => {
  const {getPushToken, withdraw, clearShown} = notifications;
  const register = jest.mocked(getExpoPushTokenAsync);
  const unregister = jest.mocked(unregisterForNotificationsAsync);
  const hang = () => new Promise<never>(() => undefined);

  beforeEach(() => jest.clearAllMocks());
  afterEach(() => jest.useRealTimers());

  it.each<[string, () => void, () => Promise<unknown>]>([
    ['a registration', () => register.mockImplementationOnce(hang), () => getPushToken('a')],
    ['an unregistration', () => unregister.mockImplementationOnce(hang), withdraw],
  ])('goes on 20 seconds after %s that hangs', async (_, prepare, hanging) => {
    jest.useFakeTimers();
    prepare();
    void hanging().catch(() => undefined);
    const next = getPushToken('b');
    await jest.advanceTimersByTimeAsync(19_000);
    expect(register).not.toHaveBeenCalledWith({deviceId: 'b'});
    await jest.advanceTimersByTimeAsync(1000);
    expect(await next).toBe('push-token');
  });

  it('registers nobody until the previous user is unregistered', async () => {
    unregister.mockRejectedValueOnce(new Error('offline')).mockRejectedValueOnce(new Error('offline'));
    await withdraw();
    await expect(getPushToken('b')).rejects.toThrow('offline');
    expect(register).not.toHaveBeenCalled();

    expect(await getPushToken('b')).toBe('push-token');
    await getPushToken('b');
    expect(unregister).toHaveBeenCalledTimes(3);
  });

  it('retries a failed unregistration when the user returns to the app, without a new login', async () => {
    unregister.mockRejectedValueOnce(new Error('offline'));
    await withdraw();
    for (let visit = 0; visit < 2; visit++) await clearShown();
    expect(unregister).toHaveBeenCalledTimes(2);
  });
});

it('withdraws the address between the question of one login and that of the next', async () => {
  const steps: string[] = [];
  const takeNote = (step: string) => async () => {
    await new Promise(resolve => setTimeout(resolve, 10));
    steps.push(step);
    return {} as never;
  };
  jest.mocked(getExpoPushTokenAsync).mockImplementationOnce(takeNote('first')).mockImplementationOnce(takeNote('next'));
  jest.mocked(setAutoServerRegistrationEnabledAsync).mockImplementationOnce(takeNote('no registration by itself'));
  jest.mocked(unregisterForNotificationsAsync).mockImplementationOnce(takeNote('withdrawn'));
  const {getPushToken, withdraw} = notifications;
  await Promise.allSettled([getPushToken('a'), withdraw(), getPushToken('b')]);
  expect(steps).toEqual(['first', 'no registration by itself', 'withdrawn', 'next']);
});
