import {useEffect} from 'react';

import {network} from '@/platform/network';

import {createEvents} from './events';
import {navigationRef} from './navigation';
import {useAppStateEffect} from './useAppStateEffect';

const chances = createEvents<{given: () => void}>();

/** Lets everything on screen that has failed try again: with any "Try again", and whenever it may work by now. */
export const triggerRetry = () => chances.emit('given');

/** For what can fail and try again. Queries do so by themselves. */
export const onRetryTriggered = (listener: () => void) => chances.on('given', listener);

/** Calls back when the user comes back to a screen or tab. A new one asks anyway. */
function onReturnToScreen(listener: () => void) {
  let shown: string | undefined;
  const known = new Set<string>();
  return navigationRef.addListener('state', () => {
    const {key} = navigationRef.getCurrentRoute() ?? {};
    if (!key || key === shown) return;
    shown = key;
    if (known.has(key)) listener();
    else known.add(key);
  });
}

/** For the app's root: gives a second chance when the network returns, or the user comes back to the app or to a screen. */
export function useSecondChances() {
  useAppStateEffect({onForeground: triggerRetry});
  useEffect(() => network.onReturn(triggerRetry), []);
  useEffect(() => onReturnToScreen(triggerRetry), []);
}
