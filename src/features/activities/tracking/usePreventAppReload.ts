import {useEffect, useId} from 'react';

import {appReloadLocks} from '@/core/updates';

/** While the screen is open, newer code waits. */
export function usePreventAppReload() {
  const id = useId();
  useEffect(() => {
    appReloadLocks.add(id);
    return () => void appReloadLocks.delete(id);
  }, [id]);
}
