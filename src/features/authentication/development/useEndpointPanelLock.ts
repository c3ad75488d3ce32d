import {useRef, useState} from 'react';

import {AppEnv} from '@/core/env';
import {useTimeout} from '@/core/react/useTimeout';

const TAPS = 8;
const WINDOW_MS = 2000;

/** In development builds, exactly eight taps within two seconds open the endpoint settings. */
export function useEndpointPanelLock() {
  const [isUnlocked, setIsUnlocked] = useState(false);
  const taps = useRef(0);
  const timeout = useTimeout();

  const tap = () => {
    taps.current++;
    if (taps.current > 1) return;
    timeout.run(() => {
      if (taps.current === TAPS) setIsUnlocked(true);
      taps.current = 0;
    }, WINDOW_MS);
  };

  return {isUnlocked, tap: AppEnv.isDevelopment ? tap : undefined};
}
