import {useEffect} from 'react';

import {network} from '@/platform/network';

import {createEvents} from './events';
import {navigationRef} from './navigation';
import {useAppStateEffect} from './useAppStateEffect';

const retryEvents = createEvents<{retry: () => void}>();

/** Retries everything on screen that failed to load. */
export const triggerRetry = () => retryEvents.emit('retry');

/** Not needed for queries: `LoginProvider` refetches them. */
export const onRetryTriggered = (listener: () => void) => retryEvents.on('retry', listener);

/** Ignores the first visit of a screen, which loads its data anyway. */
function onReturnToScreen(listener: () => void) {
  let currentKey: string | undefined;
  const visitedKeys = new Set<string>();
  return navigationRef.addListener('state', () => {
    const {key} = navigationRef.getCurrentRoute() ?? {};
    if (!key || key === currentKey) return;
    currentKey = key;
    if (visitedKeys.has(key)) listener();
    else visitedKeys.add(key);
  });
}

/** Triggers a retry when the network returns, and when the user returns to the app or to a screen. */
export function useRetryTriggers() {
  useAppStateEffect({onForeground: triggerRetry});
  useEffect(() => network.onReturn(triggerRetry), []);
  useEffect(() => onReturnToScreen(triggerRetry), []);
}
