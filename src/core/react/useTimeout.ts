import {useEffect} from 'react';

import {useConst} from './useConst';

/** `run` does something after a moment, in place of what still waits. What waits goes with the component, or by `cancel`. */
export function useTimeout() {
  const later = useConst(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const cancel = () => clearTimeout(timer);
    const run = (callback: () => void, milliseconds: number) => {
      cancel();
      timer = setTimeout(callback, milliseconds);
    };
    return {run, cancel};
  });
  useEffect(() => later.cancel, [later]);
  return later;
}
