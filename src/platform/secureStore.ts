import {AFTER_FIRST_UNLOCK, deleteItemAsync, getItemAsync, setItemAsync} from 'expo-secure-store';

import {createQueue} from './createQueue';

// Run one at a time: concurrent writes can finish in the wrong order, and a login's late write must not undo a logout.
const enqueue = createQueue();

const RETRY_DELAYS_MS = [200, 1000];

/** Android's keystore sometimes fails to decrypt a value, but succeeds a moment later. */
async function read(key: string, [delay, ...otherDelays] = RETRY_DELAYS_MS): Promise<string | null> {
  try {
    return await getItemAsync(key);
  } catch (error) {
    if (delay === undefined) throw error;
    await new Promise(resolve => setTimeout(resolve, delay));
    return read(key, otherDelays);
  }
}

/** Encrypted storage for the login token. */
export const secureStore = {
  get: (key: string): Promise<string | null> => enqueue(() => read(key)),
  set: (key: string, value: string): Promise<void> =>
    // Readable while the phone is locked, because iOS can start the app in the background to deliver positions.
    enqueue(() => setItemAsync(key, value, {keychainAccessible: AFTER_FIRST_UNLOCK})),
  remove: (key: string): Promise<void> => enqueue(() => deleteItemAsync(key)),
};
