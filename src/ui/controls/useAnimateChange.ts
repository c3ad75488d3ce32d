import {useEffect, useRef} from 'react';

/** Runs `animate` when the value changes, but not on mount. */
export function useAnimateChange<Value>(value: Value, animate: (value: Value) => void) {
  const shown = useRef(value);
  useEffect(() => {
    if (shown.current === value) return;
    shown.current = value;
    animate(value);
  });
}
