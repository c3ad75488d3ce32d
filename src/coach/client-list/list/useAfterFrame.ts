import {useEffect, useState} from 'react';

/** Follows a value once the next frame is painted: what was pressed shows before the work that it makes. */
export function useAfterFrame<Value>(value: Value) {
  const [followed, setFollowed] = useState(value);
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    const frame = requestAnimationFrame(() => {
      timer = setTimeout(() => setFollowed(value));
    });
    return () => {
      cancelAnimationFrame(frame);
      clearTimeout(timer);
    };
  }, [value]);
  return followed;
}
