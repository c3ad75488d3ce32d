import {act} from '@testing-library/react-native';
import {AppState} from 'react-native';

import {notifications} from '@/platform/notifications';
import {renderScreen} from '@testing/renderScreen';

import {useResetNotificationsBadgeCount} from './useResetNotificationsBadgeCount';

function Home() {
  useResetNotificationsBadgeCount();
  return null;
}

it('leaves nothing outside that came while the app was open', async () => {
  const listen = jest.spyOn(AppState, 'addEventListener');
  await renderScreen(Home);
  const clear = jest.spyOn(notifications, 'clearShown');
  act(() => listen.mock.calls.forEach(([type, listener]) => type === 'change' && listener('background')));
  expect(clear).toHaveBeenCalledTimes(1);
});
