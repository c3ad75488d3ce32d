import {useEffect, useState} from 'react';

import type {ProfileAppNavigationTabName} from '@/api/schemaTypes.generated';
import {useProfileApp} from '@/core/profile/useProfile';

import {hasPrefetched, prefetchTab} from './prefetchWidgets';

/** After this time, show the widgets with their own loading states. */
const MAX_WAIT_MS = 1000;

/** Whether the tab's widgets have loaded. Showing them earlier would shift the layout while the user reads or taps. */
export function usePrefetchedWidgets(name: ProfileAppNavigationTabName) {
  const tab = useProfileApp().getNavigationTabByName(name);
  const [isReady, setIsReady] = useState(() => !tab || hasPrefetched(tab));
  useEffect(() => {
    if (!tab) return;
    const timer = setTimeout(setIsReady, MAX_WAIT_MS, true);
    void prefetchTab(tab).then(() => setIsReady(true));
    return () => clearTimeout(timer);
  }, [tab]);
  return isReady;
}
