import {AppState} from 'react-native';
import {createMMKV} from 'react-native-mmkv';

const store = createMMKV();
const listeners = new Set<(key: string) => void>();
/** Changes that the phone had no space for; null is a removal. They are lost when the app closes. */
const unsaved = new Map<string, string | null>();
let reportFull: () => void;
const full = new Promise<void>(resolve => {
  reportFull = resolve;
});

/** MMKV fails when its file has to grow and can't. */
function save(key: string, value: string | null) {
  try {
    if (value !== null) store.set(key, value);
    else if (!store.remove(key) && store.contains(key)) return false;
    unsaved.delete(key);
    return true;
  } catch {
    return false;
  }
}

function change(key: string, value: string | null) {
  const isSaved = save(key, value);
  if (!isSaved) {
    unsaved.set(key, value);
    reportFull();
  }
  for (const listener of listeners) listener(key);
  return isSaved;
}

// Freeing storage takes the user out of the app.
AppState.addEventListener('change', () => unsaved.forEach((value, key) => save(key, value)));

/** The phone's synchronous store of texts. Flags are "true" and "false", dates ISO text, records JSON. */
export const keyValueStore = {
  get: (key: string): string | null => {
    const value = unsaved.get(key);
    return value === undefined ? (store.getString(key) ?? null) : value;
  },
  /** Never throws. Returns false if the phone's storage is full: the value then lasts until the app closes. */
  set: (key: string, value: string): boolean => change(key, value),
  remove: (...keys: string[]) => {
    for (const key of keys) change(key, null);
  },
  keys: () => [...new Set([...store.getAllKeys(), ...unsaved.keys()])].filter(key => unsaved.get(key) !== null),
  /** Calls back with the key of every entry that is written or removed. Returns the function that unsubscribes. */
  onChange: (listener: (key: string) => void) => {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
  /** Resolves the first time that the phone's storage is full. */
  full,
};
