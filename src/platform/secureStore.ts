import {deleteItemAsync, getItemAsync, setItemAsync} from 'expo-secure-store';

const KEYS_USED = ['vexia_auth_token_key'];

// The phone may finish an older write after a newer one, and a logout must not lose against a login's last write.
let last: Promise<unknown> = Promise.resolve();
function inOrder<Result>(operation: () => Promise<Result>): Promise<Result> {
  const next = last.then(operation, operation);
  last = next;
  return next;
}

/** The phone's encrypted store. It holds the login token and nothing else. */
export const secureStore = {
  get: (key: string): Promise<string | null> => inOrder(() => getItemAsync(key)),
  set: (key: string, value: string): Promise<void> => inOrder(() => setItemAsync(key, value)),
  clear: (): Promise<void> =>
    inOrder(async () => {
      await Promise.all(KEYS_USED.map(key => deleteItemAsync(key)));
    }),
};
