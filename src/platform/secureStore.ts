import {deleteItemAsync, getItemAsync, setItemAsync} from 'expo-secure-store';

import {createTurns} from './turns';

// The phone may finish an older write after a newer one, and a logout must not lose against a login's last write.
const inTurn = createTurns();

/** The phone's encrypted store. It holds the login token and nothing else. */
export const secureStore = {
  get: (key: string): Promise<string | null> => inTurn(() => getItemAsync(key)),
  set: (key: string, value: string): Promise<void> => inTurn(() => setItemAsync(key, value)),
  remove: (key: string): Promise<void> => inTurn(() => deleteItemAsync(key)),
};
