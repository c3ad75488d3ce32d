import {AFTER_FIRST_UNLOCK, deleteItemAsync, getItemAsync, setItemAsync} from 'expo-secure-store';

import {createQueue} from './createQueue';

// The phone may finish an older write after a newer one, and a logout must not lose against a login's last write.
const inTurn = createQueue();

const RETRY_DELAYS_MS = [200, 1000];

/** Android's keystore sometimes fails to decrypt, and succeeds a moment later. */
async function read(key: string, [delay, ...otherDelays] = RETRY_DELAYS_MS): Promise<string | null> {
  try {
    return await getItemAsync(key);
  } catch (error) {
    if (delay === undefined) throw error;
    await new Promise(resolve => setTimeout(resolve, delay));
    return read(key, otherDelays);
  }
}

/** The phone's encrypted store. It holds the login token and nothing else. */
export const secureStore = {
  get: (key: string): Promise<string | null> => inTurn(() => read(key)),
  set: (key: string, value: string): Promise<void> =>
    // iOS may start the app while the phone is locked, to deliver positions.
    inTurn(() => setItemAsync(key, value, {keychainAccessible: AFTER_FIRST_UNLOCK})),
  remove: (key: string): Promise<void> => inTurn(() => deleteItemAsync(key)),
};
