import {type PrimitiveAtom, useAtom, useStore} from 'jotai';
import {useEffect, useState} from 'react';

import type {StoredRecord} from '@/core/storage/storedRecord';
import {isDeepEqual} from '@/ui/rows/isDeepEqual';

interface PersistOptions<Value> {
  atom: PrimitiveAtom<Value>;
  record: StoredRecord<Value>;
  /** Removes what is no longer valid. */
  updatePersistedState?: (stored: Value) => Value;
  /** While false, the record is neither read nor written. */
  shouldHydrate?: boolean;
}

/**
 * `useAtom` with a stored value. The value is restored during the first render, before any query uses it, so call this above the
 * components that read the atom.
 */
export function usePersistAtom<Value>({
  atom,
  record,
  updatePersistedState = stored => stored,
  shouldHydrate = true,
}: PersistOptions<Value>) {
  const store = useStore();
  const [isRestored, setIsRestored] = useState(false);
  if (shouldHydrate && !isRestored) {
    setIsRestored(true);
    const restored = updatePersistedState(record.read());
    if (!isDeepEqual(restored, store.get(atom))) store.set(atom, restored);
  }
  const state = useAtom(atom);
  const [value] = state;
  useEffect(() => {
    if (isRestored) record.write(value);
  }, [isRestored, record, value]);
  return state;
}
