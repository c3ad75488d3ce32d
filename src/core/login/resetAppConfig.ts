import {tokenWrapper} from '@/core/graphql/tokenHolder';
import {LOGIN_KEYS} from '@/core/storageKeys';
import {analytics} from '@/platform/analytics';
import {crashReports} from '@/platform/crashReports';
import {customerMessenger} from '@/platform/customerMessenger';
import {keyValueStore} from '@/platform/keyValueStore';
import {secureStore} from '@/platform/secureStore';

/** Wipes what a login leaves on the device. The region stays. Never fails. */
export async function resetAppConfig() {
  crashReports.clearScope();
  crashReports.setUser(null);
  const cleared = secureStore.clear();
  tokenWrapper.token = null;
  keyValueStore.remove(...LOGIN_KEYS);
  void customerMessenger.logout().catch(() => undefined);
  try {
    await cleared;
    await analytics.reset();
  } catch (error) {
    console.error(error);
  }
}
