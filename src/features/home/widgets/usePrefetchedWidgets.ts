import {useEffect, useState} from 'react';

import type {ProfileAppNavigationTabName} from '@/api/schemaTypes.generated';
import {useProfileApp} from '@/core/profile/useProfile';

import {hasPrefetched, prefetchTab} from './prefetchWidgets';

/** After that the widgets rather stand there empty, each for itself. */
const PATIENCE_MS = 1000;

/** Whether the tab's widgets can be drawn as they will stay: cards that come or grow later would push away what somebody reads or presses. */
export function usePrefetchedWidgets(name: ProfileAppNavigationTabName) {
  const tab = useProfileApp().getNavigationTabByName(name);
  const [isReady, setIsReady] = useState(() => !tab || hasPrefetched(tab));
  useEffect(() => {
    if (!tab) return;
    const timer = setTimeout(setIsReady, PATIENCE_MS, true);
    void prefetchTab(tab).then(() => setIsReady(true));
    return () => clearTimeout(timer);
  }, [tab]);
  return isReady;
}
