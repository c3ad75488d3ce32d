import {useRef, useState} from 'react';

import {AppEnv} from '@/core/env';
import {useTimeout} from '@/core/react/useTimeout';

const TAPS = 8;
const TIME_MS = 2000;

/** Opens the endpoint panel after exactly eight taps within two seconds, in development builds. */
export function useEndpointPanelLock() {
  const [isUnlocked, setIsUnlocked] = useState(false);
  const taps = useRef(0);
  const later = useTimeout();

  const tap = () => {
    taps.current++;
    if (taps.current > 1) return;
    later.run(() => {
      if (taps.current === TAPS) setIsUnlocked(true);
      taps.current = 0;
    }, TIME_MS);
  };

  return {isUnlocked, tap: AppEnv.isDevelopment ? tap : undefined};
}
