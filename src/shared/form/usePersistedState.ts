import {useEffect, useRef, useState} from 'react';

import type {StoredRecord} from '@/core/storage/storedRecord';

/**
 * State that the phone keeps, for what is entered without a `useForm`: it begins with what an `userRecord` holds, and each change
 * is written there. Once the record is removed, the screen still shows what it has until it closes.
 */
export function usePersistedState<Value>(record: StoredRecord<Value>) {
  const [value, setValue] = useState(record.read);
  const kept = useRef(value);
  useEffect(() => {
    if (value === kept.current) return;
    kept.current = value;
    record.write(value);
  }, [record, value]);
  return [value, setValue] as const;
}
