import {deleteItemAsync, getItemAsync, setItemAsync} from 'expo-secure-store';

import {createTurns} from './turns';

const KEYS_USED = ['vexia_auth_token_key'];

// The phone may finish an older write after a newer one, and a logout must not lose against a login's last write.
const inTurn = createTurns();

/** The phone's encrypted store. It holds the login token and nothing else. */
export const secureStore = {
  get: (key: string): Promise<string | null> => inTurn(() => getItemAsync(key)),
  set: (key: string, value: string): Promise<void> => inTurn(() => setItemAsync(key, value)),
  clear: (): Promise<void> =>
    inTurn(async () => {
      await Promise.all(KEYS_USED.map(key => deleteItemAsync(key)));
    }),
};
