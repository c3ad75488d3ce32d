import {type PrimitiveAtom, useAtom, useStore} from 'jotai';
import {useEffect, useState} from 'react';

import type {StoredRecord} from '@/core/storage/storedRecord';
import {isDeepEqual} from '@/ui/rows/isDeepEqual';

interface PersistOptions<Value> {
  atom: PrimitiveAtom<Value>;
  /** Where the phone keeps it. */
  record: StoredRecord<Value>;
  /** What of the stored value still holds. */
  updatePersistedState?: (stored: Value) => Value;
  /** Until then the record stays as it is. */
  shouldHydrate?: boolean;
}

/**
 * A state cell that the phone keeps, as `useAtom` gives it. It is restored while its first user is being drawn, before anything
 * is asked with it, so call this above the components that read the cell.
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
  const cell = useAtom(atom);
  const [value] = cell;
  useEffect(() => {
    if (isRestored) record.write(value);
  }, [isRestored, record, value]);
  return cell;
}
