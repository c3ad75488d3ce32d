import {setLoginInForce} from '@/core/graphql/currentLogin';
import {getRegion} from '@/core/region';
import {LOGIN_KEYS, TOKEN_STORAGE_KEY} from '@/core/storageKeys';
import {analytics} from '@/platform/analytics';
import {crashReports} from '@/platform/crashReports';
import {customerMessenger} from '@/platform/customerMessenger';
import {keyValueStore} from '@/platform/keyValueStore';
import {notifications} from '@/platform/notifications';
import {secureStore} from '@/platform/secureStore';

import {loginCleanup} from './loginCleanup';

/** Wipes what a login leaves on the device. The region stays. Never fails. */
export async function resetAppConfig() {
  crashReports.clearScope();
  crashReports.setTag('region', getRegion());
  crashReports.setLastSignedInUser();
  const cleared = secureStore.remove(TOKEN_STORAGE_KEY);
  setLoginInForce(null);
  keyValueStore.remove(...LOGIN_KEYS);
  loginCleanup.emit('wipe');
  void notifications.withdraw();
  customerMessenger.logout().catch(() => undefined);
  try {
    await cleared;
    await analytics.reset();
  } catch (error) {
    console.error(error);
  }
}
