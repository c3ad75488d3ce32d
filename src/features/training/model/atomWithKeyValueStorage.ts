import {atom, type PrimitiveAtom} from 'jotai';
import type {SetStateAction} from 'react';

import {keyValueStore} from '@/platform/keyValueStore';
import {parseStored} from '@/shared/workouts/parseStored';

interface TextStore {
  get: (key: string) => string | null;
  set: (key: string, text: string) => void;
}

/**
 * A state cell that is kept in the key-value store under `key`. A change is stored before the write returns, so it
 * outlives an app that dies in the next moment.
 */
export function atomWithKeyValueStorage<Value>(
  key: string,
  defaultValue: Value,
  store: TextStore = keyValueStore,
): PrimitiveAtom<Value> {
  let text = store.get(key);
  const parse = () => parseStored<Value>(text) ?? defaultValue;
  const valueAtom = atom(parse());
  valueAtom.onMount = set => {
    const stored = store.get(key);
    // A value as it was would redraw whoever shows it, for nothing.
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
