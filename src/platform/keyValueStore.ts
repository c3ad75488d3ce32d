import {AppState} from 'react-native';
import {createMMKV} from 'react-native-mmkv';

const store = createMMKV();
const listeners = new Set<(key: string) => void>();
/** Changes that couldn't be saved because the storage is full. `null` means removed. They are lost when the app closes. */
const unsaved = new Map<string, string | null>();
let reportFull: () => void;
const full = new Promise<void>(resolve => {
  reportFull = resolve;
});

/** Returns false if the storage is full. */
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

// Retry when the user returns to the app, because they may have freed some space.
AppState.addEventListener('change', () => unsaved.forEach((value, key) => save(key, value)));

/** Stores strings synchronously. Store flags as "true" and "false", dates as ISO strings and objects as JSON. */
export const keyValueStore = {
  get: (key: string): string | null => {
    const value = unsaved.get(key);
    return value === undefined ? (store.getString(key) ?? null) : value;
  },
  /** Never throws. Returns false if the device's storage is full. The value is then lost when the app closes. */
  set: (key: string, value: string): boolean => change(key, value),
  remove: (...keys: string[]) => {
    for (const key of keys) change(key, null);
  },
  keys: () => [...new Set([...store.getAllKeys(), ...unsaved.keys()])].filter(key => unsaved.get(key) !== null),
  /** Called with the key after every change. Returns a function that unsubscribes. */
  onChange: (listener: (key: string) => void) => {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
  /** Resolves when the device's storage is full for the first time. */
  full,
};
