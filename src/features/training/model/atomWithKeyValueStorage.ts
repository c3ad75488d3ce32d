import {atom, type PrimitiveAtom} from 'jotai';
import type {SetStateAction} from 'react';

import {keyValueStore} from '@/platform/keyValueStore';
import {parseStoredJson} from '@/shared/workouts/parseStoredJson';

interface TextStore {
  get: (key: string) => string | null;
  set: (key: string, text: string) => void;
}

/** An atom that is persisted in the key-value store. Changes are written synchronously, so they survive a crash. */
export function atomWithKeyValueStorage<Value>(
  key: string,
  defaultValue: Value,
  store: TextStore = keyValueStore,
): PrimitiveAtom<Value> {
  let text = store.get(key);
  const parse = () => parseStoredJson<Value>(text) ?? defaultValue;
  const valueAtom = atom(parse());
  valueAtom.onMount = set => {
    const stored = store.get(key);
    // Setting an equal value would cause a re-render.
    if (stored === null || stored === text) return;
    text = stored;
    set(parse());
  };
  return atom(
    get => get(valueAtom),
    (get, set, change: SetStateAction<Value>) => {
      const value = typeof change === 'function' ? (change as (old: Value) => Value)(get(valueAtom)) : change;
      text = JSON.stringify(value);
      store.set(key, text);
      set(valueAtom, value);
    },
  );
}
