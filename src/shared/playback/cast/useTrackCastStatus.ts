/*
 * Sends an analytics event when the cast state changes while a player is mounted. A single
 * listener calls the tracker at index 0, and when that one unmounts, the next moves up.
 * `lastCastState` outlives the hook, so a remount doesn't repeat an event.
 */
import {useEffect} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {casting} from '@/platform/casting';
import type {CastState} from '@/platform/casting.types';

const actions: Record<CastState, string> = {
  connecting: 'Connecting',
  connected: 'Connected',
  notConnected: 'Disconnected',
  noDevicesAvailable: 'Unavailable',
};

/** One per mounted player. Only the first one tracks changes, so each is counted once. */
const castStatusTrackers: ((state: CastState) => void)[] = [];
let lastCastState: CastState | null = null;

casting.getState().then(
  state => {
    // A change tracked while the promise was pending is newer, so it stays.
    lastCastState ??= state;
  },
  (error: unknown) => console.warn(error),
);
casting.onStateChange(state => castStatusTrackers[0]?.(state));

export function useTrackCastStatus() {
  const {trackEvent} = useAnalyticsTracker();
  useEffect(() => {
    const trackFunc = (state: CastState) => {
      // Without a known earlier state, `notConnected` is no disconnect.
      if (state === lastCastState || (state === 'notConnected' && !lastCastState)) return;
      trackEvent({feature: 'Chromecast', action: actions[state], pageOrScreen: 'Shared'});
      lastCastState = state;
    };
    castStatusTrackers.push(trackFunc);
    return () => void castStatusTrackers.splice(castStatusTrackers.indexOf(trackFunc), 1);
  }, [trackEvent]);
}
