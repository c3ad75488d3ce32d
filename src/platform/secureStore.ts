import {deleteItemAsync, getItemAsync, setItemAsync} from 'expo-secure-store';

const KEYS_USED = ['vexia_auth_token_key'];

/** The phone's encrypted store. It holds the login token and nothing else. */
export const secureStore = {
  get: (key: string): Promise<string | null> => getItemAsync(key),
  set: (key: string, value: string): Promise<void> => setItemAsync(key, value),
  clear: async (): Promise<void> => {
    await Promise.all(KEYS_USED.map(key => deleteItemAsync(key)));
  },
};
