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
