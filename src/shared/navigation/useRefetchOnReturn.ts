import {useCallback} from 'react';

import {useRefreshInFront} from './useRefreshInFront';
import {useRefreshOnReturn} from './useRefreshOnReturn';

/**
 * Asks again when the user comes back, to the screen or to the app. What was known stays meanwhile, also after a failure. What is
 * not on show isn't wanted; it is asked for as soon as it is.
 */
export function useRefetchOnReturn(refetch: () => Promise<unknown>, {isWanted = true}: {isWanted?: boolean} = {}) {
  const refresh = useCallback(() => {
    if (isWanted) refetch().catch(() => undefined);
  }, [isWanted, refetch]);
  useRefreshInFront(refresh);
  useRefreshOnReturn(refresh);
}
