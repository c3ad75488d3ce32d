import {useEffect, useState} from 'react';

import {useProfileApp} from '@/core/profile/useProfile';

import {hasPrefetched, prefetchWidgets} from './prefetchWidgets';

/** With a slow network the widgets rather stand there empty. */
const PATIENCE_MS = 500;

/** Whether the widgets can be drawn as they will stay: cards that come or grow later would push away what somebody reads. */
export function usePrefetchedWidgets() {
  const {navigationTabs} = useProfileApp();
  const [isReady, setIsReady] = useState(() => hasPrefetched(navigationTabs));
  useEffect(() => {
    const timer = setTimeout(setIsReady, PATIENCE_MS, true);
    void prefetchWidgets(navigationTabs).then(() => setIsReady(true));
    return () => clearTimeout(timer);
  }, [navigationTabs]);
  return isReady;
}
