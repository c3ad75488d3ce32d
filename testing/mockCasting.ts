/*
 * Holds one cast session for the whole module and announces each change twice: to components
 * reading it through `useCastSession`, and to listeners added with `onStateChange`. Tests trigger
 * changes through `castDevice`, and a session stays until the next call there.
 */
import {useSyncExternalStore} from 'react';

import type {CastClient, Casting, CastSession, CastState} from '@/platform/casting.types';

// A mock of `@/platform/casting` with a television that tests connect and disconnect.
let session: CastSession = {client: null};
const followers = new Set<() => void>();
const listeners = new Set<(state: CastState) => void>();

function change(next: CastSession, state: CastState) {
  // Replace the session before notifying, and never mutate it: `useSyncExternalStore` compares
  // object identity, so a changed field alone would render nothing.
  session = next;
  followers.forEach(follow => follow());
  listeners.forEach(listener => listener(state));
}

const client: CastClient = {
  loadMedia: jest.fn(async () => undefined),
  play: jest.fn(async () => undefined),
  onMediaPlaybackEnded: () => ({remove: () => undefined}),
};

export const castDevice = {
  client,
  connect: (playStatus?: CastSession['playStatus']) =>
    change({client, deviceName: 'Living room', playStatus}, 'connected'),
  disconnect: () => change({client: null}, 'notConnected'),
};

export const casting: Casting = {
  // Derived from the session, so it agrees with the state that listeners last received.
  getState: async () => (session.client ? 'connected' : 'notConnected'),
  onStateChange: listener => {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
  showDialog: async () => undefined,
  showControls: async () => undefined,
};

const follow = (follower: () => void) => {
  followers.add(follower);
  return () => void followers.delete(follower);
};
export const useCastSession = () => useSyncExternalStore(follow, () => session);
export const useIsOnLocalNetwork = () => true;
export const NativeCastButton = () => null;
