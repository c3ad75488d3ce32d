import {useEffect, useRef, useState} from 'react';

import type {StoredRecord} from '@/core/storage/storedRecord';

/** State that survives a restart, for input without `useForm`. Removing the record doesn't reset the state of an open screen. */
export function usePersistedState<Value>(record: StoredRecord<Value>) {
  const [value, setValue] = useState(record.read);
  const persisted = useRef(value);
  useEffect(() => {
    if (value === persisted.current) return;
    persisted.current = value;
    record.write(value);
  }, [record, value]);
  return [value, setValue] as const;
}
