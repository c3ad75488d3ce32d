import {useEffect} from 'react';

/** Takes the display's lock whenever the page shows: the browser ends it when the page is hidden. Gives the way to let go. */
function holdDisplay() {
  let isOver = false;
  let lock: WakeLockSentinel | undefined;
  const take = async () => {
    if (document.visibilityState !== 'visible') return;
    try {
      const taken = await navigator.wakeLock.request('screen');
      if (isOver) await taken.release();
      else lock = taken;
    } catch {
      // Not every browser can, and none does on an empty battery.
    }
  };
  void take();
  document.addEventListener('visibilitychange', take);
  return () => {
    isOver = true;
    document.removeEventListener('visibilitychange', take);
    lock?.release().catch(() => undefined);
  };
}

export function useKeepAwake(_holder: string, isWanted = true) {
  useEffect(() => (isWanted ? holdDisplay() : undefined), [isWanted]);
}
