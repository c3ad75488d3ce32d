import {getPermissionsAsync} from 'expo-notifications';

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
