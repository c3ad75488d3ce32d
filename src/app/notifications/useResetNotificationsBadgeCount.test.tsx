import {notifications} from '@/platform/notifications';
import {renderScreen} from '@testing/renderScreen';
import {setAppState} from '@testing/setAppState';

import {useResetNotificationsBadgeCount} from './useResetNotificationsBadgeCount';

function Home() {
  useResetNotificationsBadgeCount();
  return null;
}

it('leaves nothing outside that came while the app was open', async () => {
  await renderScreen(Home);
  const clear = jest.spyOn(notifications, 'clearShown');
  setAppState('background');
  expect(clear).toHaveBeenCalledTimes(1);
});
