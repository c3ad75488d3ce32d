/*
 * Mounts the hook in an empty screen and sends the app to the background.
 */
import {notifications} from '@/platform/notifications';
import {renderScreen} from '@testing/renderScreen';
import {setAppState} from '@testing/setAppState';

import {useResetNotificationsBadgeCount} from './useResetNotificationsBadgeCount';

function Home() {
  useResetNotificationsBadgeCount();
  return null;
}

it('clears notifications that arrived while the app was open when the user leaves it', async () => {
  await renderScreen(Home);
  // Spying only now leaves out the clearing on mount, so the single call comes from leaving.
  const clear = jest.spyOn(notifications, 'clearVisible');
  setAppState('background');
  expect(clear).toHaveBeenCalledTimes(1);
});
