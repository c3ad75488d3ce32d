import {useEffect, useState} from 'react';

/** Follows a value once that has rested for so long. */
export function useDebouncedValue<Value>(value: Value, ms: number) {
  const [settled, setSettled] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(value), ms);
    return () => clearTimeout(timer);
  }, [value, ms]);
  return settled;
}
