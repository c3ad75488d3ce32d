import {createMMKV} from 'react-native-mmkv';

const store = createMMKV();

/** The phone's synchronous store of texts. Flags are "true" and "false", dates ISO text, records JSON. */
export const keyValueStore = {
  get: (key: string): string | null => store.getString(key) ?? null,
  set: (key: string, value: string) => store.set(key, value),
  remove: (...keys: string[]) => {
    for (const key of keys) store.remove(key);
  },
  keys: () => store.getAllKeys(),
  /** Tells of every entry that is written or removed. Gives the operation that ends it. */
  onChange: (listener: (key: string) => void) => {
    const subscription = store.addOnValueChangedListener(listener);
    return () => subscription.remove();
  },
};
