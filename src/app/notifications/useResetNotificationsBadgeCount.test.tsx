import {notifications} from '@/platform/notifications';
import {setAppState} from '@testing/moveApp';
import {renderScreen} from '@testing/renderScreen';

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
