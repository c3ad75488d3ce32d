import {useEffect, useRef, useState} from 'react';

import {AppEnv} from '@/core/env';

const TAPS = 8;
const TIME_MS = 2000;

/** Opens the endpoint panel after exactly eight taps within two seconds, in development builds. */
export function useEndpointPanelLock() {
  const [isUnlocked, setIsUnlocked] = useState(false);
  const taps = useRef(0);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const tap = () => {
    taps.current++;
    if (taps.current > 1) return;
    timer.current = setTimeout(() => {
      if (taps.current === TAPS) setIsUnlocked(true);
      taps.current = 0;
    }, TIME_MS);
  };

  return {isUnlocked, tap: AppEnv.isDevelopment ? tap : undefined};
}
