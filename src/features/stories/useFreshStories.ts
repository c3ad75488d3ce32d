import {useCallback} from 'react';

import {useRefreshInFront, useRefreshOnReturn} from '@/shared/navigation';

/** Asks again each time the screen comes to the front, and when the app does with it. What was known stays meanwhile. */
export function useFreshStories(refetch: () => Promise<unknown>) {
  const refresh = useCallback(() => void refetch().catch(() => undefined), [refetch]);
  useRefreshInFront(refresh);
  useRefreshOnReturn(refresh);
}
