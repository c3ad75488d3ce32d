/*
 * Clears a login from memory, storage and the connected services. Everything except the analytics
 * reset is started before the first `await`. `prepareForLogin` depends on this: it doesn't wait,
 * and writes the new login's values right after the call, which a later removal would delete.
 */
import {setCurrentLogin} from '@/core/graphql/currentLogin';
import {getRegion} from '@/core/region';
import {LOGIN_KEYS, TOKEN_STORAGE_KEY} from '@/core/storageKeys';
import {analytics} from '@/platform/analytics';
import {crashReports} from '@/platform/crashReports';
import {customerMessenger} from '@/platform/customerMessenger';
import {keyValueStore} from '@/platform/keyValueStore';
import {notifications} from '@/platform/notifications';
import {secureStore} from '@/platform/secureStore';

import {loginCleanup} from './loginCleanup';

/** Deletes the login's data from the device, except the region. Never rejects. */
export async function resetAppConfig() {
  crashReports.clearScope();
  crashReports.setTag('region', getRegion());
  crashReports.setLastSignedInUser();
  // Only started here and awaited at the end, so a slow secure store doesn't delay the steps in
  // between.
  const cleared = secureStore.remove(TOKEN_STORAGE_KEY);
  setCurrentLogin(null);
  keyValueStore.remove(...LOGIN_KEYS);
  loginCleanup.emit('wipe');
  void notifications.clearOnLogout();
  customerMessenger.logout().catch(() => undefined);
  try {
    await cleared;
    await analytics.reset();
  } catch (error) {
    console.error(error);
  }
}
