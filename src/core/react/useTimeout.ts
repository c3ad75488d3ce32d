import {useEffect} from 'react';

import {useConst} from './useConst';

/** A timeout that restarts on every `run` and is cleared on unmount. */
export function useTimeout() {
  const timeout = useConst(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const cancel = () => clearTimeout(timer);
    const run = (callback: () => void, milliseconds: number) => {
      cancel();
      timer = setTimeout(callback, milliseconds);
    };
    return {run, cancel};
  });
  useEffect(() => timeout.cancel, [timeout]);
  return timeout;
}
